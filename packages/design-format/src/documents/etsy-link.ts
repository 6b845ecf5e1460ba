import { time, timeNow } from '../record-fields.ts';
import { isRecord } from '../records.ts';
import type { EtsyLink } from '../types.ts';

/** The public page of a listing. */
export const etsyListingUrl = (listingId: number): string => `https://www.etsy.com/listing/${listingId}`;

/** The link as it is stored, made from anything; null when it names no shop or no listing. */
export function normaliseEtsyLink(value: unknown): EtsyLink | null {
  if (!isRecord(value)) return null;
  const shopId = readEtsyId(value.shopId);
  const listingId = readEtsyId(value.listingId);
  if (shopId === null || listingId === null) return null;
  const linkedAt = time(value.linkedAt, timeNow());
  return { shopId, listingId, listingUrl: etsyListingUrl(listingId), linkedAt };
}

/** A positive whole number, also when it is written as digits. */
function readEtsyId(value: unknown): number | null {
  const id = typeof value === 'string' && /^\d+$/.test(value) ? Number(value) : value;
  return typeof id === 'number' && Number.isSafeInteger(id) && id > 0 ? id : null;
}
