import type { CropRect, PixelBox } from '../../../page/pixels/picture-crop.ts';
import { CROP_RATIOS, type CropRatio } from './crop-ratios.table.ts';

/** What is cut off counts from this many pixels of the file on. */
const LEAST_CUT = 2;
/** How far a crop may be off a ratio, as a share of it. */
const TOLERANCE = 0.01;

export const isCropped = ({ fullWidth, fullHeight, width, height }: CropRect): boolean =>
  fullWidth - width >= LEAST_CUT || fullHeight - height >= LEAST_CUT;

/** The proportions that a crop has; null for one of its own. */
export function ratioOf(crop: CropRect): CropRatio | null {
  if (!isCropped(crop)) return CROP_RATIOS[0]!;
  const own = crop.width / crop.height;
  return CROP_RATIOS.find(({ ratio }) => ratio !== null && Math.abs(own / ratio - 1) < TOLERANCE) ?? null;
}

/** The largest part of a picture that has these proportions, from its middle. */
export function cutTo(ratio: number | null, { fullWidth, fullHeight }: CropRect): PixelBox {
  const width = ratio === null ? fullWidth : Math.min(fullWidth, fullHeight * ratio);
  const height = ratio === null ? fullHeight : Math.min(fullHeight, fullWidth / ratio);
  return { x: (fullWidth - width) / 2, y: (fullHeight - height) / 2, width, height };
}
