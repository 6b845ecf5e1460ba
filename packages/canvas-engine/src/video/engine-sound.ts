import { toSeconds, type Ticks, type VideoProject } from '@vantelle/design-format/video/index';
import { clockFrom, clockOf, heardNow } from './engine-clock.ts';
import { PART, type MixedParts } from './engine-mix.ts';
import type { VideoClock } from './engine-types.ts';
import { MIX_RATE } from './sound.ts';
import { LEAD, onSample, Sounding } from './sound/sounding.ts';

/** Seconds of sound that are ready beyond what is heard. */
const AHEAD = 6;

/** Parts that are mixed side by side: each of them mostly waits, for its files and for the page. */
const AT_ONCE = 3;

/** Seconds that mixing the next part may take, so that a video goes on without a hole. */
const SOON = 1;

/** Milliseconds after which somebody looks again whether the sound is in time with the picture. */
const LOOK = 500;

/** Seconds by which it may be early or late: more is seen on lips. */
const BESIDE = 0.1;

/** How long an output may take to begin. Without a device some never do. */
const OUTPUT_WAIT = 1000;

const pause = (milliseconds: number): Promise<void> =>
  new Promise((resolve) => setTimeout(resolve, milliseconds));

const partAt = (seconds: number): number => Math.floor(seconds / PART);

const partsOf = ({ duration }: VideoProject): number => Math.ceil(toSeconds(duration) / PART);

/** A video that plays. */
interface Running {
  clock: VideoClock;
  /** When the video's first moment would sound, as the output counts. */
  zero: number;
  sounding?: Sounding;
}

/** Plays the sound of a video part by part: the first sounds while the next is mixed. */
export class SoundPlayer {
  readonly #parts: MixedParts;
  readonly #failed: () => void;
  #context?: AudioContext;
  /** The newest start or stop; what it has overtaken ends without a sound. */
  #turn = {};
  #running: Running | null = null;

  /** `failed` hears that the sound has ended before its video. */
  constructor(parts: MixedParts, failed: () => void) {
    this.#parts = parts;
    this.#failed = failed;
  }

  /** Starts when the video is ready; null when it was stopped or started anew by then. */
  async play(
    project: VideoProject,
    from: Ticks,
    { ready, isSilent }: { ready: Promise<void>; isSilent: boolean },
  ): Promise<VideoClock | null> {
    this.stop();
    const turn = this.#turn;
    this.#parts.lookAgain();
    await ready;
    const isHeard = !isSilent && turn === this.#turn && (await this.#parts.isHeard(project));
    if (isHeard)
      await this.#mix(
        project,
        () => toSeconds(from),
        () => turn !== this.#turn,
      );
    const context = isHeard && turn === this.#turn ? await this.#output() : null;
    if (turn !== this.#turn) return null;
    const startsAt = context ? onSample(context.currentTime + LEAD) : 0;
    const clock = context ? clockOf(context, from, startsAt) : clockFrom(from);
    if (context) {
      this.#running = { clock, zero: startsAt - toSeconds(from) };
      this.#sound(this.#running, context, project, { at: startsAt, isMidway: from > 0 });
    }
    return clock;
  }

  stop(): void {
    this.#turn = {};
    this.#running?.sounding?.end();
    this.#running = null;
  }

  dispose(): void {
    this.stop();
    const context = this.#context;
    this.#context = undefined;
    // What ends now needs a moment for it.
    if (context) void pause(100).then(() => context.close());
  }

  async #output(): Promise<AudioContext> {
    this.#context ??= new AudioContext({ sampleRate: MIX_RATE });
    await Promise.race([this.#context.resume(), pause(OUTPUT_WAIT)]);
    return this.#context;
  }

  #fail(): void {
    this.stop();
    this.#failed();
  }

  #sound(
    running: Running,
    context: AudioContext,
    project: VideoProject,
    { at, isMidway }: { at: number; isMidway: boolean },
  ): void {
    running.sounding = new Sounding(context, at, isMidway);
    void this.#keepInTime(running, context, project);
    const turn = this.#turn;
    this.#feed(context, project, running.sounding, { zero: running.zero, at }).catch(() => {
      if (turn === this.#turn) this.#fail();
    });
  }

  /**
   * An output that begins late or stands still for a moment is late from then on, while the picture goes on: then the
   * sound is put in its place again. One whose time jumps has no steady place.
   */
  async #keepInTime(running: Running, context: AudioContext, project: VideoProject): Promise<void> {
    const { sounding } = running;
    let early = 0;
    for (let isSteady = false; !isSteady || Math.abs(early) < BESIDE;) {
      await pause(LOOK);
      if (this.#running !== running || running.sounding !== sounding) return;
      const now = (heardNow(context) ?? 0) - running.zero - toSeconds(running.clock());
      isSteady = Math.abs(now - early) < BESIDE / 2;
      early = now;
    }
    running.zero += early;
    await this.#soundAgain(running, context, project);
  }

  /** What is mixed ahead sounds on in the old place until the new one is ready. */
  async #soundAgain(running: Running, context: AudioContext, project: VideoProject): Promise<void> {
    const turn = (this.#turn = {});
    const isOver = (): boolean => turn !== this.#turn;
    try {
      await this.#mix(project, () => toSeconds(running.clock()), isOver);
    } catch {
      if (!isOver()) this.#fail();
    }
    if (isOver()) return;
    const at = onSample(context.currentTime + LEAD);
    running.sounding?.end(at);
    this.#sound(running, context, project, { at, isMidway: true });
  }

  /** Hands the parts to the output, each some seconds before its turn. A busy computer leaves out those that are over. */
  async #feed(
    context: AudioContext,
    project: VideoProject,
    sounding: Sounding,
    { zero, at }: { zero: number; at: number },
  ): Promise<void> {
    const turn = this.#turn;
    // At its edge a part may seem to be the one before.
    let index = partAt(at - zero + 1e-6);
    for (; index < partsOf(project); index = Math.max(index + 1, partAt(context.currentTime - zero))) {
      const sound = await this.#part(project, index);
      if (turn !== this.#turn) return;
      const begin = zero + index * PART;
      if (sound) sounding.add(sound, begin, Math.max(begin, at));
      const until = zero + (index + 1) * PART;
      await pause(Math.max(0, until - AHEAD - context.currentTime) * 1000);
      if (turn !== this.#turn) return;
    }
  }

  /** Mixes what sounds soon. `now` may move on meanwhile. */
  async #mix(project: VideoProject, now: () => number, isOver: () => boolean): Promise<void> {
    let index = partAt(now());
    for (; index <= partAt(now() + SOON) && !isOver(); index = Math.max(index + 1, partAt(now())))
      if (index < partsOf(project)) await this.#part(project, index);
  }

  /** A part by its number; those after it are begun. */
  #part(project: VideoProject, index: number): Promise<AudioBuffer | null> {
    const part = this.#parts.part(project, index);
    for (let next = index + 1; next < Math.min(partsOf(project), index + AT_ONCE); next++)
      this.#parts.part(project, next).catch(() => {});
    return part;
  }
}
