import type { Amounts } from '../../../page/pixels/adjustments.ts';

/** A slider for an amount that is 0 where nothing is changed. */
export interface AdjustSlider<Key extends string = string> {
  key: Key;
  label: string;
  /** In stored units, from here to 1; the slider shows them times `scale`. */
  min: number;
  step: number;
  scale: number;
  unit?: string;
}

/** Sliders that stand under one title. */
export interface AdjustGroup<Key extends string = string> {
  id: string;
  title: string;
  sliders: readonly AdjustSlider<Key>[];
  open?: boolean;
}

const bothWays = { min: -1, step: 0.01, scale: 100 };
const upwards = { min: 0, step: 0.01, scale: 100, unit: '%' };

/** What photos are adjusted with. */
export const ADJUST_GROUPS: readonly AdjustGroup<keyof Amounts>[] = [
  {
    id: 'light',
    title: 'Light',
    open: true,
    sliders: [
      { key: 'brightness', label: 'Brightness', ...bothWays },
      { key: 'contrast', label: 'Contrast', ...bothWays },
    ],
  },
  {
    id: 'colour',
    title: 'Colour',
    open: true,
    sliders: [
      { key: 'saturation', label: 'Saturation', ...bothWays },
      { key: 'hue', label: 'Hue', min: -1, step: 1 / 180, scale: 180, unit: '°' },
    ],
  },
  {
    id: 'detail',
    title: 'Detail',
    sliders: [
      { key: 'blur', label: 'Blur', ...upwards },
      { key: 'noise', label: 'Grain', ...upwards },
    ],
  },
];

export const isChanged = <Key extends string>(
  now: Readonly<Record<Key, number>>,
  { sliders }: AdjustGroup<Key>,
): boolean => sliders.some(({ key }) => now[key] !== 0);
