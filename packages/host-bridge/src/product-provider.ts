import type { OfferedVariant } from '@vantelle/selling/products/catalogue-choice';
import type { PersonalizationMode } from '@vantelle/selling/products/choices';
import type { Refusal } from './contract.ts';

/** A refusal of these channels; `issues` are the problems in words, when there are several. */
export interface ProductRefusal extends Refusal {
  error: Refusal['error'] & { issues?: string[] };
}

export type OrRefusal<Answer> = Answer | ProductRefusal;

/** Whether this run can talk to its print-on-demand provider, and what may be told of the account. */
export interface ProviderStatus {
  kind: 'printify' | 'mock' | 'unavailable';
  /** False when there is no provider to talk to. */
  available: boolean;
  connected: boolean;
  /** Why it isn't connected, as a sentence. */
  reason?: string;
  connectedAt?: string;
  expiresAt?: string;
  /** What the account's token may do, such as "shops.read". */
  scopes?: string[];
  /** Whole days until the token expires; below zero once it has. */
  daysLeft?: number;
  expiresSoon?: boolean;
}

export interface ShopSummary {
  id: string;
  title: string;
  /** Where the shop sells, such as "etsy". */
  salesChannel: string;
}

/** A base product of the catalogue. Its picture's address is one that pages can load. */
export interface BlueprintSummary {
  id: number;
  title: string;
  brand: string;
  model: string;
  image: string | null;
}

export interface CatalogEntry extends BlueprintSummary {
  /** Whom a shirt is for. */
  audience?: 'baby' | 'toddler' | 'youth' | 'adult';
  /** The ways in which it can be personalised. */
  personalization: PersonalizationMode[];
}

/** Someone who prints a base product. */
export interface PrintProviderSummary {
  id: number;
  title: string;
  location: string;
}

export interface CatalogVariant extends OfferedVariant {
  title: string;
  /** How it can be printed, where the provider says. */
  decorationMethods?: string[];
}

interface ShippingCost {
  costMinor: number;
  /** Empty when the provider names none. */
  currency: string;
}

export interface ShippingProfile {
  variantIds: number[];
  firstItem: ShippingCost;
  additionalItems: ShippingCost;
  countries: string[];
}

/** A print provider's published shipping. */
export interface ShippingInfo {
  handlingTime: { value: number | null; unit: string } | null;
  profiles: ShippingProfile[];
  methods: string[];
}

/** What may be known of a kept Merchize credential; never the credential. */
export interface MerchizeFacts {
  savedAt: string;
  host: string;
  expiresAt?: string;
}

export interface MerchizeStatus {
  available: boolean;
  saved: MerchizeFacts | null;
}

/** What a provider's catalogue and account say. All of it only reads there. */
export type ProviderChannels = {
  'products:status': () => OrRefusal<ProviderStatus>;
  'products:shops': () => OrRefusal<ShopSummary[]>;
  /** The words count for custom products only. */
  'products:catalog': (category: string, search?: string) => OrRefusal<CatalogEntry[]>;
  'products:printProviders': (blueprintId: number) => OrRefusal<PrintProviderSummary[]>;
  'products:variants': (blueprintId: number, printProviderId: number) => OrRefusal<CatalogVariant[]>;
  'products:shipping': (blueprintId: number, printProviderId: number) => OrRefusal<ShippingInfo>;
};

type Connected = ProviderStatus & { shops: ShopSummary[] };

/** No answer holds a token. */
export type ConnectionChannels = {
  'products:printify:connectWithToken': (token: string) => OrRefusal<Connected>;
  /** The host reads the clipboard, so that the token never comes into a page. */
  'products:printify:connectFromClipboard': () => OrRefusal<Connected>;
  'products:printify:disconnect': () => OrRefusal<{ disconnected: true }>;
  'products:merchize:status': () => OrRefusal<MerchizeStatus>;
  'products:merchize:save': (address: string, token: string) => OrRefusal<MerchizeStatus>;
  'products:merchize:remove': () => OrRefusal<{ removed: true }>;
};

/** Their names in the window's `products`. */
export const providerOperations = {
  status: 'products:status',
  shops: 'products:shops',
  catalog: 'products:catalog',
  printProviders: 'products:printProviders',
  variants: 'products:variants',
  shipping: 'products:shipping',
  printifyConnectWithToken: 'products:printify:connectWithToken',
  printifyConnectFromClipboard: 'products:printify:connectFromClipboard',
  printifyDisconnect: 'products:printify:disconnect',
  merchizeStatus: 'products:merchize:status',
  merchizeSave: 'products:merchize:save',
  merchizeRemove: 'products:merchize:remove',
} as const;
