import { line } from '@vantelle/design-format/record-fields';
import { isRecord, list, numeric, record } from '@vantelle/design-format/records';
import { OPTIONS } from './limits.ts';

/** What a buyer chooses, such as Size with S and M. */
export interface ItemOption {
  name: string;
  values: string[];
}

/** One combination of values; a price or quantity of null is the listing's own. */
export interface OptionRow {
  values: string[];
  price: number | null;
  /** What was typed for the price and isn't certain. */
  unread?: string;
  quantity: number | null;
  sku: string;
  enabled: boolean;
}

export interface NormalisedOptions {
  options: ItemOption[];
  rows: OptionRow[];
  /** How many combinations there are; the rows end at the most that Vantelle sends. */
  total: number;
}

const LONGEST_WORD = 100;
/** Of a text that was typed for a price. */
export const LONGEST_PRICE = 40;
/** Kept beyond the limit, so that the check can say that there are too many. */
const VALUES_OVER_LIMIT = 30;

const word = (value: unknown): string => line(value, LONGEST_WORD);

/** How a combination is known, in any letter case. */
const keyOf = (values: readonly string[]): string =>
  JSON.stringify(values.map((value) => value.toLowerCase()));

function readOption(value: unknown): ItemOption {
  const { name, values } = record(value);
  const distinct = new Map<string, string>();
  for (const entry of list(values).map(word)) {
    const key = entry.toLowerCase();
    if (entry && !distinct.has(key)) distinct.set(key, entry);
  }
  return { name: word(name), values: [...distinct.values()].slice(0, OPTIONS.maxValues + VALUES_OVER_LIMIT) };
}

/** Every choice of one value an option; the last option changes fastest. */
export function combinations(options: readonly ItemOption[]): string[][] {
  const offered = options.map(({ values }) => values).filter(({ length }) => length > 0);
  if (!offered.length) return [];
  return offered.reduce<string[][]>(
    (made, values) => made.flatMap((chosen) => values.map((value) => [...chosen, value])),
    [[]],
  );
}

function rowOf(values: string[], given: Record<string, unknown>): OptionRow {
  const quantity = numeric(given.quantity);
  const unread = line(given.unread, LONGEST_PRICE);
  return {
    values,
    price: numeric(given.price),
    ...(unread && { unread }),
    quantity: Number.isInteger(quantity) ? quantity : null,
    sku: line(given.sku, 40),
    enabled: given.enabled !== false,
  };
}

/**
 * The options as a draft keeps them, with a row for each combination. What was typed for a combination stays with it, also
 * while another option has no values yet.
 */
export function normaliseOptions(options: unknown, rows: unknown): NormalisedOptions {
  const kept = list(options).slice(0, OPTIONS.maxOptions).map(readOption);
  const all = combinations(kept);
  const given = new Map<string, Record<string, unknown>>();
  for (const row of list(rows).filter(isRecord)) {
    const key = keyOf(list(row.values).map(word));
    if (!given.has(key)) given.set(key, row);
  }
  const made = all.slice(0, OPTIONS.maxCombinations);
  return {
    options: kept,
    rows: made.map((values) => rowOf(values, given.get(keyOf(values)) ?? {})),
    total: all.length,
  };
}
