import { isDeepStrictEqual } from 'node:util';
import { etsyListingUrl } from '@vantelle/design-format';
import type { PublishedListing } from '@vantelle/host-bridge';
import { connectionTo } from './connection-for.ts';
import { EtsyError, type EtsyErrorCode } from './errors.ts';
import type { EtsyService } from './service.ts';
import type { EtsyServices } from './services.ts';

type Shops = Pick<EtsyServices, 'service' | 'journal'>;

/** After these nobody knows whether the request has done its work. */
const UNCLEAR: readonly EtsyErrorCode[] = ['NETWORK', 'ETSY_UNAVAILABLE', 'OPERATION_IN_PROGRESS', 'UNKNOWN'];

const PAGE = 100;
const MOST_PAGES = 20;

/** So long after it was sent a request may still do its work, whoever waited for it, in milliseconds. */
const LATEST = 90_000;

/** The shop's listings of a state, by their numbers; `isWhole` tells whether these are all. */
async function listedAs(
  service: EtsyService,
  connectionId: string,
  state: 'active' | 'draft',
): Promise<{ found: ReadonlySet<number>; isWhole: boolean }> {
  const found = new Set<number>();
  for (let page = 0; page < MOST_PAGES; page++) {
    const query = { state, limit: PAGE, offset: page * PAGE };
    const { results } = await service.listListings(connectionId, query);
    for (const { listingId } of results) found.add(listingId);
    if (results.length < PAGE) return { found, isWhole: true };
  }
  return { found, isWhole: false };
}

/**
 * Notes what a shop itself says of the listings that were sent to it: they may have been published, ended or sold out on
 * Etsy's own pages, or published while nobody listened.
 */
export async function lookAtShop({ service, journal }: Shops, shopId: number): Promise<void> {
  const { connectionId } = await connectionTo(service, shopId);
  // One that is published meanwhile is found among the active ones.
  const drafts = await listedAs(service, connectionId, 'draft');
  const active = await listedAs(service, connectionId, 'active');
  for (const sending of journal.made().filter((one) => one.shopId === shopId)) {
    const { listingId, publishing = null } = sending;
    const isPublished = active.found.has(listingId);
    const isDraft = drafts.found.has(listingId);
    // In a large shop it may be among those that weren't read: then it stays as it was noted.
    if (!isPublished && !isDraft && !(active.isWhole && drafts.isWhole)) continue;
    const isAwaited = !isPublished && Date.now() - Date.parse(publishing ?? '') < LATEST;
    const hasEnded = !isPublished && !isAwaited && !isDraft;
    const known = { isPublished, hasEnded, publishing: isAwaited ? publishing : null };
    const before = { isPublished: sending.isPublished, hasEnded: sending.hasEnded ?? false, publishing };
    if (!isDeepStrictEqual(known, before)) journal.change(sending, known);
  }
  journal.noteSeen();
}

/** The same for all shops that listings were sent to. Answers when they last told, where one doesn't now; else nothing. */
export async function lookAtShops(shops: Shops): Promise<string> {
  try {
    for (const shopId of new Set(shops.journal.made().map((one) => one.shopId)))
      await lookAtShop(shops, shopId);
    return '';
  } catch (failure) {
    if (!(failure instanceof EtsyError)) throw failure;
    return shops.journal.seenAt || shops.journal.made()[0]!.startedAt;
  }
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
      listedAs(service, connectionId, state).then(
        ({ found }) => found.has(listingId),
        () => false,
      );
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
