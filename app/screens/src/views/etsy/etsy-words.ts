import type { ProductType } from '@vantelle/selling/listing/draft';
import { MOMENT } from '../../controls/words-and-numbers/dates.ts';

/** The kinds of listing, in the words of a seller. */
export const LISTING_KINDS: readonly { kind: ProductType; label: string; note: string }[] = [
  {
    kind: 'instant_download',
    label: 'A download',
    note: 'Buyers get the files from Etsy as soon as they have paid. Nothing is posted.',
  },
  {
    kind: 'made_to_order',
    label: 'Made to order',
    note: 'You put the buyer’s words into the design and send them the finished file.',
  },
  { kind: 'physical', label: 'A physical item', note: 'Something printed, which you or a partner posts.' },
];

/** What is said of a shop that doesn't answer, with when it last did; nothing of one that does. */
export const seenWords = (seenAt: string): string =>
  seenAt && `Your shop can’t be reached now. This is how it was on ${MOMENT.format(new Date(seenAt))}.`;
