import { isRecord } from '@vantelle/design-format/records';
import { VARIANT_ID } from './ids.ts';
import type { VariantMapping } from './fulfillment-mapping.ts';
import { activeFulfillment } from './product-checks.ts';
import type { ProductRecord } from './product-record.ts';

/** Prices or costs in the currency's smallest unit, by variant. */
export type AmountsByVariant = ReadonlyMap<string, number>;

/** Whether a value is an amount as it is stored: whole, and zero or more. */
export const isAmount = (value: unknown): value is number =>
  Number.isSafeInteger(value) && (value as number) >= 0;

/** The amounts of a record; null when any is no whole number of zero or more, since money is never guessed. */
export function readAmounts(value: unknown): AmountsByVariant | null {
  const entries = isRecord(value) ? Object.entries(value) : [];
  const areAmounts = entries.every(([id, amount]) => VARIANT_ID.test(id) && isAmount(amount));
  return areAmounts ? new Map(entries as [string, number][]) : null;
}

/** The product with these retail prices; variants that none is given for keep theirs. */
export function withPrices(product: ProductRecord, prices: AmountsByVariant): ProductRecord {
  const variants = product.variants.map((variant) => ({
    ...variant,
    priceMinor: prices.get(variant.id) ?? variant.priceMinor,
  }));
  return { ...product, variants };
}

/** The product with what the seller pays to make each variant; fails for one that isn't made by hand. */
export function withManualCosts(product: ProductRecord, costs: AmountsByVariant): ProductRecord {
  const active = activeFulfillment(product);
  if (active?.providerType !== 'manual') throw new Error('this product is not fulfilled by hand');
  const earlier = new Map(active.variantMappings.map((entry) => [entry.variantId, entry.costMinor]));
  const variantMappings = product.variants.map(({ id }): VariantMapping => {
    const costMinor = costs.get(id) ?? earlier.get(id);
    return { variantId: id, ...(costMinor !== undefined && { costMinor }) };
  });
  return {
    ...product,
    fulfillment: product.fulfillment.map((mapping) =>
      mapping === active ? { ...active, variantMappings } : mapping,
    ),
  };
}
