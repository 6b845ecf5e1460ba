import { frontOf, FULFILLMENT_NAME } from '@vantelle/selling/products/index';
import type { EtsyDesignEntry, ProductCard, ProductList, WindowFamily } from '@vantelle/host-bridge';
import { counted } from '../../../controls/words-and-numbers/counted.ts';

/** How a card shows something that is sold. */
export interface SoldWords {
  badge: string;
  isOnEtsy: boolean;
  lines: readonly string[];
  /** What keeps it from being sold; empty when nothing does. */
  lacks: string;
}

/** A product's maker and variants, and what it still lacks. */
export function productWords({ marketplace, issues, summary, prices }: ProductCard): SoldWords {
  const [first, ...others] = issues.filter(({ blocks }) => blocks);
  const isOnEtsy = marketplace?.listingId !== undefined;
  const more = others.length ? ` And ${others.length} more to do.` : '';
  return {
    badge: isOnEtsy ? 'On Etsy' : first ? 'Draft' : 'Ready',
    isOnEtsy,
    lines: [
      `${summary.category} · ${summary.fulfillment}`,
      ...(first ? [] : [`${prices} · ${summary.variants}`]),
    ],
    lacks: first ? first.message + more : '',
  };
}

/** A family's roles, and how many of them have a product. */
export function familyWords({ members, defaultProviderType }: WindowFamily): SoldWords {
  const made = members.filter(({ productId }) => productId).length;
  const maker = defaultProviderType ? FULFILLMENT_NAME[defaultProviderType] : 'Maker not chosen yet';
  return {
    badge: counted(members.length, 'role'),
    isOnEtsy: false,
    lines: [members.map(({ role }) => role).join(', '), `${made} of ${members.length} made · ${maker}`],
    lacks: '',
  };
}

/** How far a design's own Etsy listing is. */
export function entryWords(entry: EtsyDesignEntry, isPhysical: boolean): SoldWords {
  const kind = isPhysical ? 'Physical item' : 'Digital download';
  if (entry.state === 'listed') {
    const { isDraft, hasEnded, isAwaited, alsoLive, listingId } = entry;
    const [badge, place] = isAwaited
      ? ['May be live', 'may be live on']
      : hasEnded
        ? ['No longer on sale', 'no longer on sale on']
        : isDraft
          ? ['Draft on Etsy', 'a draft on']
          : ['On Etsy', isPhysical ? 'sent to' : 'on'];
    return {
      badge,
      isOnEtsy: !isDraft && !hasEnded,
      lines: [
        `${kind} · ${place} Etsy (listing ${listingId})`,
        ...alsoLive.map((earlier) => `Listing ${earlier} still sells the old files`),
      ],
      lacks: '',
    };
  }
  const saved = entry.savedAt?.slice(0, 10);
  const files = entry.filesReady ? 'Files prepared' : 'Files not prepared yet';
  const facts = [isPhysical ? '' : files, saved ? `saved ${saved}` : ''].filter(Boolean).join(' · ');
  const line = facts.charAt(0).toUpperCase() + facts.slice(1);
  return {
    badge: 'Draft',
    isOnEtsy: false,
    lines: [`${kind} · not on Etsy yet`, ...(line ? [line] : [])],
    lacks: '',
  };
}

/** Everything of a design that buyers may see. */
const liveListings = (entry: EtsyDesignEntry): number[] =>
  entry.state === 'listed'
    ? [...(entry.isDraft || entry.hasEnded ? [] : [entry.listingId]), ...entry.alsoLive]
    : [];

/** How much there is of each kind. A listing that a product shares with its design counts once, a draft on Etsy not yet. */
export function soldFigures({ products, digital, physicalListings }: ProductList): [string, number][] {
  const entries = [...digital, ...physicalListings];
  // A product that is listed with its design's own form is one thing, not two.
  const printed = new Set(products.map(({ designs }) => frontOf(designs)?.designId));
  const others = physicalListings.filter(({ designId }) => !printed.has(designId));
  const listings = [
    ...products.map(({ marketplace }) => marketplace?.listingId),
    ...entries.flatMap(liveListings),
  ];
  return [
    ['Physical', products.length + others.length],
    ['Digital', digital.length],
    ['On Etsy', new Set(listings.filter((id) => id !== undefined)).size],
  ];
}
