/** What may stand beside an amount: a sign such as "US$" or "€", or the name of a currency. */
const SIGN = /^(?:[a-z]{0,3}\p{Sc}|kr|zł|kč|ft|lei|rs|rp|rm|tl|руб)\.?$/iu;
const CODES = new Set(Intl.supportedValuesOf('currency'));

const isCurrency = (word: string): boolean => !word || SIGN.test(word) || CODES.has(word.toUpperCase());

/** Blanks and apostrophes stand only between thousands. */
const GAPS = /(?<=\d)[\s'’](?=\d{3}(?!\d))/g;

/**
 * A written number, whichever signs part its thousands and its decimals; null when it could be read in two ways. The last
 * sign parts decimals only before one or two digits, so 1,299 isn't 1.30, or after a lone 0.
 */
function numberIn(written: string): number | null {
  const parts = written.split(/[.,]/);
  const last = parts.at(-1)!;
  const earlier = parts.slice(0, -1);
  const signs = written.match(/[.,]/g) ?? [];
  if (!last || !parts.every((part) => /^\d*$/.test(part))) return null;
  if (!signs.length) return Number(written);
  const isFraction = last.length < 3 || (earlier.length === 1 && /^0?$/.test(earlier[0]!));
  const thousands = isFraction ? earlier : parts;
  const partings = new Set(isFraction ? signs.slice(0, -1) : signs);
  if (partings.size > 1 || (isFraction && partings.has(signs.at(-1)!))) return null;
  if (thousands.length > 1 && !isGrouped(thousands)) return null;
  return Number(isFraction ? `${earlier.join('')}.${last}` : parts.join(''));
}

/** Groups of three, or of two before the last as in India. */
const isGrouped = ([first = '', ...groups]: readonly string[]): boolean =>
  /^\d{1,3}$/.test(first) &&
  groups.at(-1)!.length === 3 &&
  groups.slice(0, -1).every(({ length }) => length === 3 || length === 2);

/** A price from a number or from text with or without its currency, in cents' steps; null for anything else. */
export function priceOf(value: unknown): number | null {
  if (typeof value === 'number')
    return Number.isFinite(value) && value >= 0 ? Math.round(value * 100) / 100 : null;
  if (typeof value !== 'string') return null;
  const found = /^([^\d.,-]*)([\d.,](?:[\d.,\s'’]*\d)?)([^\d]*)$/u.exec(value.trim());
  if (!found) return null;
  const [, before = '', amount = '', after = ''] = found;
  if (!isCurrency(before.trim()) || !isCurrency(after.trim())) return null;
  const price = numberIn(amount.replace(GAPS, ''));
  return price === null ? null : Math.round(price * 100) / 100;
}

/** A whole number of pieces; null for anything else. */
export function quantityOf(value: string): number | null {
  const pieces = /^[\d.,\s]+$/.test(value) ? priceOf(value) : null;
  return Number.isInteger(pieces) ? pieces : null;
}
