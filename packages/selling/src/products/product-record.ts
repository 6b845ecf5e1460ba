import { etsyListingUrl } from '@vantelle/design-format/documents/etsy-link';
import { isRecord, oneOf, record } from '@vantelle/design-format/records';
import { VARIABLE_ID } from '@vantelle/design-format/variables/variables';
import {
  PERSONALIZATION_MODES,
  PRODUCT_CATEGORIES,
  PRODUCT_STATUSES,
  SYNC_OWNERS,
  type PersonalizationMode,
  type ProductCategory,
  type ProductStatus,
  type SyncOwner,
} from './choices.ts';
import { MAX_OPTIONS } from './combinations.ts';
import { MAX_VARIANTS, readMapping, type FulfillmentMapping } from './fulfillment-mapping.ts';
import { DESIGN_ID, FAMILY_ID, PRODUCT_ID, VARIANT_ID } from './ids.ts';
import {
  distinct,
  firstOf,
  line,
  matching,
  paragraphs,
  positiveWhole,
  time,
  timeNow,
} from '@vantelle/design-format/record-fields';
import { minorUnits } from './amounts.ts';
import { upgradeFirstSchema } from './first-schema.ts';
import { readTypeSnapshot, type TypeSnapshot } from './type-snapshot.ts';

export const PRODUCT_SCHEMA = 2;
export const MAX_MAPPINGS = 10;
const MAX_PLACEMENTS = 8;

/** One design printed on one side of the product. */
export interface ArtworkPlacement {
  /** The side, such as "front". */
  position: string;
  designId: string;
  /** Counted from 1; absent for the first page. */
  page?: number;
}

/** One combination of options that a buyer can choose. */
export interface ProductVariant {
  id: string;
  options: Record<string, string>;
  /** Whether it is on sale. */
  enabled: boolean;
  /** The retail price in the currency's smallest unit. */
  priceMinor: number;
}

/** The product's Etsy listing. */
export interface MarketplaceLink {
  type: 'etsy';
  syncOwner: SyncOwner;
  shopId?: number;
  listingId?: number;
  /** The listing's public page; there is one exactly when there is a listing id. */
  url?: string;
}

export interface Personalization {
  mode: PersonalizationMode;
  /** The design's variables whose values the buyer sends. */
  variableIds: string[];
  /** What the buyer is asked to send. */
  instructions?: string;
}

export interface ListingText {
  title: string;
  description: string;
  tags: string[];
}

/** A physical product that the seller sells. The order of the fields is part of the format: parts are compared as text. */
export interface ProductRecord {
  schema: typeof PRODUCT_SCHEMA;
  id: string;
  name: string;
  kind: 'physical';
  category: ProductCategory;
  status: ProductStatus;
  artwork: ArtworkPlacement[];
  marketplace: MarketplaceLink | null;
  fulfillment: FulfillmentMapping[];
  variants: ProductVariant[];
  /** Three capital letters. */
  currency: string;
  personalization: Personalization;
  listing: ListingText;
  createdAt: string;
  modifiedAt: string;
  familyId?: string;
  role?: string;
  productType?: TypeSnapshot;
}

/** A fresh, clean product from anything, older records included; null for what has no product id. */
export function normaliseProduct(value: unknown, now = timeNow()): ProductRecord | null {
  if (!isRecord(value)) return null;
  const id = matching(value.id, PRODUCT_ID);
  if (id === undefined) return null;
  const isFirstSchema = !Array.isArray(value.fulfillment) && ('provider' in value || value.schema === 1);
  const input = isFirstSchema ? upgradeFirstSchema(value, id, now) : value;
  const variants = readVariants(input.variants);
  const createdAt = time(input.createdAt, now);
  return {
    schema: PRODUCT_SCHEMA,
    id,
    name: line(input.name, 140) || 'Untitled product',
    kind: 'physical',
    category: oneOf(
      input.category,
      PRODUCT_CATEGORIES.map((category) => category.id),
      'printed_invitation',
    ),
    status: oneOf(input.status, PRODUCT_STATUSES, 'draft'),
    artwork: firstOf(input.artwork, MAX_PLACEMENTS).flatMap(readPlacement),
    marketplace: readMarketplace(input.marketplace),
    fulfillment: readFulfillment(input.fulfillment, variants, now),
    variants,
    currency: matching(input.currency, /^[A-Z]{3}$/) ?? 'USD',
    personalization: readPersonalization(input.personalization),
    listing: readListing(input.listing),
    createdAt,
    modifiedAt: time(input.modifiedAt, createdAt),
    ...readBelongings(input),
  };
}

