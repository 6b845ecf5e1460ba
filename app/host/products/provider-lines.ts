import {
  activeFulfillment,
  type FulfillmentMapping,
  type ProductRecord,
} from '@vantelle/selling/products/index';

/** One variant as its provider sells it. */
export interface ProviderLine {
  /** The provider's own variant. */
  id: number;
  price: number;
  enabled: boolean;
}

/** What a provider is to sell of a product: each variant that is matched to one of its own, at the product's price. */
export function linesFor(
  { variants }: ProductRecord,
  { variantMappings }: Pick<FulfillmentMapping, 'variantMappings'>,
): ProviderLine[] {
  const ids = new Map(variantMappings.map((match) => [match.variantId, Number(match.providerVariantId)]));
  return variants
    .map(({ id, priceMinor, enabled }) => ({ id: ids.get(id) ?? 0, price: priceMinor, enabled }))
    .filter(({ id }) => id > 0);
}

/** Whether a provider sells exactly what the product says now. */
export function isInStep(product: ProductRecord, made: readonly ProviderLine[]): boolean {
  const active = activeFulfillment(product);
  const wanted = active ? linesFor(product, active) : [];
  const sold = new Map(made.map((line) => [line.id, line]));
  return (
    wanted.length === made.length &&
    wanted.every(({ id, price, enabled }) => {
      const line = sold.get(id);
      return line?.price === price && line.enabled === enabled;
    })
  );
}
