import { computed, inject, Injectable, signal } from '@angular/core';
import type { Size } from '@vantelle/design-format';
import type { Place } from '@vantelle/design-format/ink/points';
import type { VideoProject } from '@vantelle/design-format/video/index';
import { fitted, isSameSize } from '../../../shared/studio/stage/turned-box.ts';
import { VideoStudio } from '../state/video-studio.ts';

/** How the picture of the open video lies on the stage. */
@Injectable()
export class StageView {
  readonly #studio = inject(VideoStudio);
  /** What the stage has for the picture, in pixels of the screen. */
  readonly room = signal<Size>({ width: 0, height: 0 }, { equal: isSameSize });
  /** The video's own size. */
  readonly size = computed<Size>(
    () => {
      const { width, height } = this.#studio.project() ?? { width: 1, height: 1 };
      return { width, height };
    },
    { equal: isSameSize },
  );
  /** The picture's size on the screen. */
  readonly box = computed(() => fitted(this.size(), this.room()), { equal: isSameSize });
  /** Project pixels in one pixel of the screen. */
  readonly scale = computed(() => this.size().width / Math.max(1, this.box().width));
  readonly canvas = signal<HTMLCanvasElement | null>(null);

  readonly #waiting = new Set<() => void>();

  /** Calls back when the picture shows the video as it is then. */
  whenDrawn(tell: () => void): void {
    this.#waiting.add(tell);
  }

  /** A video was drawn, or couldn't be. */
  drawn(project: VideoProject): void {
    if (project !== this.#studio.project()) return;
    for (const tell of this.#waiting) tell();
    this.#waiting.clear();
  }

  /** Where in the video the pointer is; beyond its edges, too. */
  pointOf({ clientX, clientY }: Pick<PointerEvent, 'clientX' | 'clientY'>): Place {
    const { left, top, width, height } = this.canvas()!.getBoundingClientRect();
    const { size } = this;
    return {
      x: ((clientX - left) / width) * size().width,
      y: ((clientY - top) / height) * size().height,
    };
  }
}
