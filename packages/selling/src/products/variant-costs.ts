import { moneyText } from '@vantelle/design-format/money/money-text';
import type { AmountsByVariant } from './amounts-by-variant.ts';
import { activeFulfillment } from './product-checks.ts';
import type { ProductRecord } from './product-record.ts';
import { FULFILLMENT_NAME } from './product-words.ts';

/** What each variant costs, where that is known: as its maker says, else as the seller typed it. */
export function knownCosts(
  product: ProductRecord,
  lines: readonly { variantId: string; costMinor?: number }[] = [],
): AmountsByVariant {
  const typed = activeFulfillment(product)?.variantMappings ?? [];
  const known = [...typed, ...lines].filter(({ costMinor }) => costMinor !== undefined);
  return new Map(known.map(({ variantId, costMinor }) => [variantId, costMinor!]));
}

/** How far the costs of what is on sale are known, in a few words. */
export function costsText(product: ProductRecord, costs: AmountsByVariant): string {
  const maker = activeFulfillment(product)?.providerType;
  if (!maker) return 'Known once you choose who makes it';
  const onSale = product.variants.filter(({ enabled }) => enabled);
  const known = onSale.filter(({ id }) => costs.has(id)).length;
  if (onSale.length > 0 && known === onSale.length) return 'Entered for every variant';
  if (maker === 'printify' || maker === 'mock')
    return `Known after it is created in ${FULFILLMENT_NAME[maker]}`;
  return known > 0 ? `${known} of ${onSale.length} entered` : 'Not entered yet';
}

/** What a sale leaves before fees, shipping and tax; a dash while the price or the cost is open. */
export function marginText(
  price: number | null | undefined,
  cost: number | null | undefined,
  currency: string,
): { text: string; isLoss: boolean } {
  if (!price || cost === null || cost === undefined) return { text: '—', isLoss: false };
  return { text: moneyText(price - cost, currency), isLoss: price < cost };
}
