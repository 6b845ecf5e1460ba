import { type FabricImage, filters } from '../scene.ts';
import { ColourPop, popColour } from './colour-pop.ts';
import { FILTER_THEMES, type PhotoFilter, type PhotoFilterTheme } from './photo-filters.table.ts';
import type { ColourMatrix } from './tones.ts';

export const themeOf = (id: string): PhotoFilterTheme | undefined =>
  FILTER_THEMES.find(({ presets }) => presets.some((preset) => preset.id === id));

export const photoFilterById = (id: unknown): PhotoFilter | undefined =>
  FILTER_THEMES.flatMap(({ presets }) => presets).find((preset) => preset.id === id);

const UNCHANGED: ColourMatrix = [1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0];

const atStrength = (matrix: ColourMatrix, strength: number): number[] =>
  matrix.map((value, at) => UNCHANGED[at]! + (value - UNCHANGED[at]!) * strength);

/** What a picture wears to show a photo filter at a strength from 0 to 1. */
export function madeOf({ matrix, pop }: PhotoFilter, strength: number): FabricImage['filters'] {
  if (!(strength > 0)) return [];
  return [
    ...(matrix ? [new filters.ColorMatrix({ matrix: atStrength(matrix, strength) as never })] : []),
    ...(pop ? [new ColourPop({ ...pop, strength })] : []),
  ] as FabricImage['filters'];
}

/** Shows a photo filter on pixels, in place. */
export function previewPhotoFilter(imageData: ImageData, { matrix, pop }: PhotoFilter): void {
  if (matrix) new filters.ColorMatrix({ matrix: [...matrix] as never }).applyTo2d({ imageData } as never);
  if (pop) popColour(imageData.data, { ...pop, strength: 1 });
}
