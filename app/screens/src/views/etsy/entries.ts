import { digitsIn } from '@vantelle/design-format/money/written-numbers';

/** The number that somebody has typed; null for an empty entry and for one that could be read in two ways, such as "1,250". */
export function num(typed: string): number | null {
  const [only, more] = digitsIn(typed.trim());
  return only && !more ? Number(`${only[0] || '0'}.${only[1] || '0'}`) : null;
}

/** The whole number that somebody has typed, or null. */
export const int = (typed: string): number | null => (/^\s*\d{1,9}\s*$/.test(typed) ? Number(typed) : null);
