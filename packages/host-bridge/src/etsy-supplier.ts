import type { ItemOption, OptionRow } from '@vantelle/selling/listing/options';
import type { SupplierRecord, SupplierSource } from '@vantelle/selling/listing/supplier-record';
import type { BlueprintSummary, PrintProviderSummary, ShopSummary } from './product-provider.ts';
import type { OrEtsyRefusal } from './etsy-refusal.ts';

/** Item options taken from a print partner. */
export interface SupplierOptions {
  options: ItemOption[];
  optionRows: OptionRow[];
  /** Sentences about what was left out or guessed. */
  notes: string[];
  /** The partner's lowest price, or null. */
  price: number | null;
  /** What was written for it, where that isn't certain. */
  unreadPrice?: string;
  /** What the prices are in, where that is known. */
  currency?: string;
  supplier: SupplierRecord;
}

/** What the seller says of a partner beside its table. */
export interface SupplierDetails {
  source?: SupplierSource;
  partner?: string;
  url?: string;
  title?: string;
  description?: string;
  /** What the listing's prices are in. */
  currency?: string;
}

/** Printify can't be read, and why. */
interface NotConnected {
  connected: false;
  reason: string;
}

interface ShopProduct {
  id: string;
  title: string;
  /** How many variants are on sale. */
  variants: number;
  options: string[];
  visible: boolean;
}

interface ShopAnswer {
  connected: true;
  /** Whether the shop is an invented one. */
  mock: boolean;
  shops: ShopSummary[];
  shopId: string;
  products: ShopProduct[];
  total: number;
}

/** The account is connected and has no shop. */
interface NoShop {
  connected: true;
  shops: [];
  products: [];
  reason: string;
}

export type PrintifyPage =
  | (ShopAnswer & { page: number; lastPage: number })
  | NoShop
  | (NotConnected & { shops: []; products: [] });

export type PrintifySearch =
  /** `found` of the `searched` products match; `capped` when the shop has more than were looked at. */
  | (ShopAnswer & { query: string; found: number; searched: number; capped: boolean })
  | NoShop
  | (NotConnected & { shops: []; products: [] });

export type PrintifyCatalogue =
  | {
      connected: true;
      mock: boolean;
      query: string;
      blueprints: BlueprintSummary[];
      found: number;
      /** The catalogue's size. */
      total: number;
    }
  | (NotConnected & { blueprints: [] });

/** A catalogue product as the form for a partner's table takes it. */
export type CatalogueFill =
  | {
      connected: true;
      blueprintId: number;
      providers: PrintProviderSummary[];
      providerId: number | null;
      partner: string;
      url: string;
      title: string;
      description: string;
      table: string;
      options: string[];
      variantCount: number;
    }
  | NotConnected;

export type EtsySupplierChannels = {
  'etsy:supplier:printify': (shopId?: string, page?: number) => OrEtsyRefusal<PrintifyPage>;
  'etsy:supplier:printify:search': (
    shopId: string | undefined,
    query: string,
  ) => OrEtsyRefusal<PrintifySearch>;
  'etsy:supplier:printify:use': (shopId: string, productId: string) => OrEtsyRefusal<SupplierOptions>;
  'etsy:supplier:printify:catalog': (query: string) => OrEtsyRefusal<PrintifyCatalogue>;
  'etsy:supplier:printify:blueprint': (
    blueprintId: number,
    providerId?: number,
  ) => OrEtsyRefusal<CatalogueFill>;
  /** Reads a pasted table of variants. */
  'etsy:supplier:table': (text: string, details?: SupplierDetails) => OrEtsyRefusal<SupplierOptions>;
  'etsy:supplier:open-link': (url: string) => OrEtsyRefusal<{ opened: true }>;
};
