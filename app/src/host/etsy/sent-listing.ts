import { etsyListingUrl, numeric, priceText } from '@vantelle/design-format';
import { toCreateDraftListing, type ListingBody } from '@vantelle/design-format/listing/requests';
import type { SentListing } from '@vantelle/host-bridge';
import type { CurrentListing } from './current-listing.ts';
import { markOf } from './design-facts.ts';
import type { MadeSending, PartFacts, Sending, SentPart } from './journal.ts';

const inWords = new Intl.ListFormat('en-US');
export const namesOf = (parts: readonly PartFacts[]): string =>
  inWords.format(parts.map(({ label }) => label));

export const isSame = (one: PartFacts, other: PartFacts): boolean =>
  one.key === other.key && one.mark === other.mark;

const isIn = (part: PartFacts, parts: readonly PartFacts[]): boolean =>
  parts.some(({ key }) => key === part.key);

/** The parts that Etsy doesn't have at all, and those of which it has another state. */
export function unsentParts<Part extends PartFacts>(
  parts: readonly Part[],
  sending: Sending,
): { missing: Part[]; changed: Part[] } {
  const there = sending.parts.filter(({ state }) => state === 'there');
  const unsent = parts.filter((part) => !there.some((sent) => isSame(sent, part)));
  return {
    missing: unsent.filter((part) => !isIn(part, there)),
    changed: unsent.filter((part) => isIn(part, there)),
  };
}

/** What Etsy has beside the parts that it should have: the seller has to remove it there. */
function leftOver(parts: readonly PartFacts[], sending: Sending): SentPart[] {
  const { changed } = unsentParts(parts, sending);
  return sending.parts.filter(
    (sent) => sent.state !== 'refused' && !isIn(sent, changed) && !parts.some((part) => isSame(part, sent)),
  );
}

const FIELDS: Readonly<Record<string, string>> = {
  title: 'the title',
  description: 'the description',
  price: 'the price',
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

/** The fields of the text that say something else on Etsy, each with what a buyer would pay. */
function otherFields(sent: ListingBody, now: ListingBody): string[] {
  const keys = Object.keys({ ...sent, ...now }).filter(
    (key) => markOf(sent[key] ?? null) !== markOf(now[key] ?? null),
  );
  const names = keys.map((key) => {
    if (key === 'price') return `the price (${priceText(numeric(sent.price) ?? 0)})`;
    return FIELDS[key] ?? 'details of the item';
  });
  return [...new Set(names)];
}

/** What Etsy has of a listing, beside the listing as it is here. */
export function compared(
  listing: CurrentListing,
  parts: readonly PartFacts[],
  sending: MadeSending,
): SentListing {
  const there = sending.parts.filter(({ state }) => state === 'there');
  const { missing, changed } = unsentParts(parts, sending);
  const fields = otherFields(sending.body, toCreateDraftListing(listing.draft));
  const others = leftOver(parts, sending);
  const differences = [
    fields.length && `Etsy still has these as they were when the draft was made: ${inWords.format(fields)}.`,
    changed.length && `Changed here since they were sent: ${namesOf(changed)}.`,
    others.length &&
      `Make sure that these are gone on Etsy, as they are old or left out: ${namesOf(others)}.`,
  ];
  return {
    listingId: sending.listingId,
    url: etsyListingUrl(sending.listingId),
    photos: there.filter(({ kind }) => kind === 'img').length,
    files: there.filter(({ kind }) => kind === 'file').length,
    isPublished: sending.isPublished,
    missing: missing.map(({ label }) => label),
    differences: differences.filter((sentence) => typeof sentence === 'string'),
    hasUnsent: missing.length + changed.length > 0,
  };
}
