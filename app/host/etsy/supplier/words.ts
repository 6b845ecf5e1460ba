import { OPTIONS } from '@vantelle/selling/listing/limits';
import { line } from '@vantelle/design-format/record-fields';

const LONGEST = 200;

/** A partner's word without what Etsy refuses in options, in its full length. */
export const cleanWord = (value: unknown): string =>
  line(typeof value === 'string' ? value.replace(/[()]/g, ' ') : value, LONGEST);

/** How words are compared. */
export const keyOf = (value: string): string => value.toLowerCase();

/** An option's name as sellers on Etsy write it, such as "Color" for "Colours". */
export function optionName(value: unknown, type?: unknown): string {
  const name = line(cleanWord(value), OPTIONS.maxLength);
  if (type === 'color' || /^colou?rs?$/i.test(name)) return 'Color';
  if (type === 'size' || /^sizes?$/i.test(name)) return 'Size';
  return (name.length > 4 && /[^s]s$/i.test(name) ? name.slice(0, -1) : name) || 'Option';
}

/** A partner's SKU in the characters that Etsy takes. */
export const cleanSku = (value: unknown): string =>
  line(value, LONGEST)
    .replace(/[^A-Za-z0-9 _.-]+/g, '-')
    .replace(/-{2,}/g, '-')
    .slice(0, 32)
    .trim();

/** The words cut to Etsy's length, by their keys; those that would become the same get a number. */
export function shortened(words: readonly string[]): Map<string, string> {
  const short = new Map<string, string>();
  const taken = new Set<string>();
  /** The next number for each beginning that several words share. */
  const numbers = new Map<string, number>();
  for (const word of words) {
    if (short.has(keyOf(word))) continue;
    const start = line(word, OPTIONS.maxLength);
    let cut = start;
    let count = numbers.get(keyOf(start)) ?? 2;
    for (; taken.has(keyOf(cut)); count++)
      cut = `${line(word, OPTIONS.maxLength - 1 - String(count).length)} ${count}`;
    numbers.set(keyOf(start), count);
    taken.add(keyOf(cut));
    short.set(keyOf(word), cut);
  }
  return short;
}
