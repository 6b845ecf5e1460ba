import type { Stroke } from '../../../page/paint/effects-model.ts';

/** The border's bands with the first one that shows this wide, and the others in proportion. */
export function widened(bands: readonly Stroke[], width: number): Stroke[] | null {
  const first = bands.find(({ enabled }) => enabled);
  if (!first || !(width > 0)) return null;
  const factor = width / Math.max(1, first.width);
  return bands.map((band) => ({ ...band, width: Math.max(1, Math.round(band.width * factor)) }));
}

/** The bands in another colour. White ones between them stay white, and so does what parts the lines of a hollow element. */
export const recoloured = (bands: readonly Stroke[], color: string, isHollow = false): Stroke[] =>
  bands.map((band, index) => {
    const isBetween = index ? band.color.toLowerCase() === '#ffffff' : isHollow && bands.length > 1;
    return isBetween ? band : { ...band, color };
  });
