import {
  isRecord,
  list,
  number,
  numberBetween,
  oneOf,
  text,
  type ElementRecord,
  type UnknownRecord,
} from '@vantelle/design-format';
import { BLEND_MODES, type ShareFilter } from '@vantelle/design-format/share/share-fields';
import { rounded, scalesOf } from './geometry.ts';
import { BLACK, hexColor } from './paint.ts';

/** Each kind of filter as a link has it: null for one that changes nothing, undefined for one that no link can tell. */
type FilterReader = (filter: UnknownRecord, pixel: number) => ShareFilter | null | undefined;

const amount =
  <Type extends 'brightness' | 'contrast' | 'saturation' | 'hue' | 'blur'>(
    type: Type,
    key: string,
    least: number,
    most: number,
  ): FilterReader =>
  (filter) => {
    const value = numberBetween(filter[key], least, most, 0);
    return value === 0 ? null : { type, value };
  };

const FILTERS: Readonly<Record<string, FilterReader>> = {
  Brightness: amount('brightness', 'brightness', -1, 1),
  Contrast: amount('contrast', 'contrast', -1, 1),
  Saturation: amount('saturation', 'saturation', -1, 1),
  HueRotation: amount('hue', 'rotation', -2, 2),
  Blur: amount('blur', 'blur', 0, 1),
  Sepia: () => ({ type: 'sepia' }),
  BlendColor: ({ color, mode = 'multiply', alpha }) => {
    const known = oneOf(mode, BLEND_MODES, undefined);
    return (
      known && {
        type: 'tint',
        color: hexColor(color) ?? BLACK,
        mode: known,
        alpha: numberBetween(alpha, 0, 1, 1),
      }
    );
  },
  ImageStroke: ({ stroke, strokeWidth }, pixel) => {
    const width = rounded(number(strokeWidth) * pixel);
    return width > 0 ? { type: 'outline', color: hexColor(stroke) ?? BLACK, width } : null;
  },
};

/** What a filter that is left out is called in a sentence. */
export const filterName = ({ type }: UnknownRecord): string =>
  type === 'BlendImage' ? 'a blended second picture' : `a ${text(type)} effect`;

/** A picture's filters for a customer's photo, and the names of those that no link can tell. */
export function filtersFor(
  element: ElementRecord,
  multiplier: number,
): { filters: ShareFilter[]; skipped: string[] } {
  const filters: ShareFilter[] = [];
  const skipped: string[] = [];
  for (const filter of list(element.filters).filter(isRecord)) {
    const type = text(filter.type);
    const read = Object.hasOwn(FILTERS, type)
      ? FILTERS[type]!(filter, scalesOf(element).x * multiplier)
      : undefined;
    if (read) filters.push(read);
    else if (read === undefined) skipped.push(filterName(filter));
  }
  return { filters, skipped };
}
