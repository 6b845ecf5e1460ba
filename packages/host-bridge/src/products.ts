import type { CatalogueChoice } from '@vantelle/selling/products/catalogue-choice';
import type {
  FamilyMember,
  FamilyRecord,
  FulfillmentProvider,
  ProductIssue,
  ProductRecord,
  ProductSummary,
  ProductTypeRecord,
  TypeOption,
} from '@vantelle/selling/products/index';
import { providerOperations, type OrRefusal } from './product-provider.ts';

/** A product as windows get it. What they send back may hold the added fields, too. */
export interface WindowProduct extends ProductRecord {
  /** The designs that it prints, in the order of its artwork; a name is null once the design is gone. */
  designs: { position: string; designId: string; name: string | null; cover: string | null }[];
  /** What it still lacks. */
  issues: ProductIssue[];
  vantelleMayWriteListing: boolean;
}

/** A product as lists show it, without its variants: with those, a long list would take long to send. */
export interface ProductCard extends Pick<
  WindowProduct,
  'id' | 'name' | 'status' | 'marketplace' | 'designs' | 'issues' | 'modifiedAt' | 'familyId' | 'role'
> {
  summary: ProductSummary;
  /** What it sells for, in words; empty while no price is set. */
  prices: string;
}

export interface WindowFamily extends FamilyRecord {
  members: (FamilyMember & { designName: string | null; cover: string | null })[];
}

/** What is known here of a design's listings on Etsy. */
export interface EtsyNotes {
  /** Sent from here as a draft, and not published since. */
  isDraft: boolean;
  /** It has ended or sold out there, was switched off, or deleted. */
  hasEnded: boolean;
  /** It was to be published, and nobody knows yet whether it is live. */
  isAwaited: boolean;
  /** Earlier listings of the design that buyers may still see. */
  alsoLive: number[];
}

/** A design that is on Etsy, or on its way there, without a product. */
export type EtsyDesignEntry = { designId: string; name: string; cover: string | null } & (
  | ({ state: 'listed'; listingId: number; url: string; linkedAt: string } & EtsyNotes)
  | { state: 'draft'; filesReady: boolean; savedAt: string | null }
);

/** All that is for sale, each list with the newest first. */
export interface ProductList {
  products: ProductCard[];
  families: WindowFamily[];
  digital: EtsyDesignEntry[];
  physicalListings: EtsyDesignEntry[];
  /** The files of products that can't be read, by their places in the library's folder. */
  damaged: string[];
}

export interface NewProductOptions {
  designId: string;
  /** Empty: the design's name. */
  name?: string;
  /** One of the two. */
  category?: string;
  productTypeId?: string;
  /** Absent: to be decided later. */
  providerType?: FulfillmentProvider;
  /** Takes every known maker, also one that windows don't offer. */
  anyProviderType?: boolean;
}

export interface NewFamilyOptions {
  name: string;
  theme?: string;
  occasion?: string;
  defaultProviderType?: FulfillmentProvider;
  members: { role: string; designId: string }[];
}

/** What one variant costs and earns, in the currency's smallest unit. */
export interface CostLine {
  variantId: string;
  priceMinor: number;
  enabled: boolean;
  /** Who says what it costs. */
  source: FulfillmentProvider;
  /** Absent until it is known, as is the margin. */
  costMinor?: number;
  /** Before shipping, fees and tax. */
  grossMarginMinor?: number;
}

export interface ListedProductType extends ProductTypeRecord {
  /** How many products were made from it. */
  usedBy: number;
}

/** What a window sends of a catalogue choice. */
export type ChosenProduct = Pick<CatalogueChoice, 'blueprintId' | 'printProviderId'> & {
  variants: Pick<CatalogueChoice['variants'][number], 'providerVariantId' | 'options'>[];
};

/** Amounts in the currency's smallest unit, by variant. */
type Amounts = Record<string, number>;

/** Nothing here makes, changes or publishes anything at a provider or on Etsy. */
export type ProductChannels = {
  'products:list': () => OrRefusal<ProductList>;
  'products:get': (id: string) => OrRefusal<WindowProduct>;
  'products:create': (options: NewProductOptions) => OrRefusal<WindowProduct>;
  'products:save': (product: ProductRecord) => OrRefusal<WindowProduct>;
  'products:remove': (id: string) => OrRefusal<{ removed: boolean }>;
  'products:duplicate': (id: string) => OrRefusal<WindowProduct>;
  'products:forDesign': (designId: string) => OrRefusal<{ products: WindowProduct[] }>;
  'products:setFulfillment': (id: string, provider: FulfillmentProvider) => OrRefusal<WindowProduct>;
  'products:setPrices': (id: string, prices: Amounts) => OrRefusal<WindowProduct>;
  'products:setOptions': (id: string, options: TypeOption[]) => OrRefusal<WindowProduct>;
  'products:choosePrintify': (id: string, choice: ChosenProduct) => OrRefusal<WindowProduct>;
  /** A text has one variant on each line. */
  'products:manual:setVariants': (id: string, lines: string | string[]) => OrRefusal<WindowProduct>;
  'products:manual:setCosts': (id: string, costs: Amounts) => OrRefusal<WindowProduct>;
  /** Takes a listing's address or number; an empty text unlinks it. */
  'products:manual:linkListing': (id: string, listing: string) => OrRefusal<WindowProduct>;
  'products:manual:recordOrder': (id: string, reference: string) => OrRefusal<WindowProduct>;
  /** Null while nobody can know them. */
  'products:costs': (id: string) => OrRefusal<CostLine[] | null>;
};

export type FamilyChannels = {
  'families:create': (options: NewFamilyOptions) => OrRefusal<FamilyRecord>;
  'families:save': (family: FamilyRecord) => OrRefusal<FamilyRecord>;
  /** Its products stay, as products of their own. */
  'families:remove': (id: string) => OrRefusal<{ removed: boolean }>;
  /** Answers the role's product when there is one already. */
  'families:createProduct': (id: string, role: string, category: string) => OrRefusal<WindowProduct>;
};

export type ProductTypeChannels = {
  'productTypes:list': (options?: { archived?: boolean }) => OrRefusal<ListedProductType[]>;
  'productTypes:save': (type: Partial<ProductTypeRecord>) => OrRefusal<ProductTypeRecord>;
  'productTypes:archive': (id: string, archived: boolean) => OrRefusal<ProductTypeRecord>;
  'productTypes:duplicate': (id: string) => OrRefusal<ProductTypeRecord>;
  'productTypes:remove': (id: string) => OrRefusal<{ removed: true }>;
};

export const productOperations = {
  products: {
    list: 'products:list',
    get: 'products:get',
    create: 'products:create',
    save: 'products:save',
    remove: 'products:remove',
    duplicate: 'products:duplicate',
    forDesign: 'products:forDesign',
    setFulfillment: 'products:setFulfillment',
    setPrices: 'products:setPrices',
    setOptions: 'products:setOptions',
    choosePrintify: 'products:choosePrintify',
    manualSetVariants: 'products:manual:setVariants',
    manualSetCosts: 'products:manual:setCosts',
    linkListing: 'products:manual:linkListing',
    recordOrder: 'products:manual:recordOrder',
    costs: 'products:costs',
    createFamily: 'families:create',
    saveFamily: 'families:save',
    removeFamily: 'families:remove',
    createFamilyProduct: 'families:createProduct',
    types: 'productTypes:list',
    saveType: 'productTypes:save',
    archiveType: 'productTypes:archive',
    duplicateType: 'productTypes:duplicate',
    removeType: 'productTypes:remove',
    ...providerOperations,
  },
} as const;
