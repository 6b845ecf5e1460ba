import { FIRST_MOMENT } from '../canvas-helper.ts';
import type { SceneObject } from '../contracts.ts';
import { Sprite } from '../lib/sprite.ts';
import { FabricImage, Group } from '../scene.ts';
import { letGo, restAt, runAt } from './follow-clock.ts';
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

/** How much of a clip has played. What is shown before it plays is a later picture than its first, but it begins with that. */
function playedOf(showing: Showing, seconds: number): number {
  const shown = Number(showing.object.qtvCurrentTime) || 0;
  const since = seconds - startOf(showing);
  return shown === FIRST_MOMENT ? since : shown + since;
}

/** Short clips start anew. One whose page is over right then holds its last picture. */
function momentOf(
  showing: Showing,
  { duration }: HTMLVideoElement,
  seconds: number,
  end: number,
): ClipMoment {
  const moment = playedOf(showing, seconds);
  if (moment < FIRST_MOMENT && Number(showing.object.qtvCurrentTime) === FIRST_MOMENT)
    return { seconds: FIRST_MOMENT, rests: true };
  if (!Number.isFinite(duration) || duration <= 0 || moment < duration)
    return { seconds: moment, rests: false };
  const round = moment % duration;
  const left = Math.min(showing.until, end) - (seconds - round);
  const rests = left < Math.min(ROUNDED, duration - LAST);
  return { seconds: rests ? Math.max(0, duration - LAST) : round, rests };
}

/** The pictures on the screen. Those in a group have its time. */
function picturesOnScreen(showings: readonly Showing[]): Showing[] {
  const picturesIn = (object: SceneObject): SceneObject[] => {
    if (!object.visible) return [];
    if (object instanceof FabricImage) return [object];
    return object instanceof Group ? object.getObjects().flatMap(picturesIn) : [];
  };
  return showings.flatMap((showing) => picturesIn(showing.object).map((object) => ({ ...showing, object })));
}

/** The videos of these pictures, each with an object that shows it. */
function videosOf(shown: readonly Showing[]): Map<HTMLVideoElement, Showing> {
  const videos = shown.map((showing) => [videoOf(showing), showing] as const);
  return new Map(videos.filter((one): one is [HTMLVideoElement, Showing] => one[0] !== null));
}

/** Whatever shows another frame is drawn anew: a group, and what a mask cuts, keep a bitmap of themselves. */
function turnPictures(showings: readonly Showing[], seconds: number): void {
  for (const showing of showings) {
    const { object } = showing;
    if (object.videoSrc) object.set({ dirty: true });
    if (!(object instanceof Sprite)) continue;
    const turns = Math.floor(((seconds - startOf(showing)) * 1000) / object.frameTime);
    const frame = turns % Math.max(1, object.frameCount);
    if (frame !== object.spriteIndex) object.set({ spriteIndex: frame, dirty: true });
  }
}

/** The videos and animated pictures of a film. Equal videos share one element, which plays while any of them shows. */
export class Clips {
  /** The videos on the screen. */
  readonly #shown = new Set<HTMLVideoElement>();
  readonly #end: number;

  /** A film's clips; it ends after so many seconds. */
  constructor(end = Infinity) {
    this.#end = end;
  }

  /** Lets the clips on the screen run by the film's clock, and all others rest. */
  run(showings: readonly Showing[], seconds: number): void {
    const pictures = picturesOnScreen(showings);
    turnPictures(pictures, seconds);
    const shown = videosOf(pictures);
    for (const video of this.#shown) if (!shown.has(video)) this.#letGo(video);
    for (const [video, showing] of shown) {
      const moment = momentOf(showing, video, seconds, this.#end);
      this.#shown.add(video);
      if (moment.rests) restAt(video, moment.seconds);
      else runAt(video, moment.seconds);
    }
  }

  /** Puts the clips on the screen at exactly this moment. */
  async seek(showings: readonly Showing[], seconds: number): Promise<void> {
    const pictures = picturesOnScreen(showings);
    const shown = [...videosOf(pictures)];
    const seeking = shown.map(([video, showing]) =>
      seek(video, momentOf(showing, video, seconds, this.#end).seconds),
    );
    await Promise.all(seeking);
    turnPictures(pictures, seconds);
  }

  stop(): void {
    for (const video of this.#shown) this.#letGo(video);
  }

  #letGo(video: HTMLVideoElement): void {
    this.#shown.delete(video);
    letGo(video);
  }
}
