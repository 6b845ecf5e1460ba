// What the relay answers, in our own words.
import {
  etsyListingUrl,
  list,
  listOf,
  numeric,
  record,
  text,
  type UnknownRecord,
} from '@vantelle/design-format';
import type { EtsyConnection, ShopSection } from '@vantelle/host-bridge';
import { EtsyError } from '../errors.ts';
import type { ListingSummary, TaxonomyNode } from '../service.ts';

/** The id that an answer gives. Without one nobody knows what was done, so it is no success. */
export function idIn(told: UnknownRecord, name: string): number {
  const id = numeric(told[name]);
  if (id === null) throw new EtsyError('UNKNOWN', { detail: `an answer without ${name}` });
  return id;
}

export interface RelayConnection extends EtsyConnection {
  /** "active", "needs_reconsent" or another word of the relay. */
  status: string;
}

export const connectionIn = (told: UnknownRecord): RelayConnection => ({
  connectionId: text(told.connection_id),
  shopId: idIn(told, 'shop_id'),
  shopName: text(told.shop_name),
  connectedAt: text(told.connected_at),
  lastSyncAt: text(told.last_sync_at) || null,
  scopes: list(told.scopes).filter((scope) => typeof scope === 'string'),
  status: text(told.status),
});

/** The page of a listing; the relay may leave it to us. */
export const pageIn = (told: UnknownRecord, listingId: number): string =>
  text(told.url) || etsyListingUrl(listingId);

export function summaryIn(entry: unknown): ListingSummary {
  const told = record(entry);
  const { title, state, type, updated_at } = told;
  const listingId = idIn(told, 'listing_id');
  return {
    listingId,
    url: pageIn(told, listingId),
    title: text(title),
    state: text(state),
    type: text(type),
    updatedAt: text(updated_at),
  };
}

/** The categories with their full paths. */
export const categoriesIn = (nodes: unknown, above: string[] = []): TaxonomyNode[] =>
  list(nodes).map((node) => {
    const told = record(node);
    const name = text(told.name);
    const path = [...above, name];
    return { id: idIn(told, 'id'), name, path, children: categoriesIn(told.children, path) };
  });

export const sectionsIn = (told: UnknownRecord): ShopSection[] =>
  listOf(told.sections, (entry) => {
    const { id, title } = record(entry);
    return typeof id === 'number' ? { id, title: text(title) } : null;
  });

export const recordsIn = (value: unknown): UnknownRecord[] => list(value).map(record);
