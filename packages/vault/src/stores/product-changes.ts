import {
  activeFulfillment,
  fulfillmentReadiness,
  type FulfillmentMapping,
  type FulfillmentStatus,
  type MarketplaceLink,
  type PendingOperation,
  type ProductRecord,
  type ProductStatus,
} from '@vantelle/selling/products/index';

/** What a provider said about a product, or work that is under way there. */
export interface FulfillmentPatch {
  providerAccountId?: string | number;
  providerProductId?: string | number;
  status?: FulfillmentStatus;
  /** Null removes it; absent leaves it. */
  pending?: PendingOperation | null;
  product?: { status?: ProductStatus; marketplace?: Partial<MarketplaceLink> | null };
}

/** The stored product with what a window may change: never what a provider or the product runner recorded. */
export function withEdits(stored: ProductRecord, edited: ProductRecord, now: string): ProductRecord {
  const { productType: _replaced, ...editable } = edited;
  return {
    ...editable,
    status: stored.status,
    marketplace: stored.marketplace,
    fulfillment: stored.fulfillment.map((mapping) => withEditedMatches(mapping, edited, now)),
    createdAt: stored.createdAt,
    modifiedAt: now,
    ...(stored.productType && { productType: stored.productType }),
  };
}

function withEditedMatches(
  stored: FulfillmentMapping,
  edited: ProductRecord,
  now: string,
): FulfillmentMapping {
  const sent = stored.active && edited.fulfillment.find((mapping) => mapping.id === stored.id);
  if (!sent) return stored;
  const variantIds = new Set(edited.variants.map((variant) => variant.id));
  const { metadata: _before, ...kept } = stored;
  return {
    ...kept,
    variantMappings: sent.variantMappings.filter((entry) => variantIds.has(entry.variantId)),
    ...(sent.metadata && { metadata: sent.metadata }),
    modifiedAt: now,
  };
}

/** The product with its active mapping's status worked out anew; `earlier` is the record before the change. */
export function withReadiness(product: ProductRecord, earlier?: ProductRecord): ProductRecord {
  const active = activeFulfillment(product);
  if (!active) return product;
  const status = active.providerProductId
    ? statusAfterChange(product, active, earlier)
    : fulfillmentReadiness(product, active);
  return {
    ...product,
    fulfillment: product.fulfillment.map((mapping) =>
      mapping === active ? { ...mapping, status } : mapping,
    ),
  };
}

/** A product that was made at a provider no longer matches it once its variants or their matches change. */
function statusAfterChange(
  product: ProductRecord,
  mapping: FulfillmentMapping,
  earlier?: ProductRecord,
): FulfillmentStatus {
  const before = earlier?.fulfillment.find((entry) => entry.id === mapping.id);
  if (!earlier || !before || mapping.status === 'error') return mapping.status;
  const made = JSON.stringify([before.variantMappings, before.metadata, earlier.variants]);
  const now = JSON.stringify([mapping.variantMappings, mapping.metadata, product.variants]);
  return made === now ? mapping.status : 'out_of_sync';
}

/** The product with a provider's answer on one of its mappings; still to be cleaned. */
export function withProviderAnswer(
  product: ProductRecord,
  mappingId: string,
  patch: FulfillmentPatch,
  now: string,
): object {
  const answer = {
    ...('providerAccountId' in patch && { providerAccountId: patch.providerAccountId }),
    ...('providerProductId' in patch && { providerProductId: patch.providerProductId }),
    ...(patch.status && { status: patch.status }),
    ...('pending' in patch && { pending: patch.pending }),
    modifiedAt: now,
  };
  return {
    ...product,
    ...(patch.product?.status && { status: patch.product.status }),
    ...(patch.product && 'marketplace' in patch.product && { marketplace: patch.product.marketplace }),
    fulfillment: product.fulfillment.map((mapping) =>
      mapping.id === mappingId ? { ...mapping, ...answer } : mapping,
    ),
    modifiedAt: now,
  };
}
