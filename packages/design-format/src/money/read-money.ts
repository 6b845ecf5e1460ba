import { currencyDecimals } from './money.ts';
import { amountsIn } from './written-numbers.ts';

/** What somebody has written for an amount of money. */
export interface ReadMoney {
  /** The amount in the currency's minor units; null while it isn't certain. */
  minor: number | null;
  /** What it may be instead, to be asked about: the smallest first. */
  mayBe: readonly number[];
  /** The sign or name of another currency that stands with it. */
  foreign: string;
}

/** What may stand beside an amount: a sign such as "US$" or "€", or what people write for one. */
const SIGN = /^(?:[a-z]{0,3}\p{Sc}|kr|zł|kč|ft|fr|sfr|lei|rs|rp|rm|tl|руб|円|元)\.?$/iu;
const CODES = new Set(Intl.supportedValuesOf('currency'));
const isMoney = (word: string): boolean => SIGN.test(word) || CODES.has(word.toUpperCase());

/** What people write for a currency beside its sign and its code. */
const ALSO: Readonly<Record<string, readonly string[]>> = {
  CHF: ['fr', 'sfr'],
  CNY: ['元'],
  IDR: ['rp'],
  INR: ['rs'],
  JPY: ['円'],
  MYR: ['rm'],
  RON: ['lei'],
  RUB: ['руб'],
  TRY: ['tl'],
};

function signOf(currency: string, currencyDisplay: 'symbol' | 'narrowSymbol'): string {
  const parts = new Intl.NumberFormat('en-US', { style: 'currency', currency, currencyDisplay });
  return parts.formatToParts(0).find(({ type }) => type === 'currency')?.value ?? '';
}

/** Whether a word beside an amount stands for this currency; dollars are also told apart by their country, as "C$" or "CA$". */
function isOwn(word: string, currency: string): boolean {
  const said = word.toLowerCase().replace(/\.$/, '');
  if (!/^[A-Z]{3}$/.test(currency)) return true;
  const narrow = signOf(currency, 'narrowSymbol');
  const dollars = narrow === '$' ? [`${currency[0]}$`, `${currency.slice(0, 2)}$`] : [];
  const own = [currency, narrow, signOf(currency, 'symbol'), ...dollars, ...(ALSO[currency] ?? [])];
  return own.some((sign) => sign.toLowerCase() === said);
}

/** The amount between what is written round it: ",–" or ".-" stands for no cents. */
const WRITTEN =
  /^\+?((?:\p{L}+\.)?[^\d.,'’+\p{Pd}−]*)([\d.,](?:[\d.,\s'’]*\d)?[.,]?)(?:[.,:]?\p{Pd})?([^\d.,\p{Pd}]*)$/u;

/** What stands before and behind a written amount. */
const beside = ([, before = '', , after = '']: readonly string[]): string[] =>
  [before, after].map((word) => word.trim()).filter(Boolean);

const writtenIn = (text: string | null | undefined): RegExpExecArray | null =>
  WRITTEN.exec((text ?? '').normalize('NFKC').trim());

/** Several currencies share a sign: it stands for the first of these. */
const KNOWN_BY_SIGN = ['USD', 'GBP', 'JPY', 'SEK', 'AUD'];

/** The currency that somebody names with an amount, as EUR in "25 €"; empty where there is none. */
export function namedCurrency(written: string | null | undefined): string {
  const [word] = beside(writtenIn(written) ?? []);
  if (!word || !isMoney(word)) return '';
  return [...KNOWN_BY_SIGN, ...CODES].find((currency) => isOwn(word, currency)) ?? '';
}

const NOTHING: ReadMoney = { minor: null, mayBe: [], foreign: '' };

/**
 * Reads an amount as people write it anywhere: "1,250.00", "1.250,00 €", "CHF 1’250.–". Where it could be read in two ways,
 * such as "1.250", or names another currency, it is left to be asked about. An empty `currency` isn't known.
 */
export function readMoney(written: string | null | undefined, currency: string): ReadMoney {
  const found = writtenIn(written);
  if (!found) return NOTHING;
  const [, , number = ''] = found;
  const words = beside(found);
  if (!words.every(isMoney)) return NOTHING;
  const amounts = amountsIn(number, currencyDecimals(currency));
  const mayBe = [...new Set(amounts.map(({ minor }) => minor))].toSorted((one, other) => one - other);
  const foreign = words.find((word) => !isOwn(word, currency)) ?? '';
  const isCertain = mayBe.length === 1 && amounts[0]!.isWhole && !foreign;
  return isCertain ? { minor: mayBe[0]!, mayBe: [], foreign } : { minor: null, mayBe, foreign };
}

/** A typed amount in the currency's minor units (24.99 and 24,99 give 2499), or null when it isn't certain. */
export const parseMoneyMinor = (typed: string | null | undefined, currency: string): number | null =>
  readMoney(typed, currency).minor;
