import { limited } from '@vantelle/canvas-engine/video/sound/limiter';
import type { ResolvedDocument } from '@vantelle/design-format';
import type { FilmSound } from './film-kind.ts';
import { filmKindOf } from './film-kinds.ts';

let heard: FilmSound | null = null;

/** Makes a document's sound ready; false when it is silent. Fails when its files are gone. */
export async function openSound(doc: ResolvedDocument): Promise<boolean> {
  heard = null;
  const sound = await filmKindOf(doc).sound(doc);
  heard = sound && limited(sound);
  return heard !== null;
}

/** Seconds of a film's sound, from one moment of it on. */
export interface SoundPart {
  from: number;
  seconds: number;
}

/** The samples of a part for both sides in turn, as the bytes of 32-bit numbers. */
export async function soundPart({ from, seconds }: SoundPart): Promise<Uint8Array> {
  if (!heard) throw new Error('No sound is open.');
  const played = await heard(from, seconds);
  const left = played.getChannelData(0);
  const right = played.getChannelData(1);
  const samples = new Float32Array(2 * played.length);
  for (let at = 0; at < played.length; at++) {
    samples[2 * at] = left[at]!;
    samples[2 * at + 1] = right[at]!;
  }
  return new Uint8Array(samples.buffer);
}
