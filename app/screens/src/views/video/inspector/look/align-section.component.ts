/*
 * Places a clip at an edge or the middle of the video, turns it by quarter turns and flips it. The
 * arithmetic is in `alignedTo` and `turned`; this component picks the clip, supplies the size of
 * the video and hands the resulting patch to `ClipEditing`. Each button is one finished change, so
 * there is no preview.
 */
import { Component, computed, inject } from '@angular/core';
import { isVisual, type ClipPatch, type VisualClip } from '@vantelle/design-format/video/index';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import type { IconName } from '../../../../controls/icons/icons.ts';
import { VideoStudio } from '../../state/video-studio.ts';
import { ClipEditing } from '../clip-editing.ts';
import { alignedTo, turned, type Edge } from './placement.ts';

/**
 * Two rows of buttons: the first moves a clip across, with the centre of both directions at its
 * end, the second moves it up or down.
 */
const EDGES: readonly { edge: Edge; title: string; icon: IconName }[][] = [
  [
    { edge: 'left', title: 'Left edge', icon: 'align-left' },
    { edge: 'middle-x', title: 'Middle, across', icon: 'align-centre' },
    { edge: 'right', title: 'Right edge', icon: 'align-right' },
    { edge: 'centre', title: 'Centre of the video', icon: 'position' },
  ],
  [
    { edge: 'top', title: 'Top edge', icon: 'align-top' },
    { edge: 'middle-y', title: 'Middle, down', icon: 'align-middle' },
    { edge: 'bottom', title: 'Bottom edge', icon: 'align-bottom' },
  ],
];

/** Where a clip lies in the video, and how it is turned. */
@Component({
  selector: 'pellu-video-align-section',
  imports: [Icon],
  template: `
    @if (clip(); as clip) {
      @for (row of edges; track row) {
        <span class="segmented">
          @for (one of row; track one.edge) {
            <button
              type="button"
              [title]="one.title"
              [attr.data-align-to]="one.edge"
              (click)="align(clip, one.edge)"
            >
              <pellu-icon [name]="one.icon" />
            </button>
          }
        </span>
      }
      <div class="pair">
        <button type="button" class="button" (click)="turn(clip, -90)">↺ 90°</button>
        <button type="button" class="button" (click)="turn(clip, 90)">↻ 90°</button>
        <button
          type="button"
          class="button"
          data-field="flipX"
          [attr.aria-pressed]="!!clip.flipX"
          (click)="editing.set({ flipX: clip.flipX ? undefined : true })"
        >
          <pellu-icon name="flip-across" />
          Flip across
        </button>
        <button
          type="button"
          class="button"
          data-field="flipY"
          [attr.aria-pressed]="!!clip.flipY"
          (click)="editing.set({ flipY: clip.flipY ? undefined : true })"
        >
          <pellu-icon name="flip-down" />
          Flip down
        </button>
      </div>
    }
  `,
  styleUrl: '../../../../shared/studio/inspector/section.css',
})
export class AlignSection {
  /**
   * The flip buttons write to it directly, clearing the field with undefined rather than storing
   * false.
   */
  protected readonly editing = inject(ClipEditing);
  readonly #studio = inject(VideoStudio);
  protected readonly edges = EDGES;
  /**
   * Null for a clip that isn't visual, which leaves the section empty.
   */
  protected readonly clip = computed(() => {
    const clip = this.editing.clip();
    return clip && isVisual(clip) ? clip : null;
  });

  protected align(clip: VisualClip, edge: Edge): void {
    // Needs an open project, whose width and height serve as the video size. The patch holds only
    // the coordinates that move: a clip 200 wide in a video 1080 wide goes right with x 880 and
    // keeps its y.
    this.editing.set(alignedTo(clip, edge, this.#studio.project()!) satisfies ClipPatch);
  }

  protected turn(clip: VisualClip, degrees: number): void {
    // The sum can leave the kept range, so it is folded back: 180 plus 90 is 270 and is stored as
    // -90.
    this.editing.set({ rotation: turned(clip.rotation + degrees) });
  }
}
