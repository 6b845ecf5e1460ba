import { PER_INCH } from '@vantelle/design-format';

/** How many decimal places a number is written with: 0.05 has two. */
export const decimalsOf = (value: number): number => String(value).split('.')[1]?.length ?? 0;

/** Rounds half up, as a person would: 1.005 to two places is 1.01. */
export const roundTo = (value: number, decimals: number): number => {
  const factor = 10 ** decimals;
  return Math.round(Number((value * factor).toPrecision(15))) / factor;
};

/** Holds a value between two limits; a limit that is null or undefined doesn't count. */
export const clamp = (value: number, lowest?: number | null, highest?: number | null): number =>
  Math.min(highest ?? Infinity, Math.max(lowest ?? -Infinity, value));

/** A sign, a number and its unit. */
const PART = /\s*([-+*/×−]?)\s*(\d+(?:[.,]\d*)?|[.,]\d+)\s*([a-z%°"″]*)/giy;
const LENGTHS: Readonly<Record<string, number>> = { ...PER_INCH, '"': 1, '″': 1, pt: 72 };

/** How many of one unit another one has; NaN where they measure different things. */
const ratio = (unit: string, other: string): number =>
  other === '' || other === unit ? 1 : (LENGTHS[unit] ?? NaN) / (LENGTHS[other] ?? NaN);

/**
 * A number as people type it, in the field's unit, or null: with a comma or a point before its decimals, with a unit of its own
 * as in “12 mm”, or as a sum such as “5 + 3”.
 */
export const typedNumber = (text: string, unit = ''): number | null => {
  const terms: number[] = [];
  let end = 0;
  for (const [part, sign, digits, own] of text.trimEnd().matchAll(PART)) {
    if (end > 0 && !sign) return null;
    end += part.length;
    const value = Number(digits!.replace(',', '.')) * ratio(unit, own!.toLowerCase());
    if (sign === '*' || sign === '×') terms.push(terms.pop()! * value);
    else if (sign === '/') terms.push(terms.pop()! / value);
    else terms.push(sign === '-' || sign === '−' ? -value : value);
  }
  const sum = terms.reduce((all, term) => all + term, 0);
  return end > 0 && end === text.trimEnd().length && Number.isFinite(sum) ? roundTo(sum, 6) : null;
};
