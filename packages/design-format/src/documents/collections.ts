import { list, isRecord } from '../records.ts';
import { foldText } from '../words/fold-text.ts';
import { freshId } from './fresh-id.ts';
import { line, matching, time, timeNow } from '../record-fields.ts';

export const COLLECTION_SCHEMA = 1;
export const COLLECTION_ID = /^col_[a-z0-9]{6,20}_[a-z0-9]{4,10}$/;
export const COLLECTION_NAME_MAX = 80;
export const MEMBER_ID = /^[A-Za-z0-9_-]{1,120}$/;
export const MEMBERS_MAX = 5000;

/** A named set of designs and products, held by reference: deleting it deletes nothing that it holds. */
export interface CollectionRecord {
  schema: typeof COLLECTION_SCHEMA;
  id: string;
  name: string;
  designIds: string[];
  productIds: string[];
  createdAt: string;
  modifiedAt: string;
}

export interface CollectionMembers {
  designIds?: string[];
  productIds?: string[];
}

/** A fresh, clean collection from anything; null for what has no collection id or no name. */
export function normaliseCollection(value: unknown, now = timeNow()): CollectionRecord | null {
  if (!isRecord(value)) return null;
  const id = matching(value.id, COLLECTION_ID);
  const name = cleanCollectionName(value.name);
  if (id === undefined || !name) return null;
  const createdAt = time(value.createdAt, now);
  return {
    schema: COLLECTION_SCHEMA,
    id,
    name,
    designIds: cleanMembers(value.designIds),
    productIds: cleanMembers(value.productIds),
    createdAt,
    modifiedAt: time(value.modifiedAt, createdAt),
  };
}

/** The different ids in a list, as many as a collection holds. */
export function cleanMembers(value: unknown): string[] {
  const ids = list(value).map(String);
  return [...new Set(ids.filter((id) => MEMBER_ID.test(id)))].slice(0, MEMBERS_MAX);
}

/** The collection with the members behind those that it has. */
export function addToCollection(
  collection: CollectionRecord,
  { designIds = [], productIds = [] }: CollectionMembers,
  now = timeNow(),
): CollectionRecord {
  return {
    ...collection,
    designIds: cleanMembers([...collection.designIds, ...designIds]),
    productIds: cleanMembers([...collection.productIds, ...productIds]),
    modifiedAt: now,
  };
}

/** The collection without the members. */
export function removeFromCollection(
  collection: CollectionRecord,
  { designIds = [], productIds = [] }: CollectionMembers,
  now = timeNow(),
): CollectionRecord {
  const gone = { designIds: new Set(designIds), productIds: new Set(productIds) };
  return {
    ...collection,
    designIds: collection.designIds.filter((id) => !gone.designIds.has(id)),
    productIds: collection.productIds.filter((id) => !gone.productIds.has(id)),
    modifiedAt: now,
  };
}

/** Why a collection can't have the name, in a sentence, or null; `ownId` is the collection whose name is changing. */
export function collectionNameProblem(
  name: unknown,
  collections: CollectionRecord[],
  ownId?: string,
): string | null {
  const cleaned = cleanCollectionName(name);
  if (!cleaned) return 'Give the collection a name.';
  const twin = collections.find((other) => other.id !== ownId && foldText(other.name) === foldText(cleaned));
  return twin ? `There is already a collection called “${twin.name}”.` : null;
}

/** The name as it is stored; empty when there is none. */
export function cleanCollectionName(name: unknown): string {
  return line(name, COLLECTION_NAME_MAX);
}

export const newCollectionId = (): string => freshId('col');