function readBelongings(
  input: Record<string, unknown>,
): Pick<ProductRecord, 'familyId' | 'role' | 'productType'> {
  const familyId = matching(input.familyId, FAMILY_ID);
  const role = line(input.role, 40);
  const productType = readTypeSnapshot(input.productType);
  return {
    ...(familyId !== undefined && { familyId }),
    ...(role && { role }),
    ...(productType && { productType }),
  };
}

function readPlacement(input: unknown): ArtworkPlacement[] {
  const { position: side, designId: design, page: pageNumber } = record(input);
  const position = line(side, 40);
  const designId = matching(design, DESIGN_ID);
  const page = positiveWhole(pageNumber) ?? 1;
  if (!position || designId === undefined) return [];
  return [{ position, designId, ...(page > 1 && { page }) }];
}

/** A variant's options: at most three, keys and values as text. */
export function readOptions(input: unknown): Record<string, string> {
  const entries = Object.entries(record(input)).slice(0, MAX_OPTIONS);
  return Object.fromEntries(
    entries
      .filter(([key, value]) => line(key, 40) && (typeof value === 'string' || typeof value === 'number'))
      .map(([key, value]) => [line(key, 40), line(value, 80)]),
  );
}

function readVariants(input: unknown): ProductVariant[] {
  const read = (entry: unknown): ProductVariant | null => {
    const variant = record(entry);
    const id = matching(variant.id, VARIANT_ID);
    if (id === undefined) return null;
    return {
      id,
      options: readOptions(variant.options),
      enabled: variant.enabled !== false,
      priceMinor: minorUnits(variant.priceMinor),
    };
  };
  return distinct(firstOf(input, MAX_VARIANTS), read, (variant) => variant.id);
}

function readFulfillment(input: unknown, variants: ProductVariant[], now: string): FulfillmentMapping[] {
  const variantIds = new Set(variants.map((variant) => variant.id));
  const mappings = distinct(
    firstOf(input, MAX_MAPPINGS),
    (entry) => readMapping(entry, variantIds, now),
    (mapping) => mapping.id,
  );
  const active = mappings.findLast((mapping) => mapping.active);
  return mappings.map((mapping) => ({ ...mapping, active: mapping === active }));
}

function readMarketplace(input: unknown): MarketplaceLink | null {
  const link = record(input);
  if (link.type !== 'etsy') return null;
  const shopId = positiveWhole(link.shopId);
  const listingId = positiveWhole(link.listingId);
  return {
    type: 'etsy',
    syncOwner: oneOf(link.syncOwner, SYNC_OWNERS, 'manual'),
    ...(shopId !== undefined && { shopId }),
    ...(listingId !== undefined && { listingId, url: etsyListingUrl(listingId) }),
  };
}

function readPersonalization(input: unknown): Personalization {
  const { mode, variableIds, instructions: asked } = record(input);
  const instructions = line(asked, 256);
  const ids = Array.isArray(variableIds) ? variableIds : [];
  return {
    mode: oneOf(mode, PERSONALIZATION_MODES, 'none'),
    variableIds: ids.filter((id) => matching(id, VARIABLE_ID) !== undefined).slice(0, 10) as string[],
    ...(instructions && { instructions }),
  };
}

function readListing(input: unknown): ListingText {
  const { title, description, tags } = record(input);
  return {
    title: line(title, 140),
    description: paragraphs(description, 10_000),
    tags: (Array.isArray(tags) ? tags : [])
      .map((tag) => line(tag, 20))
      .filter(Boolean)
      .slice(0, 13),
  };
}
