import type { PhotoAdjust } from '@vantelle/design-format/collage/index';

/** What each adjustment is called in a canvas filter, and the value that changes nothing. */
const FILTERS: readonly [field: keyof PhotoAdjust, filter: string, still: number][] = [
  ['brightness', 'brightness', 1],
  ['contrast', 'contrast', 1],
  ['saturation', 'saturate', 1],
  ['grayscale', 'grayscale', 0],
  ['sepia', 'sepia', 0],
];

const isSet = (value: number | undefined, still: number): value is number =>
  Number.isFinite(value) && value !== still;

/** The canvas filter for a photo's adjustments, with so many canvas pixels to a collage pixel. */
export function adjustFilter(adjust: PhotoAdjust | undefined, pixels = 1): string {
  if (!adjust) return 'none';
  const parts = FILTERS.flatMap(([field, filter, still]) => {
    const value = adjust[field];
    return isSet(value, still) ? `${filter}(${value})` : [];
  });
  if (isSet(adjust.blur, 0)) parts.push(`blur(${adjust.blur * pixels}px)`);
  return parts.join(' ') || 'none';
}
