// Stored amounts are in minor units, so these decimals may never change with the system's own currency data.
const WITHOUT_DECIMALS = 'BIF CLP DJF GNF ISK JPY KMF KRW PYG RWF UGX UYI VND VUV XAF XOF XPF'.split(' ');
const WITH_THREE_DECIMALS = 'BHD IQD JOD KWD LYD OMR TND'.split(' ');

/** How many decimals amounts of a currency have, given its three-letter code. */
export function currencyDecimals(currency: string): number {
  const code = currency.toUpperCase();
  if (WITHOUT_DECIMALS.includes(code)) return 0;
  return WITH_THREE_DECIMALS.includes(code) ? 3 : 2;
}

/** An amount of minor units in the currency's major unit. */
export function moneyMajor(minor: number, currency: string): number {
  return minor / 10 ** currencyDecimals(currency);
}
