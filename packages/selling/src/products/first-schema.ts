/*
 * Rewrites a product that held its provider choice itself so that the choice becomes one active
 * fulfilment mapping. Values such as the shop id and the dates pass through unchecked, for the
 * later cleaning to judge. Product and mapping are built from one filtered list of variants, so
 * their variant ids agree.
 */
import { isRecord, oneOf, record } from '@vantelle/design-format/records';
import { FULFILLMENT_PROVIDERS } from './choices.ts';
import { MAX_VARIANTS } from './fulfillment-mapping.ts';
import { firstOf, positiveWhole } from '@vantelle/design-format/record-fields';
import { providerReference } from './amounts.ts';

type Input = Record<string, unknown>;

/** A product of the first schema, which held one provider choice itself, in the form of today; still to be cleaned. */
export function upgradeFirstSchema(product: Input, id: string, now: string): Input {
  const { provider: chosen, pending, marketplace, ...rest } = product;
  const provider = record(chosen);
  const providerType = oneOf(provider.type, FULFILLMENT_PROVIDERS, 'manual');
  const variants = firstOf(product.variants, MAX_VARIANTS).filter(
    (variant): variant is Input => isRecord(variant) && positiveWhole(variant.id) !== undefined,
  );
  const blueprintId = positiveWhole(provider.blueprintId);
  const printProviderId = positiveWhole(provider.printProviderId);
  const providerProductId = providerReference(provider.productId);
  // The id is derived, not random, so the same product gets the same mapping id each time:
  // `prod_ab12cd34ef_wxyz` gives `ful_ab12cd34_v1v1`. After a shorter first part the slice takes
  // in the underscore, which becomes a 0 to fit the id pattern.
  const mapping = {
    id: `ful_${id.slice('prod_'.length, 'prod_'.length + 8).replace(/[^a-z0-9]/g, '0')}_v1v1`,
    providerType,
    active: true,
    variantMappings: variants.map((variant) => ({
      variantId: `var_p${variant.id}`,
      providerVariantId: variant.id,
    })),
    status: providerProductId === undefined ? 'not_configured' : 'ready',
    createdAt: product.createdAt ?? now,
    modifiedAt: product.modifiedAt ?? now,
    providerAccountId: provider.shopId,
    providerProductId,
    metadata: {
      ...(blueprintId !== undefined && { blueprintId }),
      ...(printProviderId !== undefined && { printProviderId }),
    },
    pending,
  };
  // The later keys replace what the rest still holds of status and variants, so they must follow
  // the spread.
  return {
    ...rest,
    status: product.status === 'provider_created' ? 'ready' : product.status,
    marketplace: isRecord(marketplace) ? { ...marketplace, syncOwner: providerType } : null,
    fulfillment: blueprintId !== undefined || providerProductId !== undefined ? [mapping] : [],
    variants: variants.map((variant) => ({ ...variant, id: `var_p${variant.id}` })),
  };
}
