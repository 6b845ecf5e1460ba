import { etsyListingUrl } from '@vantelle/design-format';
import type { PublishedListing } from '@vantelle/host-bridge';
import { EtsyError, type EtsyErrorCode } from './errors.ts';
import type { Journal, MadeSending } from './journal.ts';
import type { EtsyService } from './service.ts';

/** After these nobody knows whether the request has done its work. */
const UNCLEAR: readonly EtsyErrorCode[] = ['NETWORK', 'ETSY_UNAVAILABLE', 'OPERATION_IN_PROGRESS', 'UNKNOWN'];

const PAGE = 100;
const MOST_PAGES = 20;

/** So long after it was sent a request may still do its work, whoever waited for it, in milliseconds. */
const LATEST = 90_000;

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

/**
 * Notes what the shop itself says of a listing: it may have been published or taken down on Etsy's own pages, or published
 * while nobody listened.
 */
export async function looked(
  service: EtsyService,
  connectionId: string,
  journal: Journal,
  sending: MadeSending,
): Promise<MadeSending> {
  const isPublished = await isListed(service, connectionId, sending.listingId, 'active');
  const isAwaited = Date.now() - Date.parse(sending.publishing ?? '') < LATEST;
  if (isPublished === sending.isPublished && (!sending.publishing || isAwaited)) return sending;
  return journal.change(sending, {
    isPublished,
    publishing: !isPublished && isAwaited ? sending.publishing : null,
  });
}

/** Publishes a listing. It is noted before; when the answer is lost, the shop itself tells what has become of it. */
export async function publishSurely(
  service: EtsyService,
  connectionId: string,
  listingId: number,
  note: (known: { isPublished?: boolean; publishing: string | null }) => void,
): Promise<PublishedListing> {
  const published = { isPublished: true, publishing: null };
  note({ publishing: new Date().toISOString() });
  try {
    const answer = await service.publish(connectionId, { listingId, confirmFee: true });
    note(published);
    return answer;
  } catch (failure) {
    if (!(failure instanceof EtsyError)) throw failure;
    const isIn = (state: 'active' | 'draft'): Promise<boolean> =>
      isListed(service, connectionId, listingId, state).catch(() => false);
    const isUnclear = UNCLEAR.includes(failure.code);
    if (isUnclear && (await isIn('active'))) {
      note(published);
      return { listingId, state: 'active', url: etsyListingUrl(listingId) };
    }
    if (isUnclear && !(await isIn('draft')))
      throw new EtsyError(failure.code, { detail: failure.detail, says: NOBODY_KNOWS });
    note({ publishing: null });
    throw failure;
  }
}

const NOBODY_KNOWS =
  'Etsy’s answer was lost, so the listing may be live, with its fee. Look at it on Etsy before you publish it again.';
