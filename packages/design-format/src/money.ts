/** A typed amount in the currency's minor units (24.99 gives 2499), or null when it is not an amount. */
export function parseMoneyMinor(_typed: string | null | undefined, _currency: string): number | null {
  throw new Error('not written yet');
}

/** An amount of minor units in the currency's major unit. */
export function moneyMajor(_minor: number, _currency: string): number {
  throw new Error('not written yet');
}

/** How many decimals amounts of a currency have. */
export function currencyDecimals(_currency: string): number {
  throw new Error('not written yet');
}
