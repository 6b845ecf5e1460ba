import { currencyDecimals, moneyMajor } from '@vantelle/design-format/money/money';
import { moneyText, priceText, rangeText } from '@vantelle/design-format/money/money-text';
import { parseMoneyMinor, readMoney } from '@vantelle/design-format/money/read-money';
import type { ListingDraft } from './draft.ts';
import type { OptionRow } from './options.ts';

/** A price as a listing keeps it: an amount, or what was typed for one and isn't certain. */
export interface KeptPrice {
  price: number | null;
  unread?: string;
}

const minorOf = (price: number, currency: string): number =>
  Math.round(price * 10 ** currencyDecimals(currency));

/** Whether the money has coins for a price: yen have none for half of one. */
export const isPayable = (price: number, currency = ''): boolean =>
  moneyMajor(minorOf(price, currency), currency) === price;

/** An amount as the shop writes it: "€1,250.00". */
export const shownPrice = (price: number, currency: string): string =>
  isPayable(price, currency) ? moneyText(minorOf(price, currency), currency) : String(price);

/** What stands in the field of a price. */
export const priceEntry = ({ price, unread }: KeptPrice, currency: string): string =>
  unread || (price === null ? '' : shownPrice(price, currency));

/** The same to be copied into a field of Etsy's website: "1250.00 EUR". */
export const writtenPrice = ({ price, unread }: KeptPrice, currency: string): string => {
  if (unread) return `"${unread}" (say in Vantelle which price that is)`;
  return price === null ? '' : [priceText(price, currency), currency].filter(Boolean).join(' ');
};

/** What a typed text makes of a price; the text stays while it isn't certain. */
export function typedPrice(typed: string, currency: string): Required<KeptPrice> {
  const minor = parseMoneyMinor(typed, currency);
  if (minor !== null) return { price: moneyMajor(minor, currency), unread: '' };
  return { price: null, unread: typed.trim() };
}

type Priced = Pick<ListingDraft, 'price' | 'unreadPrice' | 'optionRows' | 'currency'>;

/**
 * A draft's prices for a shop that sells in this currency. Those of another currency are never taken over as numbers: each
 * stands in its field with its own sign, until the seller says what it is now.
 */
export function pricesIn(draft: Priced, currency: string): Priced {
  const { currency: before, price, unreadPrice, optionRows } = draft;
  const turned = (kept: KeptPrice): Required<KeptPrice> => typedPrice(priceEntry(kept, before), currency);
  const own = turned({ price, unread: unreadPrice });
  return {
    currency,
    price: own.price,
    unreadPrice: own.unread,
    optionRows: optionRows.map((row) => withPrice(row, turned(row))),
  };
}

/** The row with another price. */
export const withPrice = (
  { unread: _before, ...row }: OptionRow,
  { price, unread }: KeptPrice,
): OptionRow => ({
  ...row,
  price,
  ...(unread && { unread }),
});

/** The place of an amount among those that a text may mean; -1 where it is none of them. */
const placeAmong = (minor: number, typed: string, currency: string): number =>
  readMoney(typed, currency).mayBe.indexOf(minor);

/**
 * The rows after a price was typed for one. Where that answers which of several amounts its text means, the others' texts
 * are read in the same way.
 */
export function answeredRows(
  rows: readonly OptionRow[],
  at: number,
  typed: string,
  currency: string,
): OptionRow[] {
  const { unread = '' } = rows[at]!;
  const price = typedPrice(typed, currency);
  const place = placeAmong(parseMoneyMinor(typed, currency) ?? -1, unread, currency);
  const { length: count } = readMoney(unread, currency).mayBe;
  return rows.map((row, index) => {
    if (index === at) return withPrice(row, price);
    const { mayBe } = readMoney(row.unread, currency);
    if (place < 0 || mayBe.length !== count) return row;
    return withPrice(row, { price: moneyMajor(mayBe[place]!, currency) });
  });
}

/** What buyers pay: the one price, or the lowest and the highest of what is on sale. */
export function pricesText({ price, optionRows, currency }: Priced): string {
  const offered = optionRows.filter(({ enabled }) => enabled).map((row) => row.price ?? price);
  const prices = optionRows.length ? offered : [price];
  return rangeText(
    prices.map((one) => minorOf(one ?? 0, currency)),
    currency,
  );
}
