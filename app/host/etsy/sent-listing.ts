import { etsyListingUrl, numeric } from '@vantelle/design-format';
import { whenNow, type ListingDraft } from '@vantelle/selling/listing/draft';
import { shownPrice } from '@vantelle/selling/listing/prices';
import { toCreateDraftListing, type ListingBody } from '@vantelle/selling/listing/requests';
import type { SentListing } from '@vantelle/host-bridge';
import type { CurrentListing } from './current-listing.ts';
import { markOf } from './design-facts.ts';
import { OPTIONS, type ListingPart } from './listing-parts.ts';
import { isSameMark } from './own-file-mark.ts';
import type { MadeSending, PartFacts, Sending, SentPart } from './journal.ts';

const inWords = new Intl.ListFormat('en-GB');
export const namesOf = (parts: readonly PartFacts[]): string =>
  inWords.format(parts.map(({ label }) => label));

export const isSame = (one: PartFacts, other: PartFacts): boolean =>
  one.key === other.key && isSameMark(one.mark, other.mark);

const isIn = (part: PartFacts, parts: readonly PartFacts[]): boolean =>
  parts.some(({ key }) => key === part.key);

/** The parts that Etsy doesn't have, and those that would stand there beside an older state; what is set replaces that. */
export function unsentParts<Part extends PartFacts>(
  parts: readonly Part[],
  sending: Sending,
): { missing: Part[]; changed: Part[] } {
  const there = sending.parts.filter(({ state }) => state === 'there');
  const unsent = parts.filter((part) => !there.some((sent) => isSame(sent, part)));
  return {
    missing: unsent.filter((part) => part.kind === 'set' || !isIn(part, there)),
    changed: unsent.filter((part) => part.kind !== 'set' && isIn(part, there)),
  };
}

/** What Etsy has beside the parts that it should have: the seller has to remove it there. */
function leftOver(parts: readonly PartFacts[], sending: Sending): SentPart[] {
  const { changed } = unsentParts(parts, sending);
  const isReplaced = (sent: SentPart): boolean => isIn(sent, sent.kind === 'set' ? parts : changed);
  return sending.parts.filter(
    (sent) => sent.state !== 'refused' && !isReplaced(sent) && !parts.some((part) => isSame(part, sent)),
  );
}

/** What the seller is told of these. After a change that was undone, buyers need an older one of the same name. */
function toRemove(others: readonly SentPart[], parts: readonly PartFacts[], sending: Sending): string {
  const right = sending.parts.filter(
    (sent) => sent.state === 'there' && parts.some((part) => isSame(part, sent)),
  );
  const keptFor = ({ key }: SentPart): SentPart | undefined => right.find((sent) => sent.key === key);
  const doubled = others.filter(keptFor);
  const undone = doubled.filter((sent) => keptFor(sent)!.number < sent.number);
  return [
    `Old or left out, so make sure that Etsy no longer has: ${namesOf(others)}.`,
    ...(doubled.some((sent) => !isIn(sent, undone)) ? ['Of two with the same name, keep the newer.'] : []),
    ...(undone.length
      ? [`Of these, keep the one that is as the design is now, and not the newest: ${namesOf(undone)}.`]
      : []),
  ].join(' ');
}

const FIELDS: Readonly<Record<string, string>> = {
  title: 'the title',
  description: 'the description',
  quantity: 'the quantity',
  tags: 'the tags',
  taxonomy_id: 'the category',
  materials: 'the materials',
  shipping_profile_id: 'the shipping',
  return_policy_id: 'the return policy',
  readiness_state_id: 'the processing time',
  shop_section_id: 'the shop section',
  type: 'the kind of listing',
};

/** What buyers pay for a listing as it was sent, whatever has been typed here since. */
function sentPrices({ body, currency = '', parts }: Sending): string {
  const options = parts.find(({ key }) => key === OPTIONS);
  return options ? (options.prices ?? '') : shownPrice(numeric(body.price) ?? 0, currency);
}

