import { computed, inject, Injectable, signal } from '@angular/core';
import { erased } from '@vantelle/canvas-engine/video/eraser';
import {
  clipEnd,
  deleteClips,
  isDrawing,
  newDrawing,
  patchClip,
  withStroke,
  type DrawingClip,
  type Ink,
} from '@vantelle/design-format/video/index';
import type { DrawMode } from './studio-types.ts';
import { VideoItems } from './video-items.ts';
import { VideoPlay } from './video-play.ts';
import { VideoStudio } from './video-studio.ts';

/** Drawing on the video by hand. */
@Injectable({ providedIn: 'root' })
export class VideoInk {
  readonly #studio = inject(VideoStudio);
  readonly #items = inject(VideoItems);
  readonly #play = inject(VideoPlay);
  /** The tool that the drawing panel has put into the hand. */
  readonly drawMode = signal<DrawMode | null>(null);
  /** How many points the curve has that is being placed. */
  readonly curvePoints = signal(0);
  /** Finishes that curve, takes its last point back or drops it; false while there is none. The stage puts it here. */
  curveKey: (act: 'finish' | 'back' | 'cancel') => boolean = () => false;

  /** The drawing panel sees keys first while it shows; answers what one does. */
  readonly takeKey = signal<((event: KeyboardEvent) => (() => unknown) | null) | null>(null);

  /** The drawing that takes new strokes: the chosen one, while it shows and can be changed. */
  readonly drawTarget = computed((): DrawingClip | null => {
    const { clip, track } = this.#studio.only() ?? {};
    const now = this.#play.playhead();
    const isSeen = clip && clip.start <= now && now < clipEnd(clip) && !track!.hidden && !track!.locked;
    return isSeen && isDrawing(clip) ? clip : null;
  });

  /** Adds a stroke to the chosen drawing, or begins a new one at the playhead. */
  addStroke(ink: Ink): boolean {
    const target = this.drawTarget();
    if (target)
      return this.#studio.apply((project) => patchClip(project, target.id, withStroke(target, ink)));
    return this.#items.addItem({
      id: 'drawing',
      name: 'Drawing',
      track: 'graphic',
      seconds: 3,
      make: (_project, id, start) => newDrawing(ink, id, start),
    });
  }

  /** Shows the chosen drawing without what lies under the eraser; false when it touches nothing. */
  eraseAt(point: { x: number; y: number }, reach: number, isPart: boolean): boolean {
    const target = this.drawTarget();
    const strokes = target && erased(target, point, reach, isPart);
    if (!strokes) return false;
    const { id } = target;
    this.#studio.work.preview((project) =>
      strokes.length ? patchClip(project, id, { strokes }) : deleteClips(project, [id]),
    );
    return true;
  }

  /** The eraser is lifted: what it took away is one step. */
  endErase(): void {
    this.#studio.work.settle();
  }
}
