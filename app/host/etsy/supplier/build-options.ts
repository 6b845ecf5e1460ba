/*
 * Turns a partner's options and variants into the options, rows, notes and lowest price of an Etsy
 * listing. Unused values are dropped and the rest shortened, options with a real choice are kept
 * up to Etsy's limit, and the variants become rows keyed by their combination. The grid from
 * normaliseOptions is then compared with those rows, and a combination without a variant goes off
 * sale. Options and variants are tied together by position, so both lists must come in the same
 * order.
 */
import { OPTIONS } from '@vantelle/selling/listing/limits';
import { normaliseOptions, type OptionRow } from '@vantelle/selling/listing/options';
import type { SupplierOptions } from '@vantelle/host-bridge';
import { keyOf, shortened } from './words.ts';

export interface PartnerOption {
  name: string;
  /** In the partner's order. */
  values: string[];
}

/** One thing that the partner makes, with a value for each option; an empty one is unknown. */
export interface PartnerVariant {
  /**
   * The index is the option's index in the list given to buildOptions.
   */
  values: string[];
  price: number | null;
  /** What was written for the price and isn't certain. */
  unread?: string;
  quantity: number | null;
  sku: string;
}

/**
 * An option after its unused values are gone; place still points into the variants once other
 * options have been filtered out.
 */
interface Used extends PartnerOption {
  /** Where the variants have its value. */
  place: number;
  /**
   * From keyOf of the partner's value to the shortened text for the listing; look-ups must use the
   * same key.
   */
  short: Map<string, string>;
}

/**
 * Keeps the partner's order of values but drops those that no variant has. Repeats are fine: a
 * table with White, White, Navy gives White and Navy.
 */
function usedOptions(options: readonly PartnerOption[], variants: readonly PartnerVariant[]): Used[] {
  return options.map(({ name, values }, place) => {
    const used = new Set(variants.map((variant) => keyOf(variant.values[place] ?? '')));
    const short = shortened(values.filter((value) => value && used.has(keyOf(value))));
    return { name, place, short, values: [...short.values()] };
  });
}

function* notesOf(options: readonly Used[], kept: readonly Used[]): Generator<string> {
  for (const { name, values } of options)
    if (values.length === 1)
      yield `${name} is always ${values[0]}: it is not a choice, so it is not an option.`;
  // Options with one value were told above, so these are the real choices beyond the limit.
  const left = options.filter((option) => option.values.length > 1 && !kept.includes(option));
  const names = left.map(({ name }) => name).join(' and ');
  if (left.length)
    yield `Etsy allows ${OPTIONS.maxOptions} options: ${names} ${left.length > 1 ? 'were' : 'was'} left out. Each combination takes the first matching variant's price.`;
  for (const { name, values } of kept)
    if (values.length > OPTIONS.maxValues)
      yield `${name} has ${values.length} values; Etsy allows ${OPTIONS.maxValues}. Remove some before you send it.`;
}

/** The variants as rows, by their values; the first of a combination counts. */
function rowsOf(kept: readonly Used[], variants: readonly PartnerVariant[]): Map<string, OptionRow> {
  const rows = new Map<string, OptionRow>();
  for (const { values: all, price, unread, quantity, sku } of variants) {
    // An unknown value becomes an empty text, and the check below then skips the whole variant.
    const values = kept.map(({ place, short }) => short.get(keyOf(all[place] ?? '')) ?? '');
    // JSON keeps the bounds between values. buildOptions has to form its keys in the same way, or
    // it would take made rows for missing ones.
    const key = keyOf(JSON.stringify(values));
    if (values.every(Boolean) && !rows.has(key))
      rows.set(key, { values, price, ...(unread && { unread }), quantity, sku, enabled: true });
  }
  return rows;
}

function missingNote(count: number): string[] {
  if (!count) return [];
  if (count === 1) return ['1 combination is not made by the print partner: it is left off sale.'];
  return [`${count} combinations are not made by the print partner: they are left off sale.`];
}

const PRICE_NOTE =
  'Prices are the partner’s numbers, without a currency: check that they are right in your shop’s.';

type Built = Pick<SupplierOptions, 'options' | 'optionRows' | 'notes' | 'price' | 'unreadPrice'>;

/** A partner's variants as Etsy's item options. A combination that nobody makes is there and not on sale. */
export function buildOptions(given: readonly PartnerOption[], variants: readonly PartnerVariant[]): Built {
  const used = usedOptions(given, variants);
  // One-value options go before the cut, so they take no place: with a limit of 2, Brand (one
  // value), Color and Size keep Color and Size.
  const kept = used.filter(({ values }) => values.length > 1).slice(0, OPTIONS.maxOptions);
  const made = rowsOf(kept, variants);
  const { options, rows, total } = normaliseOptions(kept, [...made.values()]);
  const offSale = { price: null, quantity: null, sku: '', enabled: false };
  // White and Navy in S and M make four rows; with three variants, the fourth gets no price and is
  // not enabled.
  const optionRows = rows.map((row) =>
    made.has(keyOf(JSON.stringify(row.values))) ? row : { values: row.values, ...offSale },
  );
  const prices = variants.map(({ price }) => price).filter((price) => price !== null);
  const notes = [...notesOf(used, kept)];
  if (total > OPTIONS.maxCombinations)
    notes.push(
      `${total} combinations; Vantelle sends up to ${OPTIONS.maxCombinations}. Remove some values before you send it.`,
    );
  notes.push(...missingNote(optionRows.filter(({ enabled }) => !enabled).length));
  if (!options.length && variants.length)
    notes.push('Every variant on sale is the same choice: the listing has no options, only its own price.');
  // An uncertain price is passed on just where no variant has a certain one.
  const unreadPrice = prices.length ? '' : (variants.find(({ unread }) => unread)?.unread ?? '');
  if (prices.length || unreadPrice) notes.push(PRICE_NOTE);
  // The least of all variants' prices, left-out options included; reduce without a start value
  // would throw on an empty list.
  const price = prices.length ? prices.reduce((least, one) => Math.min(least, one)) : null;
  return { options, optionRows, notes, price, ...(unreadPrice && { unreadPrice }) };
}
