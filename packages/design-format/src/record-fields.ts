import { list } from './records.ts';

/** More white space than anybody leaves in words. What lies further back isn't looked at: a stranger's words may have no end. */
const MOST_BLANKS = 10_000;

/** The value as one line of text: each run of white space one blank, trimmed and cut; '' when nothing is left. */
export function line(value: unknown, maxLength: number): string {
  const written = typeof value === 'string' || typeof value === 'number' ? String(value) : '';
  const near = written.slice(0, maxLength + MOST_BLANKS);
  // Trimmed after the cut too: a record that is cleaned twice must stay the same.
  return near.replace(/\s+/g, ' ').trim().slice(0, maxLength).trimEnd();
}

/** The value as text with its line breaks; other white space as in `line`. */
export function paragraphs(value: unknown, maxLength: number): string {
  const near = typeof value === 'string' ? value.slice(0, maxLength + MOST_BLANKS) : '';
  return near
    .replace(/\r\n?/g, '\n')
    .replace(/[^\S\n]+/g, ' ')
    .trim()
    .slice(0, maxLength)
    .trimEnd();
}

/** A moment in ISO 8601, UTC with milliseconds; the fallback for anything that is no date. */
export function time(value: unknown, fallback: string): string {
  const moment = typeof value === 'string' ? Date.parse(value) : Number.NaN;
  return Number.isNaN(moment) ? fallback : new Date(moment).toISOString();
}

/** The time now, as records hold it. */
export function timeNow(): string {
  return new Date().toISOString();
}

/** The text when it has the form, else undefined. */
export function matching(value: unknown, form: RegExp): string | undefined {
  return typeof value === 'string' && form.test(value) ? value : undefined;
}

/** A whole number above zero, else undefined. */
export function positiveWhole(value: unknown): number | undefined {
  return Number.isSafeInteger(value) && (value as number) > 0 ? (value as number) : undefined;
}

/** The items of a list as their reader gives them, without those for which it gives null and without repeats of a key. */
export function distinct<Item>(
  value: unknown,
  readItem: (item: unknown, index: number) => Item | null,
  keyOf: (item: Item) => string,
): Item[] {
  const items = new Map<string, Item>();
  for (const [index, entry] of list(value).entries()) {
    const item = readItem(entry, index);
    if (item !== null && !items.has(keyOf(item))) items.set(keyOf(item), item);
  }
  return [...items.values()];
}

/** The first items of a list; an empty list for anything else. */
export function firstOf(value: unknown, most: number): unknown[] {
  return list(value).slice(0, most);
}
