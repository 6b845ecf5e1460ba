import type { ProductType } from '@vantelle/selling/listing/draft';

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

const WHO_MADE: Readonly<Record<string, string>> = {
  i_did: 'I did',
  someone_else: 'Another company or person',
  collective: 'A member of my shop',
};

export const whoLabel = (value: string): string => WHO_MADE[value] ?? value;

/** Etsy's range of years as people write it: "2010–2019", "Before 2007", "1990s". */
export function whenLabel(value: string): string {
  if (value === 'made_to_order') return 'Made to order';
  return value.replace(/^before_/, 'Before ').replace('_', '–');
}
