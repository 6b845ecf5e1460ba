import { expect, test } from 'vitest';
import { mediaFacts } from './media-facts.ts';

/** A silent frame of an MP3 file, 1152 samples long, at 32 or 128 kbit a second. */
function frame(isLarge: boolean): Uint8Array<ArrayBuffer> {
  const bytes = new Uint8Array(isLarge ? 417 : 104);
  bytes.set([0xff, 0xfb, isLarge ? 0x90 : 0x10, 0xc4]);
  return bytes;
}

test('a song that begins quietly is as long as it plays, whatever its size lets a browser guess', async () => {
  const frames = Array.from({ length: 70 }, (_, index) => frame(index >= 10));
  const address = URL.createObjectURL(new Blob(frames, { type: 'audio/mpeg' }));
  const { seconds } = await mediaFacts('audio', address);
  expect(seconds).toBeCloseTo((70 * 1152) / 44_100, 1);
});
