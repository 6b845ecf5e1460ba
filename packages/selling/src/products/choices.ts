/** What a product is; a custom one was made from a product type of the seller's own. */
export const PRODUCT_CATEGORIES = [
  { id: 'printed_invitation', label: 'Printed invitation' },
  { id: 'tshirt', label: 'T-shirt' },
  { id: 'custom', label: 'Custom product' },
] as const;
export type ProductCategory = (typeof PRODUCT_CATEGORIES)[number]['id'];

export const PRODUCT_STATUSES = ['draft', 'ready', 'publishing', 'listed', 'error', 'archived'] as const;
export type ProductStatus = (typeof PRODUCT_STATUSES)[number];

/** Who makes a product: a print partner, the seller by hand, someone outside the application, or the test provider. */
export const FULFILLMENT_PROVIDERS = ['printify', 'merchize', 'manual', 'external', 'mock'] as const;
export type FulfillmentProvider = (typeof FULFILLMENT_PROVIDERS)[number];

export const FULFILLMENT_STATUSES = ['not_configured', 'ready', 'out_of_sync', 'error'] as const;
export type FulfillmentStatus = (typeof FULFILLMENT_STATUSES)[number];

/** Who keeps a listing in step with its product: this application, a provider, or the seller by hand. */
export const SYNC_OWNERS = ['vantelle', 'printify', 'merchize', 'manual', 'mock'] as const;
export type SyncOwner = (typeof SYNC_OWNERS)[number];

export const PERSONALIZATION_MODES = ['none', 'manual_instructions', 'provider_ui'] as const;
export type PersonalizationMode = (typeof PERSONALIZATION_MODES)[number];

export const PENDING_KINDS = ['create', 'update', 'publish'] as const;
export type PendingKind = (typeof PENDING_KINDS)[number];

/** Who can be chosen to make a product: the seller, or the provider of the run. */
export const offeredMakers = (providerKind: string): FulfillmentProvider[] => [
  'manual',
  providerKind === 'mock' ? 'mock' : 'printify',
];
