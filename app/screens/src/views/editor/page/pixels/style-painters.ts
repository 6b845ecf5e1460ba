import type { PictureSize } from '@vantelle/canvas-engine/filters/small-copies';
import type { StyleId } from '@vantelle/canvas-engine/styles/looks.table';
import type { PixelBuffer } from '@vantelle/canvas-engine/styles/pixels';

export interface StyleRequest {
  picture: PixelBuffer;
  style: StyleId;
  /** The size in which it is wanted; its own when there is none. */
  size?: PictureSize;
}

interface Job extends StyleRequest {
  done(painted: PixelBuffer | null): void;
}

/** Works styles out beside the window, several at once. `hire` starts one more worker. */
export class StylePainters {
  readonly #hire: () => Worker;
  readonly #most: number;
  readonly #free: Worker[] = [];
  #atWork = 0;
  /** By who asked; the last style that each one wants. */
  readonly #waiting = new Map<object, Job>();

  constructor(hire: () => Worker, most: number) {
    this.#hire = hire;
    this.#most = most;
  }

  /** Takes the pixels away, and brings them back in the style; nothing when the same one has asked for another meanwhile. */
  paint(
    picture: PixelBuffer,
    style: StyleId,
    asker: object,
    size?: PictureSize,
  ): Promise<PixelBuffer | null> {
    const { promise, resolve } = Promise.withResolvers<PixelBuffer | null>();
    this.#waiting.get(asker)?.done(null);
    this.#waiting.set(asker, { picture, style, size, done: resolve });
    this.#workOn();
    return promise;
  }

  #workOn(): void {
    for (const [asker, job] of this.#waiting) {
      if (this.#atWork >= this.#most) return;
      this.#waiting.delete(asker);
      this.#atWork++;
      this.#give(this.#free.pop() ?? this.#hire(), job);
    }
  }

  #give(worker: Worker, { done, ...request }: Job): void {
    const end = (painted: PixelBuffer | null): void => {
      this.#atWork--;
      done(painted);
      this.#workOn();
    };
    worker.onmessage = ({ data }: MessageEvent<PixelBuffer>) => {
      this.#free.push(worker);
      end(data);
    };
    worker.onerror = () => {
      worker.terminate();
      end(null);
    };
    worker.postMessage(request satisfies StyleRequest, [request.picture.data.buffer]);
  }
}

/** All of the window's; it keeps a processor for itself. */
export const stylePainters = new StylePainters(
  () => new Worker(new URL('./style.worker.ts', import.meta.url), { type: 'module' }),
  Math.max(1, Math.min(4, navigator.hardwareConcurrency - 1)),
);
