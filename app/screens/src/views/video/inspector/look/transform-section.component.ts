/*
 * Edits the size, place and angle of a visual clip as typed numbers. Place and angle are simple
 * patches that can be previewed, whereas a new size goes through `sized` on commit only, since it
 * may change the other side and moves the corner to keep the middle still.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { isVisual, type VisualClip } from '@vantelle/design-format/video/index';
import { NumberLine } from '../../../../shared/studio/inspector/number-line.component.ts';
import { ClipEditing } from '../clip-editing.ts';
import { sized, turned } from './placement.ts';

/** The size, place and angle of a clip, in numbers. */
@Component({
  selector: 'pellu-video-transform-section',
  imports: [NumberLine],
  template: `
    @if (clip(); as clip) {
      <div class="block">
        <pellu-vnum
          label="Width"
          unit="px"
          name="width"
          [value]="clip.width"
          [min]="1"
          (commit)="size(clip, { width: $event })"
        />
        <pellu-vnum
          label="Height"
          unit="px"
          name="height"
          [tip]="isText(clip) ? 'As tall as the words' : ''"
          [disabled]="isText(clip)"
          [value]="clip.height"
          [min]="1"
          (commit)="size(clip, { height: $event })"
        />
        @if (!isText(clip)) {
          <label
            ><input type="checkbox" [checked]="keepsRatio()" (change)="keepsRatio.set(!keepsRatio())" />Keep
            proportions</label
          >
        }
      </div>
      <div class="block">
        <pellu-vnum
          label="From the left"
          unit="px"
          name="x"
          [value]="clip.x"
          (preview)="editing.preview({ x: $event })"
          (commit)="editing.commit({ x: $event })"
        />
        <pellu-vnum
          label="From the top"
          unit="px"
          name="y"
          [value]="clip.y"
          (preview)="editing.preview({ y: $event })"
          (commit)="editing.commit({ y: $event })"
        />
        <pellu-vnum
          label="Turned by"
          unit="°"
          name="rotation"
          [value]="clip.rotation"
          (preview)="editing.preview({ rotation: turned($event) })"
          (commit)="editing.commit({ rotation: turned($event) })"
        />
      </div>
    }
  `,
  styleUrl: '../../../../shared/studio/inspector/section.css',
})
export class TransformSection {
  protected readonly editing = inject(ClipEditing);
  /**
   * Belongs to this component and not to the clip, so it starts switched on again whenever the
   * section is created anew.
   */
  protected readonly keepsRatio = signal(true);
  /**
   * Used for preview and commit alike, so a typed 270 is already -90 while previewing.
   */
  protected readonly turned = turned;
  protected readonly clip = computed(() => {
    const clip = this.editing.clip();
    return clip && isVisual(clip) ? clip : null;
  });
  /**
   * Text clips get a disabled height and no checkbox for proportions.
   */
  protected readonly isText = ({ kind }: VisualClip): boolean => kind === 'text';

  protected size(clip: VisualClip, typed: { width?: number; height?: number }): void {
    // The text test is needed because the hidden checkbox still counts as on. Halving the width of
    // a 300 by 200 clip makes it 150 by 100 and moves it by 75 across and 50 down; a text clip
    // would stay 200 high and move only across.
    this.editing.set(sized(clip, typed, this.keepsRatio() && !this.isText(clip)));
  }
}
