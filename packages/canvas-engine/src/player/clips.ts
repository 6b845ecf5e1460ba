import type { SceneObject } from '../contracts.ts';
import { Sprite } from '../lib/sprite.ts';
import { FabricImage } from '../scene.ts';

/** An object that may be a video or an animated picture, and when it comes onto the screen. */
interface Showing {
  object: SceneObject;
  from: number;
}

const SEEK_MS = 5000;

const videoOf = ({ object }: Showing): HTMLVideoElement | null => {
  const element: unknown = object instanceof FabricImage && object.videoSrc ? object.getElement() : null;
  return element instanceof HTMLVideoElement && element.videoWidth > 0 ? element : null;
};

/** The moment of a clip that belongs to a moment of the film. Short clips start anew. */
function momentOf({ object, from }: Showing, { duration }: HTMLVideoElement, seconds: number): number {
  const moment = (Number(object.qtvCurrentTime) || 0) + seconds - from;
  return Number.isFinite(duration) && duration > 0 ? moment % duration : moment;
}

async function seek(video: HTMLVideoElement, moment: number): Promise<void> {
  if (Math.abs(video.currentTime - moment) < 1e-3) return;
  const { promise, resolve } = Promise.withResolvers<void>();
  const timer = setTimeout(resolve, SEEK_MS);
  video.addEventListener('seeked', () => resolve(), { once: true });
  video.currentTime = moment;
  await promise;
  clearTimeout(timer);
}

/** The videos and animated pictures of a film. Equal videos share one element, which plays while any of them shows. */
export class Clips {
  readonly #showings: readonly Showing[];
  /** The videos that play now, each for an object that came at this time. */
  readonly #playing = new Map<HTMLVideoElement, number>();

  constructor(showings: readonly Showing[]) {
    this.#showings = showings.filter((one) => one.object instanceof Sprite || videoOf(one) !== null);
  }

  /** The videos on the screen, each with an object that shows it. */
  #onScreen(): Map<HTMLVideoElement, Showing> {
    const videos = this.#showings.map((showing) => [videoOf(showing), showing] as const);
    return new Map(
      videos.filter((one): one is [HTMLVideoElement, Showing] => !!one[0] && one[1].object.visible),
    );
  }

  #turnPictures(seconds: number): void {
    for (const { object, from } of this.#showings) {
      if (!(object instanceof Sprite) || !object.visible) continue;
      const frame = Math.floor(((seconds - from) * 1000) / object.frameTime) % Math.max(1, object.frameCount);
      if (frame !== object.spriteIndex) Object.assign(object, { spriteIndex: frame, dirty: true });
    }
  }

  /** Lets the clips on the screen play at their own speed, and all others rest. */
  run(seconds: number): void {
    this.#turnPictures(seconds);
    const shown = this.#onScreen();
    for (const video of this.#playing.keys()) if (!shown.has(video)) this.#pause(video);
    for (const [video, showing] of shown) {
      if (this.#playing.get(video) === showing.from) continue;
      video.currentTime = momentOf(showing, video, seconds);
      this.#playing.set(video, showing.from);
      // One that can't play shows its first moment.
      video.play().catch(() => {});
    }
  }

  /** Puts the clips on the screen at exactly this moment. */
  async seek(seconds: number): Promise<void> {
    this.#turnPictures(seconds);
    const shown = [...this.#onScreen()];
    await Promise.all(shown.map(([video, showing]) => seek(video, momentOf(showing, video, seconds))));
  }

  stop(): void {
    for (const video of this.#playing.keys()) this.#pause(video);
  }

  #pause(video: HTMLVideoElement): void {
    this.#playing.delete(video);
    video.pause();
  }
}
