import { toSeconds, type Ticks, type VideoProject } from '@vantelle/design-format/video/index';
import { clockFrom, clockOf } from './engine-clock.ts';
import { PART, type MixedParts } from './engine-mix.ts';
import type { VideoClock } from './engine-types.ts';
import { MIX_RATE } from './sound.ts';

/** Seconds between asking for a sound and its start, so that nothing of it is lost. */
const LEAD = 0.03;

/** Seconds of sound that are ready beyond what is heard. */
const AHEAD = 6;

/** A time of the output at which a sample is due: between two samples a sound gets dull. */
const onSample = (seconds: number): number => Math.ceil(seconds * MIX_RATE - 1e-3) / MIX_RATE;

/** How long an output may take to begin. Without a device some never do. */
const OUTPUT_WAIT = 1000;

const pause = (milliseconds: number): Promise<void> =>
  new Promise((resolve) => setTimeout(resolve, milliseconds));

/** Plays the sound of a video part by part: the first sounds while the next is mixed. */
export class SoundPlayer {
  readonly #parts: MixedParts;
  readonly #failed: () => void;
  readonly #playing = new Set<AudioBufferSourceNode>();
  #context?: AudioContext;
  /** Goes up with every start and stop; a start that isn't the newest any more ends without a sound. */
  #start = 0;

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
    const start = this.#start;
    this.#parts.lookAgain();
    await ready;
    const first = Math.floor(toSeconds(from) / PART);
    const isHeard = !isSilent && start === this.#start && (await this.#parts.isHeard(project));
    if (isHeard) await this.#parts.part(project, first);
    const context = isHeard && start === this.#start ? await this.#output() : null;
    if (start !== this.#start) return null;
    if (!context) return clockFrom(from);
    const startsAt = onSample(context.currentTime + LEAD);
    this.#feed(context, project, from, startsAt).catch(() => {
      if (start !== this.#start) return;
      this.stop();
      this.#failed();
    });
    return clockOf(context, from, startsAt);
  }

  stop(): void {
    this.#start++;
    for (const source of this.#playing) {
      source.stop();
      source.disconnect();
    }
    this.#playing.clear();
  }

  dispose(): void {
    this.stop();
    void this.#context?.close();
    this.#context = undefined;
  }

  async #output(): Promise<AudioContext> {
    this.#context ??= new AudioContext({ sampleRate: MIX_RATE });
    await Promise.race([this.#context.resume(), pause(OUTPUT_WAIT)]);
    return this.#context;
  }

  /** Hands the parts to the output, each some seconds before its turn. */
  async #feed(context: AudioContext, project: VideoProject, from: Ticks, startsAt: number): Promise<void> {
    const start = this.#start;
    /** When the video's first moment would sound. */
    const zero = startsAt - toSeconds(from);
    for (
      let index = Math.floor(toSeconds(from) / PART);
      index * PART < toSeconds(project.duration);
      index++
    ) {
      const sound = await this.#parts.part(project, index);
      if (start !== this.#start) return;
      if (sound) this.#schedule(context, sound, zero + index * PART, startsAt);
      const until = zero + (index + 1) * PART;
      await pause(Math.max(0, until - AHEAD - context.currentTime) * 1000);
      if (start !== this.#start) return;
    }
  }

  /** Plays a part that belongs to a time of the output; what of it lies before `startsAt`, or is late, is left out. */
  #schedule(context: AudioContext, buffer: AudioBuffer, at: number, startsAt: number): void {
    const source = new AudioBufferSourceNode(context, { buffer });
    const begin = onSample(Math.max(at, startsAt, context.currentTime + LEAD / 2));
    source.connect(context.destination);
    source.start(begin, Math.max(0, begin - at));
    source.onended = () => this.#playing.delete(source);
    this.#playing.add(source);
  }
}
