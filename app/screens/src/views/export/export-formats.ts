import { cricut } from './formats/cricut.ts';
import { dxf } from './formats/dxf.ts';
import { eps } from './formats/eps.ts';
import type { FormatEntry, FormatOffers } from './format.ts';
import { pack } from './formats/pack.ts';
import { designPackage } from './formats/package.ts';
import { pdf } from './formats/pdf.ts';
import { jpeg, png } from './formats/pictures.ts';
import { recipe } from './formats/recipe.ts';
import { svg } from './formats/svg.ts';
import { video } from './formats/video.ts';

export interface FormatGroup {
  name: string;
  types: readonly FormatEntry[];
}

/** The formats as the menu lists them. A new one is a file in `formats` and its name here; the host has a row of the same value. */
export const FORMATS: readonly FormatGroup[] = [
  { name: 'To print and to show', types: [pdf, png, jpeg, video, pack] },
  { name: 'For other programs and machines', types: [svg, eps, cricut, dxf] },
  { name: 'To go on designing', types: [designPackage, recipe] },
];

/** The formats on offer, without the groups that have none. */
export function formatsOn(offers: FormatOffers): FormatGroup[] {
  const only = offers.only?.()?.();
  const isOffered = (type: FormatEntry): boolean =>
    type.offered(offers) && (only?.includes(type.value) ?? true);
  return FORMATS.map(({ name, types }) => ({ name, types: types.filter(isOffered) })).filter(
    ({ types }) => types.length > 0,
  );
}

export const formatOf = (value: string): FormatEntry | undefined =>
  FORMATS.flatMap(({ types }) => types).find((type) => type.value === value);
