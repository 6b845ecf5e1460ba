import type { InputAudioTrack } from 'mediabunny';
import { readFile, sizeOfFile } from './file-bytes.ts';

/** Bytes of a file in which what is looked for surely stands. */
const NEAR = 65_536;

const textOf = (bytes: Uint8Array): string => new TextDecoder('latin1').decode(bytes);

async function readNear(url: string, from: number): Promise<Uint8Array> {
  const start = Math.max(0, from);
  return readFile(url, start, Math.min(start + NEAR, await sizeOfFile(url)));
}

/** Where an MP3's sound begins: behind its titles and cover pictures. */
async function afterTags(url: string): Promise<number> {
  const size = await sizeOfFile(url);
  for (let at = 0; ;) {
    const head = await readFile(url, at, Math.min(at + 10, size));
    if (head.length < 10 || !textOf(head).startsWith('ID3')) return at;
    const length = head.subarray(6).reduce((sum, byte) => 128 * sum + byte, 0);
    at = Math.min(size, at + 10 + length + (head[5]! & 16 ? 10 : 0));
  }
}

/** A note of the encoder before the sound; where it stands in it, two numbers of 12 bits say what was added to the sound. */
const ENCODER = /(?:Xing|Info)[^]{4,116}?(?:LAME|Lavf|Lavc)/;
const ADDED = 21;

/** Samples by which an MP3's decoder is late. Its reader has taken them off at the beginning. */
const LATE = 529;

async function endOfMp3(url: string, track: InputAudioTrack, until: number): Promise<number> {
  const bytes = await readNear(url, await afterTags(url));
  const found = ENCODER.exec(textOf(bytes.subarray(0, 2000)));
  if (!found) return until;
  const at = found.index + found[0].length - 4 + ADDED;
  const padding = ((bytes[at + 1]! & 15) << 8) | bytes[at + 2]!;
  return until - Math.max(0, padding - LATE) / (await track.getSampleRate());
}

/** Each page of an Ogg file says how many samples there are up to its end. */
async function endOfOgg(url: string, track: InputAudioTrack): Promise<number | null> {
  const first = await readNear(url, 0);
  const last = await readNear(url, (await sizeOfFile(url)) - NEAR);
  const opus = textOf(first).indexOf('OpusHead');
  const page = textOf(last).lastIndexOf('OggS');
  if (page < 0 || page + 14 > last.length) return null;
  const view = new DataView(last.buffer, last.byteOffset);
  const samples = Number(view.getBigInt64(page + 6, true));
  const before = opus < 0 ? 0 : first[opus + 10]! + 256 * first[opus + 11]!;
  return (samples - before) / (opus < 0 ? await track.getSampleRate() : 48_000);
}

/** No packet lasts longer, in seconds. */
const PACKET = 0.15;

/**
 * How long a sound is. Encoders fill its last packet up with silence and note how much: players leave that out, and so must
 * whoever repeats the sound, or each round has a hole.
 */
export async function secondsOfSound(url: string, track: InputAudioTrack): Promise<number> {
  const until = await track.computeDuration();
  const format = await track.input.getFormat();
  const end =
    format.name === 'MP3'
      ? await endOfMp3(url, track, until)
      : format.name === 'Ogg'
        ? await endOfOgg(url, track)
        : until;
  return end !== null && end > 0 && Math.abs(end - until) < PACKET ? end : until;
}
