import type { FulfillmentStatus } from './choices.ts';
import type { FulfillmentMapping, VariantMapping } from './fulfillment-mapping.ts';
import type { ProductRecord } from './product-record.ts';

/** Something that is missing from a product, in words for the seller. */
export interface ProductIssue {
  code:
    | 'NO_ARTWORK'
    | 'DESIGN_MISSING'
    | 'PAGE_MISSING'
    | 'NO_VARIANTS'
    | 'PRICE_MISSING'
    | 'NO_TITLE'
    | 'NO_FULFILLMENT'
    | 'FULFILLMENT_INCOMPLETE'
    | 'ROLE_WITHOUT_FAMILY';
  message: string;
  /** Whether it keeps the product from being sent to a provider. */
  blocks: boolean;
}

/** The product's active mapping, or undefined. */
export function activeFulfillment(product: ProductRecord): FulfillmentMapping | undefined {
  return product.fulfillment.find((mapping) => mapping.active);
}

/** The designs that the product prints, each once. */
export function productDesignIds(product: ProductRecord): string[] {
  return [...new Set(product.artwork.map((placement) => placement.designId))];
}

/** Whether this application may write the product's listing: not once a provider or the seller keeps it in step. */
export function canVantelleWriteListing(product: ProductRecord): boolean {
  return product.marketplace === null || product.marketplace.syncOwner === 'vantelle';
}

/** Whether everything on sale is matched to its maker. */
export function fulfillmentReadiness(
  product: ProductRecord,
  mapping: FulfillmentMapping,
): Extract<FulfillmentStatus, 'ready' | 'not_configured'> {
  const onSale = product.variants.filter((variant) => variant.enabled);
  if (onSale.length === 0) return 'not_configured';
  if (mapping.providerType === 'external') return 'ready';
  const needsChoice = mapping.providerType === 'printify' || mapping.providerType === 'mock';
  if (needsChoice && !(mapping.metadata?.blueprintId && mapping.metadata.printProviderId))
    return 'not_configured';
  const field: keyof VariantMapping = mapping.providerType === 'manual' ? 'costMinor' : 'providerVariantId';
  const matched = new Set(
    mapping.variantMappings.filter((entry) => entry[field] !== undefined).map((entry) => entry.variantId),
  );
  return onSale.every((variant) => matched.has(variant.id)) ? 'ready' : 'not_configured';
}

/**
 * What the product still lacks, in the order in which the seller meets it; `hasDesign` tells whether a design is in the
 * library, and `pagesOf` how many pages it has, where that is known.
 */
export function validateProduct(
  product: ProductRecord,
  hasDesign: (id: string) => boolean,
  pagesOf?: (id: string) => number | undefined,
): ProductIssue[] {
  const issues: ProductIssue[] = [];
  const blocking = (code: ProductIssue['code'], message: string): void => {
    issues.push({ code, message, blocks: true });
  };
  if (product.artwork.length === 0) blocking('NO_ARTWORK', 'Choose the design to print.');
  for (const { designId, position, page = 1 } of product.artwork) {
    if (!hasDesign(designId))
      blocking('DESIGN_MISSING', `The design for the ${position} is no longer in the library.`);
    else if (page > 1 && page > (pagesOf?.(designId) ?? page))
      blocking(
        'PAGE_MISSING',
        `The design for the ${position} has no page ${page}: choose what is printed there.`,
      );
  }
  const onSale = product.variants.filter((variant) => variant.enabled);
  if (onSale.length === 0) blocking('NO_VARIANTS', 'Choose at least one size or option to sell.');
  if (onSale.some((variant) => variant.priceMinor <= 0))
    blocking('PRICE_MISSING', 'Every option on sale needs a price.');
  if (!product.listing.title) blocking('NO_TITLE', 'The listing needs a title.');
  const active = activeFulfillment(product);
  if (!active) blocking('NO_FULFILLMENT', 'Fulfillment is not set up yet: choose who makes this product.');
  else if (onSale.length > 0 && fulfillmentReadiness(product, active) !== 'ready')
    blocking('FULFILLMENT_INCOMPLETE', unmatchedMessage(active));
  if (product.role && !product.familyId) {
    const message = 'This product has a role but belongs to no family.';
    issues.push({ code: 'ROLE_WITHOUT_FAMILY', message, blocks: false });
  }
  return issues;
}

function unmatchedMessage(mapping: FulfillmentMapping): string {
  return mapping.providerType === 'manual'
    ? 'Enter what each option costs you to make.'
    : 'Match every option to the provider’s product.';
}
