import type { Size } from '@vantelle/design-format';
import type { Cover } from './geometry.ts';

/** A picture's pixels: red, green, blue and opacity, a byte each. */
export interface Pixels extends Size {
  data: Buffer;
}

/** The file of a picture, and how large the picture in it is. */
export interface PictureFile extends Size {
  bytes: Uint8Array;
}

/** The pixels of a picture file, the right way up. */
export async function pixelsOf(file: Uint8Array): Promise<Pixels> {
  const { default: sharp } = await import('sharp');
  const upright = sharp(file).autoOrient().toColourspace('srgb').ensureAlpha();
  const { data, info } = await upright.raw().toBuffer({ resolveWithObject: true });
  return { data, width: info.width, height: info.height };
}

/** Below this opacity, nobody sees anything. */
const SEEN = 8;

export function drawsSomething({ data }: Pixels): boolean {
  for (let at = 3; at < data.length; at += 4) if (data[at]! > SEEN) return true;
  return false;
}

/** Whether two pictures of the same size both show something at the same place. */
export function overlap({ data: one }: Pixels, { data: other }: Pixels): boolean {
  for (let at = 3; at < one.length; at += 4) if (one[at]! > SEEN && other[at]! > SEEN) return true;
  return false;
}

export function isOpaque({ data }: Pixels): boolean {
  for (let at = 3; at < data.length; at += 4) if (data[at]! < 255) return false;
  return true;
}

/** The smallest part of a picture that has all there is to see; null when there is nothing. */
export function seenPart({ data, width, height }: Pixels): Cover | null {
  const xs = new Uint8Array(width);
  const ys = new Uint8Array(height);
  for (let at = 0; at < width * height; at++)
    if (data[4 * at + 3]! > 0) xs[at % width] = ys[Math.floor(at / width)] = 1;
  const x = xs.indexOf(1);
  const y = ys.indexOf(1);
  return x < 0 ? null : { x, y, w: xs.lastIndexOf(1) + 1 - x, h: ys.lastIndexOf(1) + 1 - y };
}

export async function cropped(pixels: Pixels, { x, y, w, h }: Cover): Promise<Pixels> {
  const { default: sharp } = await import('sharp');
  const part = { left: x, top: y, width: w, height: h };
  return {
    data: await sharp(...rawOf(pixels))
      .extract(part)
      .raw()
      .toBuffer(),
    width: w,
    height: h,
  };
}

const rawOf = ({ data, width, height }: Pixels) => [data, { raw: { width, height, channels: 4 } }] as const;

/** The picture with its sides made shorter. */
export async function shrunk(pixels: Pixels, scale: number): Promise<Pixels> {
  if (scale === 1) return pixels;
  const { default: sharp } = await import('sharp');
  const [width, height] = [pixels.width, pixels.height].map((side) => Math.max(1, Math.round(side * scale)));
  const data = await sharp(...rawOf(pixels))
    .resize(width, height, { fit: 'fill' })
    .raw()
    .toBuffer();
  return { data, width: width!, height: height! };
}

const SMALLER = 0.8;
const SMALLEST = 0.2;

/** The picture as a PNG of at most so many bytes, with fewer pixels if need be; null when it never fits. */
export async function pngWithin(pixels: Pixels, most: number): Promise<PictureFile | null> {
  const { default: sharp } = await import('sharp');
  for (let scale = 1; scale >= SMALLEST; scale *= SMALLER) {
    const sized = await shrunk(pixels, scale);
    const bytes = await sharp(...rawOf(sized))
      .png()
      .toBuffer();
    if (bytes.length <= most) return { bytes, width: sized.width, height: sized.height };
  }
  return null;
}

/** Percent. */
const QUALITIES = [90, 80, 70, 60, 50];

/** A JPEG of at most so many bytes, drawn worse if need be; null when it never fits. */
export async function jpegWithin(
  draw: (quality: number) => Promise<Uint8Array>,
  most: number,
): Promise<Uint8Array | null> {
  for (const quality of QUALITIES) {
    const bytes = await draw(quality);
    if (bytes.length <= most) return bytes;
  }
  return null;
}

export async function jpegOf(pixels: Pixels, quality: number): Promise<Uint8Array> {
  const { default: sharp } = await import('sharp');
  return sharp(...rawOf(pixels))
    .jpeg({ quality })
    .toBuffer();
}
