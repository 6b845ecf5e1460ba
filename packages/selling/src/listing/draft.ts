import { splitAtCommas } from '@vantelle/design-format/fold-text';
import { line, paragraphs } from '@vantelle/design-format/record-fields';
import { list, oneOf, record } from '@vantelle/design-format/records';
import { LISTING } from './limits.ts';
import type { ItemOption, OptionRow } from './options.ts';
import { DEFAULT_OPTIONS, type PackageOptions } from './package-options.ts';
import type { SupplierRecord } from './supplier-record.ts';

/** Files to download, a file that is made after the order, or an item that is posted. */
export const PRODUCT_TYPES = ['instant_download', 'made_to_order', 'physical'] as const;
export type ProductType = (typeof PRODUCT_TYPES)[number];

export const DRAFT_VERSION = 1;
/** The stock of a new listing. */
export const NEW_QUANTITY = 999;

/** What the seller says of the product. */
export interface ListingFacts {
  product: string;
  theme: string;
  occasion: string;
  recipient: string;
  size: string;
  format: string;
  keywords: string[];
  /** The item in the seller's own words, for an AI's prompt only. */
  describe?: string;
}

/** An attribute of the category: Etsy's ids with the words that they stand for. */
export interface ListingAttribute {
  propertyId: number;
  name: string;
  valueIds: number[];
  values: string[];
  scaleId: number | null;
}

export interface ListingPhoto {
  kind: string;
  name: string;
  include: boolean;
  /** From 1; the first is the listing's main photo. */
  rank: number;
  altText: string;
}

export interface ListingFile {
  kind: string;
  name: string;
  include: boolean;
  bytes: number;
}

export interface ListingVideo {
  name: string;
  bytes: number;
}

/** A question for the buyer, with what the listing's text says of it. */
export interface ListingQuestion {
  question_text: string;
  question_type: string;
  required: boolean;
  /** What buyers read under the question. */
  instructions?: string;
  options?: string[];
  max_allowed_characters?: number;
  /** What an answer costs, in the shop's money. */
  add_on_price?: number;
}

/** A design's Etsy listing before Etsy has seen it: the same in the builder, in its file and for the shop. */
export interface ListingDraft {
  version: typeof DRAFT_VERSION;
  designId: string;
  productType: ProductType;
  facts: ListingFacts;
  title: string;
  description: string;
  /** In the shop's currency. */
  price: number | null;
  quantity: number;
  taxonomyId: number | null;
  taxonomyPath: string;
  tags: string[];
  materials: string[];
  whoMade: string;
  whenMade: string;
  isSupply: boolean;
  autoRenew: boolean;
  shippingProfileId: number | null;
  returnPolicyId: number | null;
  readinessStateId: number | null;
  productionPartnerId: number | null;
  shopSectionId: number | null;
  /** Counts only without item options. */
  sku: string;
  itemWeight: number | null;
  itemWeightUnit: string;
  itemLength: number | null;
  itemWidth: number | null;
  itemHeight: number | null;
  itemDimensionsUnit: string;
  attributes: ListingAttribute[];
  options: ItemOption[];
  optionRows: OptionRow[];
  supplier: SupplierRecord | null;
  videos: ListingVideo[];
  images: ListingPhoto[];
  files: ListingFile[];
  packageOptions: PackageOptions;
  /** Links for files which Etsy can't deliver, as they are typed, by the file's name. */
  driveLinks: Record<string, string>;
  personalization: { questions: ListingQuestion[] };
}

const FACTS = ['product', 'theme', 'occasion', 'recipient', 'size', 'format'] as const;
const LONGEST_FACT = 60;
const MOST_KEYWORDS = 20;
const LONGEST_DESCRIPTION = 1500;

/** The seller's facts made from anything; keywords may come as one text with commas. */
export function normaliseFacts(value: unknown): ListingFacts {
  const sent = record(value);
  const facts = Object.fromEntries(FACTS.map((name) => [name, line(sent[name], LONGEST_FACT)]));
  const typed = typeof sent.keywords === 'string' ? splitAtCommas(sent.keywords) : list(sent.keywords);
  const keywords = typed.map((keyword) => line(keyword, LONGEST_FACT)).filter(Boolean);
  const words = typeof sent.describe === 'string' ? sent.describe.replace(/[^\S\n\r]*(\r\n?|\n)/g, '\n') : '';
  const describe = paragraphs(words.replace(/\n{3,}/g, '\n\n'), LONGEST_DESCRIPTION);
  return {
    ...(facts as Omit<ListingFacts, 'keywords'>),
    keywords: keywords.slice(0, MOST_KEYWORDS),
    ...(describe && { describe }),
  };
}

/** Etsy's range of years for something made in a year; the newest range for a later one. */
export function currentWhenMade(
  year = new Date().getFullYear(),
  ranges: readonly string[] = LISTING.whenMade,
): string {
  const years = ranges.filter((range) => /^\d{4}_\d{4}$/.test(range));
  const holding = years.find((range) => {
    const [from, to] = range.split('_').map(Number);
    return year >= from! && year <= to!;
  });
  return holding ?? years[0] ?? 'made_to_order';
}

/** What a listing of a kind says of when its item was made, unless the seller says otherwise. */
export const usualWhenMade = (productType: ProductType): string =>
  productType === 'instant_download' ? currentWhenMade() : 'made_to_order';

/**
 * Whether buyers download files that are uploaded with the listing. Those of a listing that is made to order show a sample's
 * words: each buyer gets their own after the order.
 */
export const hasUploads = ({ productType }: ListingDraft): boolean => productType === 'instant_download';

interface NewDraft {
  designId?: string;
  productType?: unknown;
  facts?: unknown;
  packageOptions?: PackageOptions;
}

/** The draft of a design that has none yet. */
export function createDraft({
  designId = '',
  productType,
  facts,
  packageOptions,
}: NewDraft = {}): ListingDraft {
  const kind = oneOf(productType, PRODUCT_TYPES, 'instant_download');
  return {
    version: DRAFT_VERSION,
    designId,
    productType: kind,
    facts: normaliseFacts(facts),
    title: '',
    description: '',
    price: null,
    quantity: NEW_QUANTITY,
    taxonomyId: null,
    taxonomyPath: '',
    tags: [],
    materials: [],
    whoMade: 'i_did',
    whenMade: usualWhenMade(kind),
    isSupply: false,
    autoRenew: false,
    ...NOTHING_OF_THE_SHOP,
    ...NO_MEASURES,
    attributes: [],
    options: [],
    optionRows: [],
    supplier: null,
    videos: [],
    images: [],
    files: [],
    packageOptions: packageOptions ?? { ...DEFAULT_OPTIONS },
    driveLinks: {},
    personalization: { questions: [] },
  };
}

const NOTHING_OF_THE_SHOP = {
  shippingProfileId: null,
  returnPolicyId: null,
  readinessStateId: null,
  productionPartnerId: null,
  shopSectionId: null,
  sku: '',
};

const NO_MEASURES = {
  itemWeight: null,
  itemWeightUnit: 'oz',
  itemLength: null,
  itemWidth: null,
  itemHeight: null,
  itemDimensionsUnit: 'in',
};
