import type { FulfillmentProvider } from './choices.ts';
import { MAX_VARIANTS, newFulfillmentMapping, type FulfillmentMapping } from './fulfillment-mapping.ts';
import { newMappingId, newVariantId } from './ids.ts';
import { activeFulfillment, fulfillmentReadiness } from './product-checks.ts';
import {
  MAX_MAPPINGS,
  normaliseProduct,
  readOptions,
  type ProductRecord,
  type ProductVariant,
} from './product-record.ts';
import { timeNow } from '@vantelle/design-format/record-fields';
import { providerReference } from './amounts.ts';
import { frontSide } from './sides.ts';
import type { TypeSnapshot } from './type-snapshot.ts';

export interface NewProduct {
  id: string;
  name: string;
  category: string;
  /** The design printed on the front, or on the first side of a type that has none of that name. */
  designId: string;
  productType?: TypeSnapshot;
  familyId?: string;
  role?: string;
  now?: string;
}

/** A new draft that prints one design; it has no options and no maker yet. */
export function createProduct({ designId, now = timeNow(), ...details }: NewProduct): ProductRecord {
  const product = normaliseProduct(
    {
      ...details,
      status: 'draft',
      artwork: [{ position: frontSide(details.productType?.slots ?? []), designId }],
      listing: { title: details.name },
      createdAt: now,
      modifiedAt: now,
    },
    now,
  );
  if (!product) throw new Error('could not make a product from those details');
  return product;
}

/** The product with a new, empty mapping for another maker; the earlier ones stay, set aside, as its history. */
export function switchFulfillment(
  product: ProductRecord,
  providerType: FulfillmentProvider,
  id = newMappingId(),
  now = timeNow(),
): ProductRecord {
  const earlier = product.fulfillment.map((mapping) => ({ ...mapping, active: false }));
  return {
    ...product,
    // A record holds a limited number of mappings: the oldest gives way, never the new one.
    fulfillment: [...earlier.slice(1 - MAX_MAPPINGS), newFulfillmentMapping(providerType, id, now)],
    modifiedAt: now,
  };
}

/** A draft copy under a new id, still to be made at its provider and listed on its own. */
export function duplicateProduct(product: ProductRecord, id: string, now = timeNow()): ProductRecord {
  const active = activeFulfillment(product);
  const mapping = active && {
    ...newFulfillmentMapping(active.providerType, newMappingId(), now),
    variantMappings: active.variantMappings,
    metadata: active.metadata,
  };
  const copy = normaliseProduct(
    {
      ...product,
      id,
      name: `${product.name} copy`,
      status: 'draft',
      marketplace: null,
      fulfillment: mapping ? [mapping] : [],
      createdAt: now,
      modifiedAt: now,
    },
    now,
  );
  if (!copy) throw new Error('could not copy that product');
  return {
    ...copy,
    fulfillment: copy.fulfillment.map((entry) => ({ ...entry, status: fulfillmentReadiness(copy, entry) })),
  };
}

/** What the seller chose in a provider's catalogue. */
export interface ProviderChoice {
  metadata: Record<string, string | number>;
  variants: { providerVariantId: string | number; options: Record<string, string | number> }[];
}

/** The product with exactly the chosen variants, matched to the provider's; those it had keep their id, price and sale. */
export function applyProviderChoice(
  product: ProductRecord,
  choice: ProviderChoice,
  newId: () => string = newVariantId,
): ProductRecord {
  const active = activeFulfillment(product);
  if (!active) throw new Error('choose who makes this product first');
  const chosen = chooseVariants(product, active, choice, newId);
  const now = timeNow();
  const mapping: FulfillmentMapping = {
    ...active,
    metadata: choice.metadata,
    variantMappings: [...chosen].map(([providerVariantId, variant]) => ({
      variantId: variant.id,
      providerVariantId,
    })),
    modifiedAt: now,
  };
  const changed = normaliseProduct({
    ...product,
    variants: [...chosen.values()],
    fulfillment: product.fulfillment.map((entry) => (entry === active ? mapping : entry)),
    modifiedAt: now,
  });
  if (!changed) throw new Error('could not apply that choice');
  return changed;
}

/** The product's variants by the provider's variant that each is made as. */
function chooseVariants(
  product: ProductRecord,
  active: FulfillmentMapping,
  choice: ProviderChoice,
  newId: () => string,
): Map<string, ProductVariant> {
  const byId = new Map(product.variants.map((variant) => [variant.id, variant]));
  const matched = new Map(
    active.variantMappings.map((entry) => [entry.providerVariantId, byId.get(entry.variantId)]),
  );
  const chosen = new Map<string, ProductVariant>();
  for (const { providerVariantId, options } of choice.variants.slice(0, MAX_VARIANTS)) {
    const reference = providerReference(providerVariantId);
    if (reference === undefined || chosen.has(reference)) continue;
    const { id, enabled, priceMinor } = matched.get(reference) ?? {
      id: newId(),
      enabled: true,
      priceMinor: 0,
    };
    chosen.set(reference, { id, options: readOptions(options), enabled, priceMinor });
  }
  return chosen;
}
