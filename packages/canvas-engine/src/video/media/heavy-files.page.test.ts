import { afterEach, expect, test, vi } from 'vitest';
import { HD_CLIP } from './camera-files.fixture.ts';
import { openClip } from './clip-file.ts';
import { loudnessOf } from './loudness.ts';
import { openFile } from './open-file.ts';
import { songOf } from './song-file.ts';
import { soundFile } from './tone.fixture.ts';

/** Silence as FLAC in Ogg, which a browser decodes only as a whole. An hour of it packs into 54 KB. */
const OGG_FLAC =
  'data:audio/ogg;base64,' +
  'T2dnUwACAAAAAAAAAAAAAAAAAAAAAMgIiQkBM39GTEFDAQAAAWZMYUMAAAAiAkACQAAAAAAElQH0APAAAAAAAAAAAAAAAAAAAAAA' +
  'AAAAAE9nZ1MAAAAAAAAAAAAAAAAAAAEAAACDu4iSASeEAAAjBgAAAGZmbXBlZwEAAAARAAAAZW5jb2Rlcj1MYXZjIGZsYWNPZ2dT' +
  'AARABgAAAAAAAAAAAAACAAAAqj0hMAQLCw0A//gkCADKAAAAznb/+CQIAc0AAACiDv/4dAgCAb9iAAAAD+E=';

afterEach(() => vi.restoreAllMocks());

test('a sound that can’t be read piece by piece is refused, and one that is gone is called so', async () => {
  await expect(songOf(OGG_FLAC)).rejects.toThrow('can’t be read');
  await expect(loudnessOf(OGG_FLAC, 12, 60).next()).rejects.toThrow('can’t be read');
  const gone = URL.createObjectURL(new Blob());
  URL.revokeObjectURL(gone);
  await expect(songOf(gone)).rejects.toThrow('is gone');
});

test('the loudness of a sound is told as far as it is asked for, and the beginning of a long one first', async () => {
  const told = async (url: string, steps: number, seconds: number): Promise<number[][]> =>
    Array.fromAsync(loudnessOf(url, steps, seconds), (peaks) => [...peaks]);
  const url = await soundFile(3, 8000, (time) => -(Math.floor(time) + 1) / 4);
  expect(await told(url, 2, 60)).toEqual([[0.25, 0.25, 0.5, 0.5, 0.75, 0.75]]);
  expect(await told(url, 1, 2)).toEqual([[0.25, 0.5]]);
  const onTheRight = await soundFile(1, 8000, () => 0.5, 2);
  expect(await told(onTheRight, 2, 60)).toEqual([[0.5, 0.5]]);
  const long = await told(await soundFile(40, 8000, () => 0.5), 1, 60);
  expect(long.map(({ length }) => length)).toEqual([31, 40]);
});

test('a clip with huge frames is refused, by what its file says and by what a player finds', async () => {
  const bytes = new Uint8Array(await (await fetch(HD_CLIP)).arrayBuffer());
  const text = new TextDecoder('latin1').decode(bytes);
  const size = new DataView(bytes.buffer, text.indexOf('avc1', text.indexOf('stsd')) + 28);
  size.setUint16(0, 16_000);
  size.setUint16(2, 16_000);
  const url = URL.createObjectURL(new Blob([bytes], { type: 'video/mp4' }));
  expect((await openFile(url)).footage).toBeNull();

  for (const side of ['videoWidth', 'videoHeight'] as const)
    vi.spyOn(HTMLVideoElement.prototype, side, 'get').mockReturnValue(16_000);
  await expect(openClip(url, 100)).rejects.toThrow('can’t be read');
});
