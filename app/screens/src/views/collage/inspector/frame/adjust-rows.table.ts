import type { PhotoAdjust } from '@vantelle/design-format/collage/index';

/** An adjustment of a photo. Its slider shows the stored value times `scale`. */
export interface AdjustRow {
  id: keyof PhotoAdjust;
  name: string;
  /** In stored units. */
  max: number;
  /** The value that changes nothing. */
  none: number;
  scale: number;
  unit: string;
}

const percent = { scale: 100, unit: '%' };

export const ADJUST_ROWS: readonly AdjustRow[] = [
  { id: 'brightness', name: 'Brightness', max: 2, none: 1, ...percent },
  { id: 'contrast', name: 'Contrast', max: 2, none: 1, ...percent },
  { id: 'saturation', name: 'Saturation', max: 2, none: 1, ...percent },
  { id: 'grayscale', name: 'Black and white', max: 1, none: 0, ...percent },
  { id: 'sepia', name: 'Sepia', max: 1, none: 0, ...percent },
  // For a short side of 1080.
  { id: 'blur', name: 'Blur', max: 40, none: 0, scale: 1, unit: 'px' },
];
