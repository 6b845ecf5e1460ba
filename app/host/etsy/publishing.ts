import { etsyListingUrl } from '@vantelle/design-format';
import type { EtsyConnection, PublishedListing } from '@vantelle/host-bridge';
import { EtsyError, type EtsyErrorCode } from './errors.ts';
import type { EtsyService } from './service.ts';

/** After these nobody knows whether the request has done its work. */
const UNCLEAR: readonly EtsyErrorCode[] = ['NETWORK', 'ETSY_UNAVAILABLE', 'OPERATION_IN_PROGRESS', 'UNKNOWN'];

const PAGE = 100;
const MOST_PAGES = 20;

/** Whether buyers can see a listing: it may have been published on Etsy's own pages. */
export const isLive = (
  service: EtsyService,
  { connectionId }: EtsyConnection,
  listingId: number,
): Promise<boolean> => isListed(service, connectionId, listingId, 'active');

/** Whether a listing is among the shop's listings of a state. */
async function isListed(
  service: EtsyService,
  connectionId: string,
  listingId: number,
  state: 'active' | 'draft',
): Promise<boolean> {
  for (let page = 0; page < MOST_PAGES; page++) {
    const query = { state, limit: PAGE, offset: page * PAGE };
    const { results } = await service.listListings(connectionId, query);
    if (results.some((listing) => listing.listingId === listingId)) return true;
    if (results.length < PAGE) return false;
  }
  return false;
}

/** Publishes a listing. When the answer is lost, the shop itself tells what has become of it. */
export async function publishSurely(
  service: EtsyService,
  connectionId: string,
  listingId: number,
): Promise<PublishedListing> {
  try {
    return await service.publish(connectionId, { listingId, confirmFee: true });
  } catch (failure) {
    if (!(failure instanceof EtsyError) || !UNCLEAR.includes(failure.code)) throw failure;
    const isIn = (state: 'active' | 'draft'): Promise<boolean> =>
      isListed(service, connectionId, listingId, state).catch(() => false);
    if (await isIn('active')) return { listingId, state: 'active', url: etsyListingUrl(listingId) };
    if (await isIn('draft')) throw failure;
    throw new EtsyError(failure.code, { detail: failure.detail, says: NOBODY_KNOWS });
  }
}

const NOBODY_KNOWS =
  'Etsy’s answer was lost, so the listing may be live, with its fee. Look at it on Etsy before you publish it again.';
