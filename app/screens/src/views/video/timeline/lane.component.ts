import { Component, computed, inject, input, signal } from '@angular/core';
import { clipEnd, type VideoClip, type VideoTrack } from '@vantelle/design-format/video/index';
import { VideoStudio } from '../state/video-studio.ts';
import { ClipBlock } from './clip-block.component.ts';
import { ClipPresses } from './clip-presses.ts';
import { TimelineView } from './timeline-view.ts';

/** The clips of a track that are in sight, and the next one on either side: the keyboard gets from one to all others. */
@Component({
  selector: 'pellu-lane',
  imports: [ClipBlock],
  template: `
    @for (clip of clips(); track clip.id) {
      <!-- A key that is answered with false does nothing else: Tab would never leave the clip. -->
      <pellu-clip-block
        [clip]="clip"
        [chosen]="chosen().has(clip.id)"
        [target]="target() === clip.id"
        (focusin)="focused.set(clip.id)"
        (pointerdown)="press($event, clip)"
        (dblclick)="write(clip)"
        (keydown)="$event.key !== 'Enter' || choose($event, clip)"
        (click)="$event.detail > 0 || choose($event, clip)"
      />
    }
  `,
  host: { '[attr.data-track]': 'track().id' },
  styles: `
    :host {
      position: relative;
      flex: 1;
    }
    :host::before {
      position: absolute;
      inset: 2px 0;
      background: var(--well);
      content: '';
    }
  `,
})
export class Lane {
  readonly track = input.required<VideoTrack>();
  /** Whether the track is in sight. */
  readonly shown = input(true);
  readonly chosen = input.required<ReadonlySet<string>>();
  /** The clip whose place something would take that is being dragged. */
  readonly target = input<string | null>(null);
  readonly #studio = inject(VideoStudio);
  readonly #presses = inject(ClipPresses);
  readonly #stretch = inject(TimelineView).stretch;

  /** The clip that had the focus last stays, wherever the timeline goes, and its neighbours: Tab may be quicker than scrolling. */
  protected readonly focused = signal<string | null>(null);
  protected readonly clips = computed(() => {
    const { from, until } = this.#stretch();
    const { clips } = this.track();
    const before = clips.findLast((clip) => clipEnd(clip) <= from);
    const after = clips.find((clip) => clip.start >= until);
    const isDrawn = (clip: VideoClip): boolean =>
      clip === before || clip === after || (clipEnd(clip) > from && clip.start < until);
    const focused = clips.findIndex(({ id }) => id === this.focused());
    const isAtFocus = (index: number): boolean => focused >= 0 && Math.abs(index - focused) <= 1;
    return clips.filter((clip, index) => isAtFocus(index) || (this.shown() && isDrawn(clip)));
  });

  /** The second click on a text goes on to its words. */
  protected write({ kind, id }: VideoClip): void {
    if (kind === 'text') this.#studio.newClip.set(id);
  }

  /** Without a pointer, by Enter or a screen reader. Once more, and a text goes on to its words. */
  protected choose(event: MouseEvent | KeyboardEvent, clip: VideoClip): void {
    event.preventDefault();
    const [first, ...others] = this.#studio.selection();
    if (first === clip.id && !others.length) this.write(clip);
    else this.#presses.choose(event, clip.id);
  }

  protected press(press: PointerEvent, clip: VideoClip): void {
    if (press.button !== 0) return;
    press.stopPropagation();
    this.#presses.press(press, clip.id);
  }
}
