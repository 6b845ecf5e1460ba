/*
 * Checks in a browser that a JPEG keeps its shown size when its notes go. Pixels from a canvas get
 * a hand-made block of notes behind their first two bytes, and the natural size has to be the
 * expected one both before and after `withoutNotes`, so the browser's own reading of such notes is
 * pinned, too.
 */
import { expect, test } from 'vitest';
import { withoutNotes } from './without-notes.ts';

/** A camera's notes: a name, 144 pixels to an inch, and so many pixels that count. */
const notesOf = (width: number, height: number): Uint8Array<ArrayBuffer> => {
  // Both densities point at the one ratio at 0x4a, counted from `MM`. Width and height must stay
  // below 256, since each fills a single byte.
  const letters =
    'Exif\0\0MM\0*\0\0\0\x08\0\x05\x01\x3b\0\x02\0\0\0\x04Ann\0\x01\x1a\0\x05\0\0\0\x01\0\0\0\x4a\x01\x1b\0\x05\0\0\0\x01' +
    '\0\0\0\x4a\x01\x28\0\x03\0\0\0\x01\0\x02\0\0\x87\x69\0\x04\0\0\0\x01\0\0\0\x52\0\0\0\0\0\0\0\x90\0\0\0\x01\0\x02' +
    `\xa0\x02\0\x04\0\0\0\x01\0\0\0${String.fromCharCode(width)}\xa0\x03\0\x04\0\0\0\x01\0\0\0${String.fromCharCode(height)}\0\0\0\0`;
  const notes = Uint8Array.from(letters, (letter) => letter.charCodeAt(0));
  return Uint8Array.of(0xff, 0xe1, 0, notes.length + 2, ...notes);
};

async function shownSize(photo: Uint8Array<ArrayBuffer>): Promise<number[]> {
  const image = new Image();
  image.src = URL.createObjectURL(new Blob([photo], { type: 'image/jpeg' }));
  await image.decode();
  return [image.naturalWidth, image.naturalHeight];
}

// At 144 to an inch, 80 stored pixels count as 80 * 72 / 144 = 40, and 60 as 30. A width of 41
// doesn't fit that, so the stored size is shown.
test.each([
  ['counts as many pixels as its notes say', [40, 30], [40, 30]],
  ['has all its pixels where its notes contradict themselves', [41, 30], [80, 60]],
])('a photo that %s does so without them, too', async (_, [width, height], shown) => {
  const canvas = new OffscreenCanvas(80, 60);
  canvas.getContext('2d')!.fillRect(0, 0, 40, 30);
  const plain = new Uint8Array(await (await canvas.convertToBlob({ type: 'image/jpeg' })).arrayBuffer());
  const photo = new Uint8Array([...plain.subarray(0, 2), ...notesOf(width!, height!), ...plain.subarray(2)]);
  expect(await shownSize(photo)).toEqual(shown);
  const sent = await withoutNotes(photo);
  expect(new TextDecoder('latin1').decode(sent)).not.toContain('Ann');
  expect(await shownSize(sent)).toEqual(shown);
});
