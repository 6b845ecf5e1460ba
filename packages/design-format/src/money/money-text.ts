import { currencyDecimals, moneyMajor } from './money.ts';

/** An amount as a field shows it, which `parseMoneyMinor` reads back: "1299.00". */
export function amountText(minor: number, currency: string): string {
  return moneyMajor(minor, currency).toFixed(currencyDecimals(currency));
}

/** An amount for reading: "$1,299.00"; a plain number where the currency isn't known. */
export function moneyText(minor: number, currency: string): string {
  return formatOf(currency).format(moneyMajor(minor, currency)).replaceAll(/\s/g, ' ');
}

/** A price as people type it: "6.50". One with more decimals than its money has stays as it is. */
export function priceText(price: number, currency = ''): string {
  const text = price.toFixed(currencyDecimals(currency));
  return Number(text) === price ? text : String(price);
}

/** What stands before a field for amounts, such as "$". */
export function currencyMark(currency: string): string {
  const mark = formatOf(currency)
    .formatToParts(0)
    .find(({ type }) => type === 'currency');
  return mark?.value ?? '';
}

function formatOf(currency: string): Intl.NumberFormat {
  // The system's own decimals differ from those in which amounts are stored.
  const decimals = currencyDecimals(currency);
  const isKnown = /^[A-Z]{3}$/.test(currency);
  return new Intl.NumberFormat('en-US', {
    ...(isKnown && { style: 'currency', currency }),
    minimumFractionDigits: decimals,
    maximumFractionDigits: decimals,
  });
}

/** The lowest and the highest of some prices, or the one that all have; empty while none is set. */
export function rangeText(prices: readonly number[], currency: string): string {
  const set = prices.filter((price) => price > 0);
  if (set.length === 0) return '';
  const ends = [Math.min(...set), Math.max(...set)].map((price) => moneyText(price, currency));
  return [...new Set(ends)].join(' – ');
}
