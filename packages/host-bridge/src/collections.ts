/*
 * Types the collection channels once for host and window, and names the bridge operations that
 * call them. Many answers may be a Refusal, so callers check for one before reading the result.
 */
import type { CollectionMembers } from '@vantelle/design-format/documents/collections';
import type { Refusal } from './contract.ts';

export type { CollectionMembers };

export interface CollectionSummary {
  id: string;
  name: string;
  designIds: string[];
  productIds: string[];
  designCount: number;
  productCount: number;
  modifiedAt: string;
}

export type CollectionChannels = {
  'collections:list': () => CollectionSummary[] | Refusal;
  'collections:create': (name: string, members?: CollectionMembers) => CollectionSummary | Refusal;
  'collections:rename': (id: string, name: string) => CollectionSummary | Refusal;
  'collections:delete': (id: string) => { deleted: boolean } | Refusal;
  'collections:add': (id: string, members: CollectionMembers) => CollectionSummary | Refusal;
  'collections:remove': (id: string, members: CollectionMembers) => CollectionSummary | Refusal;
};

/**
 * Mind the crossed names: remove calls collections:delete and drops a whole collection, while take
 * calls collections:remove with the members to take out.
 */
export const collectionOperations = {
  collections: {
    list: 'collections:list',
    create: 'collections:create',
    rename: 'collections:rename',
    remove: 'collections:delete',
    add: 'collections:add',
    take: 'collections:remove',
  },
} as const;
