import { activeFulfillment, type ProductRecord } from '@vantelle/selling/products/index';
import type { CostLine } from '@vantelle/host-bridge';
import type { FulfillmentProvider } from './provider.ts';

/** What each variant costs and earns; null until somebody makes the product. A catalogue has no costs, a made product has. */
export async function costLines(
  provider: FulfillmentProvider,
  product: ProductRecord,
): Promise<CostLine[] | null> {
  const active = activeFulfillment(product);
  if (!active) return null;
  const { providerType, providerProductId, providerAccountId = '', variantMappings } = active;
  const lines = (costOf: (variantId: string) => number | undefined): CostLine[] =>
    product.variants.map(({ id, priceMinor, enabled }) => {
      const costMinor = costOf(id);
      return {
        variantId: id,
        priceMinor,
        enabled,
        source: providerType,
        ...(costMinor !== undefined && { costMinor, grossMarginMinor: priceMinor - costMinor }),
      };
    });
  const matches = new Map(variantMappings.map((match) => [match.variantId, match]));
  if (providerType === 'manual') return lines((id) => matches.get(id)?.costMinor);
  if (!providerProductId) return null;
  const { variants } = await provider.getProduct(providerAccountId, providerProductId);
  const costs = new Map(variants.map(({ id, cost }) => [String(id), cost]));
  return lines((id) => costs.get(matches.get(id)?.providerVariantId ?? ''));
}
