import { parseMoneyMinor } from '@vantelle/design-format/read-money';
import type { CatalogueChoice } from '../catalogue-choice.ts';
import { combinationsOf } from '../combinations.ts';
import { readOptions, type ProductVariant } from '../product-record.ts';
import type { TypeOption } from '../product-type.ts';
import { keptFor } from '../variants-from-options.ts';

/** One variant that a product will have, with its price and cost as they were typed. */
export interface PriceRow {
  options: Record<string, string>;
  price: string;
  cost: string;
}

/** The part of a draft that its rows are made of. */
export interface Priced {
  options: TypeOption[];
  choice: CatalogueChoice;
  typed: PriceRow[];
}

/** New products are priced in dollars. */
const CURRENCY = 'USD';

/** A row for each variant that the product will have: of what was chosen in a catalogue, or of the typed options. */
export function priceRows({ options, choice, typed }: Priced, isCatalog: boolean): PriceRow[] {
  const combinations = isCatalog
    ? choice.variants.map((variant) => readOptions(variant.options))
    : combinationsOf(options);
  const kept = keptFor(combinations, typed);
  return combinations.map((combination) => ({
    price: '',
    cost: '',
    ...kept.get(combination),
    options: combination,
  }));
}

/** The draft after an edit of its rows; what was typed for combinations that are gone waits for their return. */
export function editRows<Draft extends Priced>(
  draft: Draft,
  isCatalog: boolean,
  edit: (row: PriceRow) => PriceRow,
): Draft {
  const rows = priceRows(draft, isCatalog);
  const combinations = rows.map(({ options }) => options);
  const shown = new Set(keptFor(combinations, draft.typed).values());
  const waiting = draft.typed.filter((row) => !shown.has(row));
  return { ...draft, typed: [...rows.map(edit).filter(({ price, cost }) => price || cost), ...waiting] };
}

/** The draft with other options: what was typed stays with its variant, also under another name. */
export const withOptions = <Draft extends Priced>(draft: Draft, options: TypeOption[]): Draft =>
  editRows({ ...draft, options }, false, (row) => row);

const readable = (text: string): boolean => !text.trim() || parseMoneyMinor(text, CURRENCY) !== null;

/** What is wrong with a typed price or cost; null when both can be read, or are empty. */
export function priceProblem({ price, cost }: Pick<PriceRow, 'price' | 'cost'>): string | null {
  if (!readable(price)) return 'Type a price like 24.99.';
  return readable(cost) ? null : 'Type a cost like 4.50.';
}

/** How many of the rows have a price yet. */
export function rowPricesText(rows: readonly PriceRow[]): string {
  if (rows.length === 0) return 'Set later';
  const set = rows.filter(({ price }) => (parseMoneyMinor(price, CURRENCY) ?? 0) > 0).length;
  if (set === 0) return 'Needs approval';
  return set === rows.length ? 'Set' : `${set} of ${rows.length} set`;
}

/** The same for the same options, in whatever order they come. */
const signatureOf = (options: unknown): string =>
  JSON.stringify(Object.entries(readOptions(options)).toSorted(([one], [other]) => (one < other ? -1 : 1)));

/** The typed amounts for the variants that were made of the rows, in the currency's smallest unit. */
export function amountsFor(
  variants: readonly ProductVariant[],
  rows: readonly PriceRow[],
): { prices: Record<string, number>; costs: Record<string, number> } {
  const left = [...rows];
  const amounts = { prices: {} as Record<string, number>, costs: {} as Record<string, number> };
  for (const { id, options } of variants) {
    const at = left.findIndex((row) => signatureOf(row.options) === signatureOf(options));
    const [row] = at < 0 ? [] : left.splice(at, 1);
    const [price, cost] = [row?.price, row?.cost].map((text) => parseMoneyMinor(text, CURRENCY));
    if (price !== null && price !== undefined) amounts.prices[id] = price;
    if (cost !== null && cost !== undefined) amounts.costs[id] = cost;
  }
  return amounts;
}
