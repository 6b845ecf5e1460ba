/** A comma before the cents: "1,250" might be either. */
const CENTS = /^(\d+),(\d\d?)$/;
/** What people write round a price, such as "$" or "€". */
const MARKS = /^[A-Z]{0,2}\p{Sc}\s*|\s*\p{Sc}$/gu;

/** The number that somebody has typed; null for an empty entry and for one that could be read in two ways, such as "1,250". */
export function num(typed: string): number | null {
  const entry = typed.trim().replace(MARKS, '').replace(CENTS, '$1.$2');
  return /^(\d+\.?\d*|\.\d+)$/.test(entry) ? Number(entry) : null;
}

/** The whole number that somebody has typed, or null. */
export const int = (typed: string): number | null => (/^\s*\d{1,9}\s*$/.test(typed) ? Number(typed) : null);
