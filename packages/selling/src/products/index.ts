export * from './amounts-by-variant.ts';
export * from './artwork-map.ts';
export * from './builtin-types.ts';
export * from './buyer-questions.ts';
export * from './catalogue-choice.ts';
export * from './choices.ts';
export * from './combinations.ts';
export * from './family-record.ts';
export {
  newFulfillmentMapping,
  type FulfilledOrder,
  type FulfillmentMapping,
  type PendingOperation,
  type VariantMapping,
} from './fulfillment-mapping.ts';
export * from './ids.ts';
export * from './option-list.ts';
export * from './plain-description.ts';
export * from './product-checks.ts';
export * from './product-edits.ts';
export {
  normaliseProduct,
  PRODUCT_SCHEMA,
  readOptions,
  type ArtworkPlacement,
  type ListingText,
  type MarketplaceLink,
  type Personalization,
  type ProductRecord,
  type ProductVariant,
} from './product-record.ts';
export * from './product-fields.ts';
export * from './product-summary.ts';
export * from './product-type.ts';
export * from './product-words.ts';
export * from './sides.ts';
export {
  BUILTIN_TYPE_IDS,
  isBuiltinType,
  MAX_SLOTS,
  type BuiltinTypeId,
  type ProductSlot,
  type TypeSnapshot,
} from './type-snapshot.ts';
export * from './stored-choice.ts';
export * from './type-form.ts';
export * from './variant-costs.ts';
export * from './variants-from-options.ts';
