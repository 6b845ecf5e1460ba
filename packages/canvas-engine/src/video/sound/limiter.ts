import { MIX_RATE } from '../sound.ts';

/** The loudest that a sound may be. Where it's louder, encoders turn down one packet and not the next. */
export const LOUDEST = 0.94;

/** The volume changes in steps of a millisecond; between them it moves in a straight line. */
const STEP = MIX_RATE / 1000;

/** Steps in which the volume goes down before a loud moment, and up again after it. */
const REACH = 100;

/** Steps round a part that its volume depends on. */
const AROUND = 2 * REACH + 2;

/** A bell that falls to nothing at both ends; all of it is 1. */
const BELL = Array.from(
  { length: 2 * REACH + 1 },
  (_, at) => (1 + Math.cos((Math.PI * (at - REACH)) / (REACH + 1))) / (2 * REACH + 2),
);

/** The volume at which each step of a sound is no louder than it may be. */
function volumesFor(channels: readonly Float32Array[]): Float32Array {
  const volumes = new Float32Array(Math.ceil(channels[0]!.length / STEP)).fill(1);
  for (const samples of channels)
    for (let at = 0; at < samples.length; at++) {
      const loudness = Math.abs(samples[at]!);
      const step = Math.floor(at / STEP);
      if (loudness * volumes[step]! > LOUDEST) volumes[step] = LOUDEST / loudness;
    }
  return volumes;
}

/** The least of all volumes within reach, and its mean under the bell: it moves gently, and is never above what it follows. */
function softened(volumes: Float32Array): Float32Array {
  const least = volumes.map((_, at) =>
    Math.min(...volumes.subarray(Math.max(0, at - REACH - 1), at + REACH + 2)),
  );
  const last = least.length - 1;
  // A sound that begins loud was turned down before.
  const at = (step: number): number => least[Math.min(last, Math.max(0, step))]!;
  return least.map((_, step) =>
    BELL.reduce((sum, share, place) => sum + share * at(step + place - REACH), 0),
  );
}

/** A sound with a volume for each step, without the steps before `first`. */
function played(
  sound: AudioBuffer,
  volumes: Float32Array | null,
  first: number,
  length: number,
): AudioBuffer {
  const result = new AudioBuffer({ length, numberOfChannels: sound.numberOfChannels, sampleRate: MIX_RATE });
  for (let channel = 0; channel < sound.numberOfChannels; channel++) {
    const samples = sound.getChannelData(channel).slice(first * STEP, first * STEP + length);
    if (volumes)
      for (let at = 0; at < samples.length; at++) {
        const step = first + Math.floor(at / STEP);
        const from = volumes[step]!;
        const to = volumes[step + 1] ?? 1;
        samples[at]! *= from + ((to - from) * (at % STEP)) / STEP;
      }
    result.copyToChannel(samples, channel);
  }
  return result;
}

/** Plays a part of a sound, in seconds that are whole milliseconds; null where nothing sounds. */
type Play<Heard extends AudioBuffer | null> = (from: number, seconds: number) => Promise<Heard>;

/**
 * A sound that is turned down gently where it would be too loud, and left as it is elsewhere. What sounds together may add
 * up to more than a file can hold. Each part is as it would be in the whole.
 */
export const limited =
  <Heard extends AudioBuffer | null>(play: Play<Heard>): Play<Heard> =>
  async (from, seconds) => {
    const before = Math.min(AROUND, Math.round(from * 1000));
    const sound = await play(from - before / 1000, seconds + (before + AROUND) / 1000);
    if (!sound) return sound;
    const channels = Array.from({ length: sound.numberOfChannels }, (_, at) => sound.getChannelData(at));
    const volumes = volumesFor(channels);
    const isLoud = volumes.some((volume) => volume < 1);
    const length = Math.max(1, Math.round(seconds * MIX_RATE));
    return played(sound, isLoud ? softened(volumes) : null, before, length) as Heard;
  };
