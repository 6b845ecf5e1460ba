import type { EtsyLink, PrintSize } from '@vantelle/design-format';
import type { ListingDraft, ListingFacts, ProductType } from '@vantelle/selling/listing/draft';
import type { Validation } from '@vantelle/selling/listing/issues';
import type { ItemOption } from '@vantelle/selling/listing/options';
import type { StagedFiles, StagedPhoto } from './etsy-files.ts';
import type { Declined, OrEtsyRefusal } from './etsy-refusal.ts';

/** What a design is, as its listing speaks of it. */
export interface ListedDesign {
  name: string;
  /** The printed size as buyers read it; null without one. */
  print: PrintSize | null;
  pixels: { width: number; height: number };
  pages: number;
  /** Why it can't be sold as a listing; null when it can. */
  refusal: string | null;
}

export interface OpenedListing {
  draft: ListingDraft;
  /** False for a design that is being listed for the first time. */
  isStored: boolean;
  link: EtsyLink | null;
  facts: ListedDesign;
  /** Null while nothing is prepared. */
  files: (StagedFiles & { preparedAt: string }) | null;
  images: StagedPhoto[];
  /** What was made before the design changed, or before the listing promised something else. */
  stale: { images: boolean; files: boolean };
  /** Etsy's values of two fields, in its order. */
  enums: { whoMade: readonly string[]; whenMade: readonly string[] };
}

/** What an AI's reply has for a listing; empty where it has nothing. */
export interface AiFields {
  title: string;
  description: string;
  tags: string[];
  materials: string[];
  category: string;
  options: ItemOption[];
  facts: Omit<ListingFacts, 'size' | 'describe'>;
  attributes: { name: string; values: string[] }[];
  altTexts: { photo: string; alt: string }[];
}

export type AiReading = { ok: true; fields: AiFields; notes: string[] } | { ok: false; problems: string[] };

/** An attribute of the category, as an AI is told of it. */
export interface OfferedAttribute {
  name: string;
  multi: boolean;
  values: string[];
}

export type EtsyListingChannels = {
  'etsy:open': (designId: string) => OrEtsyRefusal<OpenedListing>;
  /**
   * `before` is the draft as the window last knew it stored. Fields that another computer has changed since, and the window hasn't,
   * stay: they are the answer's `theirs`. Where both have, the window's count, and the seller is told where the others are kept.
   */
  'etsy:draft:save': (
    designId: string,
    draft: ListingDraft,
    before?: ListingDraft | null,
  ) => OrEtsyRefusal<{ saved: true; validation: Validation; theirs?: Partial<ListingDraft> }>;
  /** Ideas for titles, shortest first; none before the facts name a product. */
  'etsy:titles': (facts: ListingFacts, productType: ProductType) => { titles: string[] };
  /** Ideas for tags that the listing doesn't have. */
  'etsy:assist': (facts: ListingFacts, tags: string[], productType: ProductType) => { tags: string[] };
  /** Forgets the listing here; on Etsy it stays. */
  'etsy:listing:remove': (
    designId: string,
  ) => OrEtsyRefusal<{ removed: boolean; wasOnEtsy: boolean; listingId: number | null }>;
  /** Opens the design's listing on Etsy in the browser. */
  'etsy:open-listing': (designId: string) => OrEtsyRefusal<{ opened: true }>;
};

export type EtsyAiChannels = {
  'etsy:ai:prompt': (
    designId: string,
    words: string[],
    extras?: { attributes?: OfferedAttribute[] },
  ) => OrEtsyRefusal<{ prompt: string }>;
  'etsy:ai:read': (reply: string, productType: ProductType) => OrEtsyRefusal<AiReading>;
  /** Puts a picture of the first page on the clipboard. */
  'etsy:ai:picture': (designId: string) => OrEtsyRefusal<{ copied: boolean } | Declined>;
};
