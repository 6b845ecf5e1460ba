import { MIX_RATE } from '../sound.ts';

/** Seconds between asking for a sound and its start, so that nothing of it is lost. */
export const LEAD = 0.03;

/** Seconds in which a sound comes and goes: too short to be heard as a fade, and long enough not to click. */
const FADE = 0.008;

/** The time of the next sample: what begins between two of them gets dull. */
export const onSample = (seconds: number): number => Math.ceil(seconds * MIX_RATE - 1e-3) / MIX_RATE;

/** The parts of one mix, which come and go together without a click. */
export class Sounding {
  readonly #context: AudioContext;
  readonly #volume: GainNode;
  readonly #from: number;
  readonly #parts = new Set<AudioBufferSourceNode>();

  /** Sounds from a time of the output on. `isMidway` when the mix has begun before. */
  constructor(context: AudioContext, from: number, isMidway: boolean) {
    this.#context = context;
    this.#from = from;
    this.#volume = new GainNode(context, { gain: 0 });
    this.#volume.connect(context.destination);
    const { gain } = this.#volume;
    gain.setValueAtTime(isMidway ? 0 : 1, from).linearRampToValueAtTime(1, from + FADE);
  }

  /**
   * Plays a part that belongs to a time of the output, from a later one on where others sound until then. What of it lies
   * before the start, or is late, is left out.
   */
  add(buffer: AudioBuffer, at: number, from = at): void {
    const part = new AudioBufferSourceNode(this.#context, { buffer });
    const begin = onSample(Math.max(from, this.#from, this.#context.currentTime + LEAD / 2));
    part.connect(this.#volume);
    part.start(begin, Math.max(0, begin - at));
    part.onended = () => this.#parts.delete(part);
    this.#parts.add(part);
  }

  /** Falls silent from a time of the output on; as soon as that can be done gently when none is given. */
  end(at = this.#context.currentTime + LEAD / 2): void {
    const { gain } = this.#volume;
    gain.cancelAndHoldAtTime(at);
    gain.setValueAtTime(Math.min(1, Math.max(0, (at - this.#from) / FADE)), at);
    gain.linearRampToValueAtTime(0, at + FADE);
    for (const part of this.#parts) part.stop(at + FADE);
  }
}
