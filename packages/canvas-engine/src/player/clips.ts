import type { SceneObject } from '../contracts.ts';
import { Sprite } from '../lib/sprite.ts';
import { FabricImage } from '../scene.ts';
import { seek } from './seek.ts';

/** An object that may be a video or an animated picture, with the time of its page and the start of its own there. */
interface Showing {
  object: SceneObject;
  from: number;
  until: number;
  part?: { entersAt: number };
}

const startOf = ({ from, part }: Showing): number => from + (part?.entersAt ?? 0);

const videoOf = ({ object }: Showing): HTMLVideoElement | null => {
  const element: unknown = object instanceof FabricImage && object.videoSrc ? object.getElement() : null;
  return element instanceof HTMLVideoElement && element.videoWidth > 0 ? element : null;
};

/** Seconds that pages are longer than their clips at most, since they last whole ones. */
const ROUNDED = 1;

/** Seconds before its end at which a clip surely shows its last picture. */
const LAST = 0.01;

/** What a clip shows at a moment of the film, and whether it rests there. */
interface ClipMoment {
  seconds: number;
  rests: boolean;
}

/** Short clips start anew. One whose page is over right then holds its last picture. */
function momentOf(
  showing: Showing,
  { duration }: HTMLVideoElement,
  seconds: number,
  end: number,
): ClipMoment {
  const moment = (Number(showing.object.qtvCurrentTime) || 0) + seconds - startOf(showing);
  if (!Number.isFinite(duration) || duration <= 0 || moment < duration)
    return { seconds: moment, rests: false };
  const round = moment % duration;
  const left = Math.min(showing.until, end) - (seconds - round);
  const rests = left < Math.min(ROUNDED, duration - LAST);
  return { seconds: rests ? Math.max(0, duration - LAST) : round, rests };
}

/** The videos on the screen, each with an object that shows it. */
function videosOnScreen(showings: readonly Showing[]): Map<HTMLVideoElement, Showing> {
  const shown = showings.filter(({ object }) => object.visible);
  const videos = shown.map((showing) => [videoOf(showing), showing] as const);
  return new Map(videos.filter((one): one is [HTMLVideoElement, Showing] => one[0] !== null));
}

function turnPictures(showings: readonly Showing[], seconds: number): void {
  for (const showing of showings) {
    const { object } = showing;
    if (!(object instanceof Sprite) || !object.visible) continue;
    const turns = Math.floor(((seconds - startOf(showing)) * 1000) / object.frameTime);
    const frame = turns % Math.max(1, object.frameCount);
    if (frame !== object.spriteIndex) Object.assign(object, { spriteIndex: frame, dirty: true });
  }
}

/** The videos and animated pictures of a film. Equal videos share one element, which plays while any of them shows. */
export class Clips {
  /** The videos on the screen, each with the time at which its object came, and whether it rests at its end. */
  readonly #shown = new Map<HTMLVideoElement, { start: number; rests: boolean }>();
  readonly #end: number;

  /** A film's clips; it ends after so many seconds. */
  constructor(end = Infinity) {
    this.#end = end;
  }

  /** Lets the clips on the screen play at their own speed, and all others rest. */
  run(showings: readonly Showing[], seconds: number): void {
    turnPictures(showings, seconds);
    const shown = videosOnScreen(showings);
    for (const video of this.#shown.keys()) if (!shown.has(video)) this.#pause(video);
    for (const [video, showing] of shown) {
      const start = startOf(showing);
      const moment = momentOf(showing, video, seconds, this.#end);
      const before = this.#shown.get(video);
      if (before?.start === start && before.rests === moment.rests) continue;
      video.currentTime = moment.seconds;
      this.#shown.set(video, { start, rests: moment.rests });
      // One that can't play shows its first moment.
      if (moment.rests) video.pause();
      else video.play().catch(() => {});
    }
  }

  /** Puts the clips on the screen at exactly this moment. */
  async seek(showings: readonly Showing[], seconds: number): Promise<void> {
    turnPictures(showings, seconds);
    const shown = [...videosOnScreen(showings)];
    const seeking = shown.map(([video, showing]) =>
      seek(video, momentOf(showing, video, seconds, this.#end).seconds),
    );
    await Promise.all(seeking);
  }

  stop(): void {
    for (const video of this.#shown.keys()) this.#pause(video);
  }

  #pause(video: HTMLVideoElement): void {
    this.#shown.delete(video);
    video.pause();
  }
}
