import { currencyDecimals, moneyMajor } from './money.ts';
import { parseMoneyMinor } from './read-money.ts';
import type { Variable } from '../types.ts';

/** What a typed add-on price makes of a variable's; `value` is absent when the variable is to have none. */
export type AddOnPrice = { value?: number | null; error?: undefined } | { error: string };

/** Reads the add-on price typed for a variable, or says in a sentence why it can't have it. */
export function addOnPriceFromInput(
  variable: Variable,
  typed: string | null | undefined,
  currency: string,
): AddOnPrice {
  const minor = parseMoneyMinor((typed ?? '').trim() || '0', currency);
  if (minor === null) {
    const decimals = currencyDecimals(currency);
    return {
      error:
        decimals > 0
          ? `Type an amount like 2.50 — zero or more, with at most ${decimals} decimals.`
          : 'Type a whole amount, zero or more.',
    };
  }
  if (minor === 0) return variable.add_on_price === undefined ? {} : { value: null };
  if (variable.type !== 'text' || variable.required) {
    return { error: 'Etsy allows an add-on price only on an optional text question.' };
  }
  return { value: moneyMajor(minor, currency) };
}
