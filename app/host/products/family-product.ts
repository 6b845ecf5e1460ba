import {
  activeFulfillment,
  BUILTIN_PRODUCT_TYPES,
  newVariantId,
  variantsFromOptions,
  type FulfillmentMapping,
  type ProductRecord,
} from '@vantelle/selling/products/index';

/**
 * A family's new product with the sizes, prices and costs of the one that was changed last, so that nobody types them for
 * each role; the first one starts as its category does. A catalogue provider brings its own options.
 */
export function likeItsFamily(product: ProductRecord, others: readonly ProductRecord[]): ProductRecord {
  const maker = activeFulfillment(product)?.providerType ?? 'manual';
  if (product.variants.length > 0 || maker !== 'manual') return product;
  const model = others.find(
    ({ id, familyId, variants }) => id !== product.id && familyId === product.familyId && variants.length > 0,
  );
  if (!model) {
    const type = BUILTIN_PRODUCT_TYPES.find(({ id }) => id === product.category);
    return { ...product, variants: variantsFromOptions(type?.options) };
  }
  const ids = new Map(model.variants.map(({ id }) => [id, newVariantId()]));
  const variants = model.variants.map((variant) => ({ ...variant, id: ids.get(variant.id)! }));
  return { ...product, variants, fulfillment: product.fulfillment.map(withCostsOf(model, ids)) };
}

const withCostsOf =
  (model: ProductRecord, ids: ReadonlyMap<string, string>) =>
  (mapping: FulfillmentMapping): FulfillmentMapping => {
    const active = activeFulfillment(model);
    if (!mapping.active || active?.providerType !== 'manual') return mapping;
    const variantMappings = active.variantMappings.map((entry) => ({
      ...entry,
      variantId: ids.get(entry.variantId)!,
    }));
    return { ...mapping, variantMappings };
  };
