// Stored amounts are in minor units, so these decimals may never change with the system's own currency data.
const WITHOUT_DECIMALS = 'BIF CLP DJF GNF ISK JPY KMF KRW PYG RWF UGX UYI VND VUV XAF XOF XPF'.split(' ');
const WITH_THREE_DECIMALS = 'BHD IQD JOD KWD LYD OMR TND'.split(' ');

/** How many decimals amounts of a currency have, given its three-letter code. */
export function currencyDecimals(currency: string): number {
  const code = currency.toUpperCase();
  if (WITHOUT_DECIMALS.includes(code)) return 0;
  return WITH_THREE_DECIMALS.includes(code) ? 3 : 2;
}

/** What may stand before an amount, such as "US$": nothing that could be a part of the number or its sign. */
const MARK = /^(?:\+|[^\p{N}\p{Pd}\p{Sm}.,'’])+/u;

/** What may stand behind one, as in "8,50 €". */
const MARK_BEHIND = /\s*(?:\p{Sc}|[A-Z]{3}|kr|zł|Kč|Ft)$/u;

/** A typed amount in the currency's minor units (24.99 and 24,99 give 2499), or null when it isn't clearly an amount. */
export function parseMoneyMinor(typed: string | null | undefined, currency: string): number | null {
  const decimals = currencyDecimals(currency);
  const amount = (typed ?? '').trim().replace(MARK_BEHIND, '').replace(MARK, '');
  // Three digits behind a comma may as well be thousands.
  const form = decimals > 0 ? `^(\\d{1,6})(?:\\.(\\d{0,${decimals}})|,(\\d{1,2}))?$` : '^(\\d{1,8})$';
  const match = new RegExp(form).exec(amount);
  if (!match) return null;
  const [, whole = '', afterPoint = '', afterComma = ''] = match;
  const fraction = afterPoint || afterComma;
  return Number(whole + fraction.padEnd(decimals, '0'));
}

/** An amount of minor units in the currency's major unit. */
export function moneyMajor(minor: number, currency: string): number {
  return minor / 10 ** currencyDecimals(currency);
}
