import { Component, computed, inject } from '@angular/core';
import { covers, isVisual, type VisualClip } from '@vantelle/design-format/video/index';
import { GRIPS, gripCursor, isCorner, type Grip } from '../../../shared/studio/stage/grips.ts';
import { ItemFrame } from '../../../shared/studio/stage/item-frame.component.ts';
import { VideoPlay } from '../state/video-play.ts';
import { VideoStudio } from '../state/video-studio.ts';
import { StageView } from './stage-view.ts';

/** What a grip of the clip does, by its kind. */
function hintOf({ kind }: VisualClip, grip: Grip): string {
  if (kind !== 'text') return isCorner(grip) ? 'Drag to size it; Shift keeps its shape' : 'Drag to size it';
  return isCorner(grip)
    ? 'Drag to make the text larger or smaller'
    : 'Drag to make the lines longer or shorter';
}

/** The frame round the chosen clip, with the grips that size and turn it. */
@Component({
  selector: 'pellu-clip-frame',
  imports: [ItemFrame],
  template: `
    @if (clip(); as clip) {
      <pellu-item-frame
        data-clip-frame
        [box]="clip"
        [within]="view.size()"
        [grips]="isOpen() ? grips() : []"
        [turns]="isOpen()"
      />
    }
  `,
})
export class ClipFrame {
  protected readonly view = inject(StageView);
  readonly #studio = inject(VideoStudio);
  readonly #play = inject(VideoPlay);

  protected readonly clip = computed(() => {
    const { clip, track } = this.#studio.only() ?? {};
    const isSeen = clip && !track!.hidden && !this.#play.playing() && covers(clip, this.#play.playhead());
    return isSeen && isVisual(clip) ? clip : null;
  });
  protected readonly isOpen = computed(() => this.#studio.only()?.track.locked === false);
  protected readonly grips = computed(() => {
    const clip = this.clip()!;
    // The upper and lower sides of a text follow its lines.
    const offered = GRIPS.filter((at) => clip.kind !== 'text' || !['n', 's'].includes(at));
    return offered.map((at) => ({ at, hint: hintOf(clip, at), cursor: gripCursor(at, clip.rotation) }));
  });
}
