export type { CollectionMembers, CollectionRecord } from '@vantelle/design-format/collections';
export * from './collection-store.ts';
export type { FulfillmentPatch } from './product-changes.ts';
export * from './product-store.ts';
export * from './records.ts';
export { Vault } from './vault.ts';