/** Photos in their order on Etsy. Each has taken the place that it was sent for, else the last one. */
export function photosInOrder(parts: readonly SentPart[]): SentPart[] {
  const photos: SentPart[] = [];
  for (const sent of parts)
    if (sent.kind === 'img') photos.splice((sent.shown?.rank ?? Infinity) - 1, 0, sent);
  return photos;
}

/** How the photos that Etsy has are shown otherwise there. */
function otherShowing(parts: readonly PartFacts[], sending: Sending): string[] {
  const there = sending.parts.filter(({ state }) => state === 'there');
  const pairs = photosInOrder(there).flatMap(({ shown: sent, ...photo }) => {
    const now = parts.find((part) => isSame(part, photo))?.shown;
    return now && sent ? [{ now, sent }] : [];
  });
  const isMoved = pairs.some(({ now }, at) => at > 0 && now.rank < pairs[at - 1]!.now.rank);
  const isRetyped = pairs.some(({ now, sent }) => now.altText !== sent.altText);
  return [...(isMoved ? ['the order of the photos'] : []), ...(isRetyped ? ['alt texts of photos'] : [])];
}

/** What the text says otherwise on Etsy: above all what a buyer would pay. `ofPhotos` are named with it. */
function otherWords({ body, currency = '' }: Sending, draft: ListingDraft, ofPhotos: string[]): string[] {
  const now = toCreateDraftListing(draft);
  const isOtherMoney = currency !== '' && draft.currency !== currency;
  const sent: ListingBody = {
    ...body,
    ...('when_made' in body && { when_made: whenNow(String(body.when_made)) }),
  };
  const others = Object.keys({ ...sent, ...now }).filter(
    (key) => markOf(sent[key] ?? null) !== markOf(now[key] ?? null),
  );
  const names = others.flatMap((key) => (key === 'price' ? [] : (FIELDS[key] ?? 'details of the item')));
  names.push(...ofPhotos);
  const price = shownPrice(numeric(sent.price) ?? 0, currency);
  return [
    ...(others.includes('price') || isOtherMoney ? [`It was sent with the price ${price}.`] : []),
    ...(names.length ? [`Edited here since it was sent: ${inWords.format(new Set(names))}.`] : []),
  ];
}

/** Why a listing can't be shown to buyers: they wouldn't get what they order. */
function lackOf(missing: readonly ListingPart[]): string {
  const needed = missing.filter(({ isNeeded }) => isNeeded);
  return needed.length ? `Etsy hasn’t confirmed these yet: ${namesOf(needed)}. Send them first.` : '';
}

/** What Etsy has of a listing, beside the listing as it is here. */
export function compared(
  listing: CurrentListing,
  parts: readonly ListingPart[],
  sending: MadeSending,
): Omit<SentListing, 'alsoLive'> {
  const there = sending.parts.filter(({ state }) => state === 'there');
  const { missing, changed } = unsentParts(parts, sending);
  const others = leftOver(parts, sending);
  const differences = [
    ...otherWords(sending, listing.draft, otherShowing(parts, sending)),
    ...(changed.length ? [`Changed here since it was sent: ${namesOf(changed)}.`] : []),
    ...(others.length ? [toRemove(others, parts, sending)] : []),
  ];
  return {
    listingId: sending.listingId,
    url: etsyListingUrl(sending.listingId),
    photos: there.filter(({ kind }) => kind === 'img').length,
    files: there.filter(({ kind }) => kind === 'file').length,
    isPublished: sending.isPublished,
    hasEnded: sending.hasEnded === true,
    seenAt: '',
    isAwaited: Boolean(sending.publishing),
    prices: sentPrices(sending),
    missing: missing.map(({ label }) => label),
    differences,
    unready: lackOf(missing),
    // What buyers can't see needs no changes.
    ...(sending.hasEnded && { missing: [], differences: [] }),
  };
}
