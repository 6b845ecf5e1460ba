import { rangeText } from '@vantelle/design-format/money/money-text';
import { activeFulfillment } from './product-checks.ts';
import type { ProductRecord } from './product-record.ts';
import {
  categoryName,
  FULFILLMENT_NAME,
  fulfillmentStateText,
  listingManagedBy,
  listingStateText,
  PERSONALIZATION_LABEL,
} from './product-words.ts';

/** A product in words, as lists and its own page show it. */
export interface ProductSummary {
  kind: string;
  category: string;
  fulfillment: string;
  fulfillmentState: string;
  marketplace: string;
  listingState: string;
  listingManagedBy: string;
  artwork: string;
  /** Whether there is artwork and the library has all of it. */
  artworkOk: boolean;
  variants: string;
  pricing: string;
  personalization: string;
}

/** The product in words; `nameOf` gives a design's name, or null when it is no longer in the library. */
export function summariseProduct(
  product: ProductRecord,
  nameOf: (designId: string) => string | null,
): ProductSummary {
  const active = activeFulfillment(product);
  const designs = product.artwork.map(({ designId }) => nameOf(designId));
  const names = new Set(designs.map((name) => name ?? 'Design no longer in the library'));
  return {
    kind: 'Physical',
    category: categoryName(product),
    fulfillment: active ? FULFILLMENT_NAME[active.providerType] : 'Not chosen yet',
    fulfillmentState: fulfillmentStateText(product, active),
    marketplace: 'Etsy',
    listingState: listingStateText(product),
    listingManagedBy: listingManagedBy(product),
    artwork: [...names].join(', ') || 'No design chosen',
    artworkOk: designs.length > 0 && !designs.includes(null),
    variants: variantsText(product),
    pricing: pricingText(product),
    personalization: PERSONALIZATION_LABEL[product.personalization.mode],
  };
}

/** What the product sells for: one price, or the lowest and the highest; empty while none is set. */
export function priceRange({ variants, currency }: ProductRecord): string {
  const prices = variants.filter(({ enabled }) => enabled).map(({ priceMinor }) => priceMinor);
  return rangeText(prices, currency);
}

function variantsText({ variants }: ProductRecord): string {
  if (variants.length === 0) return 'None yet';
  const onSale = variants.filter(({ enabled }) => enabled).length;
  return `${onSale} option${onSale === 1 ? '' : 's'} on sale`;
}

function pricingText({ variants }: ProductRecord): string {
  const onSale = variants.filter(({ enabled }) => enabled);
  const priced = onSale.filter(({ priceMinor }) => priceMinor > 0).length;
  if (priced === 0) return 'Needs approval';
  return priced === onSale.length ? 'Set' : 'Some options need a price';
}
