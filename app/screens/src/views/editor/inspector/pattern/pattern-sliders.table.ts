/*
 * Holds the fixed choices for a repeating pattern: ready-made pairs of shifts, and sliders in
 * titled groups. Both use the field names of the pattern reading.
 */
import type { PatternReading } from '../../page/elements/selection-parts.ts';

export interface PatternSlider {
  /**
   * The three fields left out are no numbers to slide; a key that the reading lacks fails to
   * compile.
   */
  key: Exclude<keyof PatternReading, 'on' | 'kind' | 'isAnimated'>;
  label: string;
  title: string;
  unit: string;
  min: number;
  max: number;
  step: number;
}

export const PATTERN_LAYOUTS = [
  { name: 'Grid', title: 'Tiles in a straight grid', offsets: { hOffset: 0, vOffset: 0 } },
  { name: 'Brick ↔', title: 'Every other row shifted by half a tile', offsets: { hOffset: 50, vOffset: 0 } },
  {
    name: 'Brick ↕',
    title: 'Every other column shifted by half a tile',
    offsets: { hOffset: 0, vOffset: 50 },
  },
] as const;

const percent = { unit: '%', min: 0, max: 100, step: 1 };

/**
 * The order within a line counts: percent brings 0 to 100, and a min or max after it replaces
 * that, so Size runs from 5 to 200 and the gaps from 0 to 300.
 */
export const PATTERN_SLIDERS: readonly { title: string; fields: readonly PatternSlider[] }[] = [
  {
    title: 'Tile',
    fields: [
      { key: 'tileSize', label: 'Size', title: 'How large each one is', ...percent, min: 5, max: 200 },
      {
        key: 'angle',
        label: 'Angle',
        title: 'Turns the whole pattern',
        unit: '°',
        min: -180,
        max: 180,
        step: 1,
      },
    ],
  },
  {
    title: 'Gaps',
    fields: [
      { key: 'hSpacing', label: 'Across', title: 'Room between two columns', ...percent, max: 300 },
      { key: 'vSpacing', label: 'Down', title: 'Room between two rows', ...percent, max: 300 },
    ],
  },
  {
    title: 'Shifts',
    fields: [
      { key: 'hOffset', label: 'Rows', title: 'How far every other row is shifted', ...percent },
      { key: 'vOffset', label: 'Columns', title: 'How far every other column is shifted', ...percent },
    ],
  },
];
