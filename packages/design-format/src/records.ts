/** A JSON object of unknown content. */
export type UnknownRecord = Record<string, unknown>;

/** Whether the value is an object with properties: not null, not a list. */
export function isRecord(value: unknown): value is UnknownRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** The object itself, or an empty one for anything else. */
export function record(value: unknown): UnknownRecord {
  return isRecord(value) ? value : {};
}

/** The record with these fields; those that are undefined go. */
export function withFields<Stored extends object>(stored: Stored, fields: object): Stored {
  const next = { ...stored, ...fields };
  for (const key of Object.keys(next) as (keyof Stored)[]) if (next[key] === undefined) delete next[key];
  return next;
}

/** The text itself, or the fallback for anything that is not a text. */
export function text(value: unknown, fallback = ''): string {
  return typeof value === 'string' ? value : fallback;
}

/** The number itself, or the fallback for anything that is not a finite number. */
export function number(value: unknown, fallback = 0): number {
  return typeof value === 'number' && Number.isFinite(value) ? value : fallback;
}

/** The whole number itself, or the fallback for anything else. */
export function whole(value: unknown, fallback: number): number {
  return Number.isInteger(value) ? (value as number) : fallback;
}

/** A finite number, also from a text that reads as one; null for anything else. */
export function numeric(value: unknown): number | null {
  if (typeof value === 'string' && value.trim() === '') return null;
  if (typeof value !== 'number' && typeof value !== 'string') return null;
  const read = Number(value);
  return Number.isFinite(read) ? read : null;
}

/** A number or numeric text above zero; null for anything else. */
export function positive(value: unknown): number | null {
  const read = numeric(value);
  return read !== null && read > 0 ? read : null;
}

/** The number held between two bounds; the fallback, as it is, for anything that is not a finite number. */
export function numberBetween(value: unknown, least: number, most: number, fallback: number): number {
  if (typeof value !== 'number' || !Number.isFinite(value)) return fallback;
  return Math.min(Math.max(value, least), most);
}

/** The list itself, or an empty one for anything that is not a list. */
export function list(value: unknown): unknown[] {
  return Array.isArray(value) ? value : [];
}

/** What `map` makes of a list of a known length, such as a colour's three parts: as many again. */
export const mapEach = <const Items extends readonly unknown[], Result>(
  items: Items,
  to: (item: Items[number], index: number) => Result,
) => items.map(to) as { [Index in keyof Items]: Result };

/** Each item of a list as its reader gives it, without those for which it gives null. */
export function listOf<Item>(value: unknown, readItem: (item: unknown) => Item | null): Item[] {
  return list(value)
    .map((item) => readItem(item))
    .filter((item) => item !== null);
}

/** The value when it is one of the choices, else the fallback. */
export function oneOf<Choice, Fallback = Choice>(
  value: unknown,
  choices: readonly Choice[],
  fallback: Fallback,
): Choice | Fallback {
  return choices.find((choice) => choice === value) ?? fallback;
}

/** The record with each of its values changed. */
export const mapValues = <Value, Result>(
  values: Readonly<Record<string, Value>>,
  to: (value: Value) => Result,
): Record<string, Result> =>
  Object.fromEntries(Object.entries(values).map(([key, value]) => [key, to(value)]));
