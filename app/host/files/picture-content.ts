import fs from 'node:fs/promises';
import type { Metadata } from 'sharp';
import { headOf, pictureKind, strangePicture } from './picture-kind.ts';

/** How large a stored picture says it is; nothing where that can't be told. */
export interface PictureContent {
  size?: { width: number; height: number };
  /** Only pictures that our reader may be given have it. */
  header?: Metadata;
}

/** Bitmaps, icons and pointers: browsers show them under any name, and our reader knows none of them. */
const ONLY_FOR_BROWSERS = /^(?:424d|00000[12]00)/;

function bitmapSize(head: Buffer): PictureContent['size'] {
  if (head.length < 26 || head.toString('latin1', 0, 2) !== 'BM') return undefined;
  const isOldest = head.readUInt32LE(14) === 12;
  return isOldest
    ? { width: head.readUInt16LE(18), height: head.readUInt16LE(20) }
    : { width: head.readInt32LE(18), height: Math.abs(head.readInt32LE(22)) };
}

/** Browsers give up on a JPEG with more passes over its pixels. Our reader would make them all, and a few bytes hold one. */
const MOST_PASSES = 100;
const [PASS, END, FIRST_RESTART] = [0xda, 0xd9, 0xd0];

function hasTooManyPasses(jpeg: Buffer): boolean {
  let passes = 0;
  for (let at = 2; at >= 0 && at + 4 <= jpeg.length; at = jpeg.indexOf(0xff, at)) {
    const marker = jpeg[at + 1]!;
    if (marker === END) break;
    if (marker === PASS && ++passes > MOST_PASSES) return true;
    const hasLength = marker >= 0xc0 && marker !== 0xff && (marker < FIRST_RESTART || marker > END);
    at += hasLength ? 2 + jpeg.readUInt16BE(at + 2) : 1;
  }
  return false;
}

/** Whether our reader would take minutes over a picture, however few pixels it has. */
export const isEndless = async (file: string, { format, isProgressive }: Metadata): Promise<boolean> =>
  format === 'jpeg' && isProgressive && hasTooManyPasses(await fs.readFile(file));

/**
 * What a stored file holds, whatever a stranger's package has called it; null where no browser would show a picture. A drawing
 * that is called a photo never gets to our reader, which would draw it for as long as that takes.
 */
export async function pictureContent(file: string): Promise<PictureContent | null> {
  const head = await headOf(file);
  const kind = pictureKind(head) ?? strangePicture(head);
  if (ONLY_FOR_BROWSERS.test(head.toString('hex', 0, 4)) && kind !== 'avif')
    return { size: bitmapSize(head) };
  if (!kind || !['png', 'jpg', 'gif', 'webp', 'avif'].includes(kind)) return null;
  const { default: sharp } = await import('sharp');
  const header = await sharp(file, { limitInputPixels: false, failOn: 'none' })
    .metadata()
    .catch(() => undefined);
  return { size: header?.autoOrient, header };
}
