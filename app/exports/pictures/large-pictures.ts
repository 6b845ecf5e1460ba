import type { Size } from '@vantelle/design-format';
import type { Rows } from '../../export-page/rasterize.ts';

/** No browser has a surface with more pixels than 16,384 × 16,384. */
const MOST_PIXELS = 16_384 ** 2;

/** Pixels of a strip. */
const STRIP = 50e6;

export const isTooLarge = ({ width, height }: Size): boolean => width * height > MOST_PIXELS;

/** The rows of each strip, from top to bottom. */
export function stripsOf({ width, height }: Size, pixels = STRIP): Rows[] {
  const most = Math.max(1, Math.floor(pixels / width));
  return Array.from({ length: Math.ceil(height / most) }, (_, index) => ({
    top: index * most,
    height: Math.min(most, height - index * most),
  }));
}

interface Look {
  format: 'png' | 'jpeg';
  quality?: number;
}

/** Draws a picture that no surface can hold in strips, and answers what writes it to a file. */
export async function inStrips(
  size: Size,
  draw: (rows: Rows) => Promise<Uint8Array>,
  { format, quality = 0.92 }: Look,
  dpi: number | null,
): Promise<(file: string) => Promise<void>> {
  const strips: Uint8Array[] = [];
  for (const rows of stripsOf(size)) strips.push(await draw(rows));
  const { default: sharp } = await import('sharp');
  return async (file) => {
    const whole = sharp(strips, { join: { across: 1 }, limitInputPixels: false });
    const stamped = dpi ? whole.withMetadata({ density: dpi }) : whole;
    const written = format === 'png' ? stamped.png() : stamped.jpeg({ quality: Math.round(100 * quality) });
    await written.toFile(file);
  };
}
