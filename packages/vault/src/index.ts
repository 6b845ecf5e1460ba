export type { CollectionMembers, CollectionRecord } from '@vantelle/design-format/documents/collections';
export * from './stores/collection-store.ts';
export * from './stores/kept-store.ts';
export type { FulfillmentPatch } from './stores/product-changes.ts';
export * from './stores/product-store.ts';
export * from './stores/product-type-store.ts';
export * from './records.ts';
export { Vault } from './vault.ts';
