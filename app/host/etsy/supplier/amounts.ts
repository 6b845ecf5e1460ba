import { moneyMajor } from '@vantelle/design-format/money/money';
import { readMoney } from '@vantelle/design-format/money/read-money';
import { digitsIn } from '@vantelle/design-format/money/written-numbers';
import type { KeptPrice } from '@vantelle/selling/listing/prices';

/** The price in a cell of a table; a text that can be read in two ways stays, for its field to ask. Null for anything else. */
export function priceOf(cell: string, currency: string): KeptPrice | null {
  const { minor, mayBe } = readMoney(cell, currency);
  if (minor !== null) return { price: moneyMajor(minor, currency) };
  return mayBe.length ? { price: null, unread: cell } : null;
}

/** A whole number of pieces; null for anything else, and where it isn't certain. */
export function quantityOf(cell: string): number | null {
  const [only, more] = digitsIn(cell.trim()).filter(([, fraction]) => /^0*$/.test(fraction));
  return only && !more ? Number(only[0]) : null;
}
