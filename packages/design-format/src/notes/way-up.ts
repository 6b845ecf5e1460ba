import { bytesOf, viewOf } from './edits.ts';

const ORIENTATION = 0x0112;

/** Which way up a photo is shown, from 1 to 8, by the notes of its camera: 1 is how it is stored. */
export function wayUp(notes: Uint8Array): number {
  const data = viewOf(notes);
  const isLittle = notes[0] === 0x49;
  try {
    const list = data.getUint32(4, isLittle);
    const count = data.getUint16(list, isLittle);
    for (let at = list + 2; at < list + 2 + 12 * count; at += 12) {
      if (data.getUint16(at, isLittle) !== ORIENTATION) continue;
      const way = data.getUint16(at + 8, isLittle);
      return way >= 1 && way <= 8 ? way : 1;
    }
  } catch {
    // They end before they say it: browsers show the photo as it is stored, too.
  }
  return 1;
}

/** A camera's notes that say only which way up the photo is: their head, and a list of one entry. */
export const onlyWayUp = (way: number): Uint8Array<ArrayBuffer> =>
  bytesOf(`MM\0*\0\0\0\x08\0\x01\x01\x12\0\x03\0\0\0\x01\0${String.fromCharCode(way)}\0\0\0\0\0\0`);
