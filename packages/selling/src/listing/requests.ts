import { numeric } from '@vantelle/design-format/records';
import type { ListingDraft } from './draft.ts';
import { OPTIONS } from './limits.ts';
import { normaliseOptions } from './options.ts';
import { normaliseTag } from './words-checks.ts';

/** A new listing in Etsy's own words. */
export type ListingBody = Record<string, unknown>;

/** What is known of the fields, without those that have nothing. */
const given = (fields: Record<string, unknown>): ListingBody =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== null && value !== undefined));

function physicalFields(draft: ListingDraft): ListingBody {
  const { productionPartnerId: partner, itemWeight, itemLength, itemWidth, itemHeight } = draft;
  const isSized = [itemLength, itemWidth, itemHeight].some((size) => size !== null);
  return given({
    shipping_profile_id: draft.shippingProfileId,
    return_policy_id: draft.returnPolicyId,
    readiness_state_id: draft.readinessStateId,
    production_partner_ids: partner ? [partner] : null,
    item_weight: itemWeight,
    item_weight_unit: itemWeight === null ? null : draft.itemWeightUnit,
    item_length: itemLength,
    item_width: itemWidth,
    item_height: itemHeight,
    item_dimensions_unit: isSized ? draft.itemDimensionsUnit : null,
  });
}

/** A draft that the checks allow, as Etsy takes a new listing. */
export function toCreateDraftListing(draft: ListingDraft): ListingBody {
  const isPhysical = draft.productType === 'physical';
  return {
    quantity: draft.quantity,
    title: draft.title.trim(),
    description: draft.description,
    price: draft.price,
    who_made: draft.whoMade,
    when_made: draft.whenMade,
    taxonomy_id: draft.taxonomyId,
    type: isPhysical ? 'physical' : 'download',
    is_supply: draft.isSupply,
    should_auto_renew: draft.autoRenew,
    tags: draft.tags.map(normaliseTag).filter(Boolean),
    materials: draft.materials.map((material) => material.trim()).filter(Boolean),
    ...(isPhysical && physicalFields(draft)),
    ...(draft.shopSectionId && { shop_section_id: draft.shopSectionId }),
  };
}

export interface Offering {
  values: string[];
  price: number;
  quantity: number;
  sku: string;
  enabled: boolean;
}

export type Inventory = {
  /** The options' names. */
  properties: string[];
  offerings: Offering[];
  readiness_state_id?: number;
};

/** The options of a listing with prices and stock; null when there is nothing but the listing's own. */
export function toInventory(draft: ListingDraft): Inventory | null {
  const { options, rows } = normaliseOptions(draft.options, draft.optionRows);
  const price = numeric(draft.price) ?? 0;
  const sku = draft.sku.trim();
  const quantity = Math.min(draft.quantity, OPTIONS.maxQuantity);
  if (!options.length && !sku) return null;
  const offerings = rows.map((row): Offering => {
    const stock = row.quantity ?? quantity;
    const enabled = row.enabled && stock > 0;
    return { values: row.values, price: row.price ?? price, quantity: stock, sku: row.sku, enabled };
  });
  const { productType, readinessStateId: readiness } = draft;
  return {
    properties: options.map(({ name }) => name),
    offerings: options.length ? offerings : [{ values: [], price, quantity, sku, enabled: true }],
    ...(productType === 'physical' && readiness !== null && { readiness_state_id: readiness }),
  };
}
