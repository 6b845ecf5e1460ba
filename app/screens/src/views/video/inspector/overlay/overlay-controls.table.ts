/*
 * Describes how the numbers of an overlay are named, bounded and scaled for display, and names the
 * letterbox ratios and shapes to choose from. Bounds and steps count in stored units, and parts
 * turns a stored number into the shown one.
 */
import { LETTERBOX_RATIOS, type OverlayField } from '@vantelle/design-format/video/index';

/** A number of an overlay, as its slider shows it. */
export interface OverlayNumber {
  label: string;
  tip?: string;
  min: number;
  max: number;
  /** Sliders count in these: a hundredth, or one. */
  step: number;
  unit: string;
  /**
   * What a stored 1 is shown as: with 100 parts, 0.35 reads 35.
   */
  parts: number;
}

const share = (label: string, tip?: string): OverlayNumber => ({
  label,
  tip,
  min: 0,
  max: 1,
  step: 0.01,
  unit: '%',
  parts: 100,
});

/**
 * Fields that are no plain number, such as shape, palette and ratio, have no entry.
 */
export const OVERLAY_NUMBERS: Partial<Record<OverlayField, OverlayNumber>> = {
  density: share('Amount'),
  size: share('Size'),
  pace: { label: 'Speed', min: 0.25, max: 3, step: 0.05, unit: '×', parts: 1 },
  direction: {
    label: 'Direction',
    tip: '0° to the right, 90° down',
    min: 0,
    max: 359,
    step: 1,
    unit: '°',
    parts: 1,
  },
  grain: share('Grain'),
  vignette: share('Vignette', 'Darkens the corners'),
  glow: share('Glow'),
  sway: share('Sway'),
  frequency: share('How often'),
  tail: share('Tail'),
  intensity: share('Strength'),
  rays: { label: 'Rays', min: 3, max: 12, step: 1, unit: '', parts: 1 },
  softness: share('Softness'),
};

/**
 * Paired with LETTERBOX_RATIOS by position alone, so a ratio added or moved there needs the same
 * done here.
 */
const RATIO_NAMES = ['2.39 : 1, cinema', '2 : 1', '1.85 : 1', '16 : 9'];
const RATIOS = LETTERBOX_RATIOS.map((value, at) => ({ value, name: RATIO_NAMES[at]! }));

/** The ratios to choose from, and that of a letterbox which has another one. */
export const ratiosWith = (ratio: number): readonly { value: number; name: string }[] =>
  RATIOS.some(({ value }) => value === ratio)
    ? RATIOS
    : [...RATIOS, { value: ratio, name: `${Math.round(ratio * 100) / 100} : 1` }];

export const SHAPE_NAMES: Readonly<Record<string, string>> = {
  hearts: 'Hearts',
  bubbles: 'Bubbles',
  cherry: 'Cherry blossom',
  autumn: 'Autumn leaves',
  rose: 'Rose petals',
};
