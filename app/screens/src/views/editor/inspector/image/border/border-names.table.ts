import type { BorderId } from '../../../page/paint/effect-presets.ts';

export interface BorderName {
  id: BorderId | 'none';
  name: string;
  /** The rings round the picture on its tile, in pixels; every second one is white. */
  rings: readonly number[];
}

export const BORDER_NAMES: readonly BorderName[] = [
  { id: 'none', name: 'None', rings: [] },
  { id: 'thin', name: 'Thin', rings: [1] },
  { id: 'medium', name: 'Medium', rings: [2.5] },
  { id: 'thick', name: 'Thick', rings: [5] },
  { id: 'double', name: 'Double', rings: [1.5, 3, 4.5] },
];
