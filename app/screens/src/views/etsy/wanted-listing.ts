import type { ListingText } from '@vantelle/selling/products/product-record';

/** What an Etsy listing sells: an item that the seller sends, or files that the buyer downloads. */
export type SoldAs = 'physical' | 'digital';

/** What the builder is opened with. */
export interface WantedListing {
  designId: string;
  /** Without it, the listing stays the kind that it is. */
  startAs?: SoldAs;
  /** The words of a listing that has none yet. */
  words?: ListingText;
}
