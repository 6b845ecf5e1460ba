/*
 * Builds the list of ready-made pattern fills once, when the module loads, by turning compact rows
 * into named presets. What a row adds at its end is spread last into `params`, so it can
 * supplement or replace the kind and the two colours.
 */
import type { PatternFill } from '../looks-record.ts';

/** A ready-made pattern fill. */
export interface PatternPreset {
  id: string;
  name: string;
  /**
   * Rows of the same group stand next to each other in the list.
   */
  group: string;
  params: PatternFill;
}

/**
 * The first six cells are all strings, so the compiler can't notice two that are swapped; their
 * order must match the destructuring in `PATTERN_FILLS`.
 */
type Row = [
  id: string,
  name: string,
  group: string,
  kind: string,
  color: string,
  background: string,
  more?: Partial<PatternFill>,
];

/**
 * Ids are unique, kinds needn't be: `stripes` and `diagonal` share a kind and differ in colours
 * and in the rotation of 45.
 */
const ROWS: readonly Row[] = [
  ['polka', 'Polka dots', 'Dots', 'dots', '#e8557a', '#fff3f6'],
  ['tiny-dots', 'Tiny dots', 'Dots', 'tiny-dots', '#2f3a4a', '#ffffff'],
  ['stripes', 'Stripes', 'Stripes', 'stripes', '#3b82c4', '#eaf4fc'],
  ['diagonal', 'Diagonal stripes', 'Stripes', 'stripes', '#f2a33a', '#fff7e8', { rotation: 45 }],
  ['pinstripe', 'Pinstripe', 'Stripes', 'pinstripe', '#3c3f46', '#f4f1ea'],
  ['grid', 'Grid', 'Grid', 'grid', '#7aa7d6', '#ffffff'],
  ['checker', 'Checkerboard', 'Grid', 'checker', '#222222', '#ffffff'],
  ['waves', 'Waves', 'Waves', 'waves', '#2aa6a1', '#e9f8f7'],
  ['zigzag', 'Zigzag', 'Waves', 'zigzag', '#8a5cd1', '#f4effc'],
  ['triangles', 'Triangles', 'Geometric', 'triangles', '#e2725b', '#fdf1ec'],
  ['diamonds', 'Diamonds', 'Geometric', 'diamonds', '#4a6fa5', '#eef2f8'],
  ['honeycomb', 'Honeycomb', 'Geometric', 'honeycomb', '#d99a1e', '#fff8e6'],
  ['crosses', 'Crosses', 'Geometric', 'crosses', '#56a36c', '#f0f8f2'],
  ['confetti', 'Confetti', 'Abstract', 'confetti', '#ff6b6b', '#ffffff'],
  ['squiggle', 'Squiggles', 'Abstract', 'squiggle', '#5b6cff', '#f3f4ff'],
  ['gingham', 'Gingham', 'Vintage', 'gingham', '#c0392b', '#ffffff', { opacity: 0.45 }],
  ['scallops', 'Scallops', 'Vintage', 'scallops', '#7c9a92', '#f6f1e7'],
  ['leaves', 'Leaves', 'Organic', 'leaves', '#4f8a4b', '#f3f8ef'],
  ['bubbles', 'Bubbles', 'Organic', 'bubbles', '#5aa9e6', '#ffffff', { opacity: 0.7 }],
  ['stars', 'Stars', 'Decorative', 'stars', '#f4b400', '#1f2a44'],
  ['hearts', 'Hearts', 'Decorative', 'hearts', '#e84a6f', '#fff0f3'],
  ['flowers', 'Flowers', 'Decorative', 'flowers', '#e57fb0', '#fdf3f8'],
];

/** The pattern fills that a person chooses from. The first is where a shape without one starts. */
export const PATTERN_FILLS: readonly PatternPreset[] = ROWS.map(
  ([id, name, group, kind, color, background, more]) => ({
    id,
    name,
    group,
    params: { kind, color, background, ...more },
  }),
);
