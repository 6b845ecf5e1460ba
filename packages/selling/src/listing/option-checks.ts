import { currencyDecimals } from '@vantelle/design-format/money/money';
import type { ListingDraft } from './draft.ts';
import { OPTIONS } from './limits.ts';
import { normaliseOptions, type ItemOption, type OptionRow } from './options.ts';
import { isPayable } from './prices.ts';
import type { WordProblem } from './words-checks.ts';

/** Money of which a shirt costs more than 50,000: there Etsy decides. */
const SMALL_MONEY = ['VND', 'IDR', 'KRW', 'JPY', 'HUF'];

/** What is said of a text that stands for a price. */
export const unreadText = (unread: string): string => `"${unread}" isn't certain yet: say which price it is.`;

/** How exact amounts can be. */
export const centsText = (currency = ''): string =>
  currencyDecimals(currency) ? 'with at most two decimals' : 'without decimals';

const isBadWord = (word: string): boolean => word.length > OPTIONS.maxLength || OPTIONS.forbidden(word);

function* nameProblems(
  { name }: ItemOption,
  earlier: readonly ItemOption[],
  place: number,
): Generator<WordProblem> {
  if (!name)
    yield { code: 'OPTION_NAME_MISSING', message: `Option ${place} needs a name, such as Size or Color.` };
  else if (isBadWord(name)) {
    const message = `"${name}": a name is at most ${OPTIONS.maxLength} characters, without brackets.`;
    yield { code: 'OPTION_NAME_INVALID', message };
  }
  if (name && earlier.some((other) => other.name.toLowerCase() === name.toLowerCase()))
    yield { code: 'OPTION_NAME_REPEATED', message: 'Two options cannot have the same name.' };
}

function* valueProblems({ name, values }: ItemOption, place: number): Generator<WordProblem> {
  const which = name ? `"${name}"` : `Option ${place}`;
  if (!values.length) yield { code: 'OPTION_NO_VALUES', message: `${which} has no values yet.` };
  if (values.length > OPTIONS.maxValues)
    yield { code: 'OPTION_TOO_MANY_VALUES', message: `${which}: Etsy allows ${OPTIONS.maxValues} values.` };
  const bad = values.find(isBadWord);
  if (bad) {
    const message = `"${bad}": a value is at most ${OPTIONS.maxLength} characters, without brackets.`;
    yield { code: 'OPTION_VALUE_INVALID', message };
  }
}

function* rowProblems(
  { values, price, unread, quantity, sku }: OptionRow,
  currency?: string,
): Generator<WordProblem> {
  const label = values.join(' / ');
  const most = SMALL_MONEY.includes(currency ?? '') ? Infinity : OPTIONS.maxPrice;
  if (unread) yield { code: 'OPTION_PRICE_UNREAD', message: `${label}: ${unreadText(unread)}` };
  if (price !== null && (price < OPTIONS.minPrice || price > most || !isPayable(price, currency))) {
    const message = `${label}: a price is 0.20 to 50,000, ${centsText(currency)}.`;
    yield { code: 'OPTION_PRICE_INVALID', message };
  }
  if (quantity !== null && (quantity < 0 || quantity > OPTIONS.maxQuantity)) {
    const message = `${label}: a quantity is a whole number from 0 to ${OPTIONS.maxQuantity}.`;
    yield { code: 'OPTION_QUANTITY_INVALID', message };
  }
  if (sku && !OPTIONS.sku(sku)) {
    const message = `${label}: a SKU is up to 32 letters, numbers, spaces, dots, dashes or underscores.`;
    yield { code: 'OPTION_SKU_INVALID', message };
  }
}

/** What Etsy would refuse of a draft's item options. */
export function* optionProblems(draft: ListingDraft, currency?: string): Generator<WordProblem> {
  const { options, rows, total } = normaliseOptions(draft.options, draft.optionRows);
  for (const [index, option] of options.entries()) {
    yield* nameProblems(option, options.slice(0, index), index + 1);
    yield* valueProblems(option, index + 1);
  }
  if (total > OPTIONS.maxCombinations) {
    const message = `${total} combinations. Vantelle sends up to ${OPTIONS.maxCombinations}: remove some values.`;
    yield { code: 'OPTION_TOO_MANY_COMBINATIONS', message };
  }
  for (const row of rows) yield* rowProblems(row, currency);
  const isOnSale = ({ enabled, quantity }: OptionRow): boolean => enabled && (quantity ?? draft.quantity) > 0;
  if (rows.length && !rows.some(isOnSale)) {
    const message = 'At least one combination must be on sale, with stock.';
    yield { code: 'OPTION_NONE_ON_SALE', message };
  }
}
