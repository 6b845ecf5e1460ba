import type { OrEtsyRefusal } from './etsy-refusal.ts';

/** A connected shop. */
export interface EtsyConnection {
  connectionId: string;
  shopId: number;
  shopName: string;
  /** ISO 8601, as the next. */
  connectedAt: string;
  lastSyncAt: string | null;
  /** What the seller has allowed. */
  scopes: string[];
}

/** Whether a shop can be connected; without a service there is only the road by hand. */
export interface EtsyStatus {
  kind: 'unavailable' | 'mock' | 'remote';
  /** Whether the seller may connect a shop and send listings now. */
  available: boolean;
  /** "owner-test" and "limited": the service is open to its owner only, who this is or isn't. */
  mode: 'off' | 'public' | 'owner-test' | 'limited' | 'unreachable';
  connected: boolean;
  connections: EtsyConnection[];
  /** The seller has to allow access again. */
  needsReconsent?: boolean;
}

export interface SetupChoice {
  id: number;
  label: string;
}

/** What the shop has for items that are posted. */
export interface SetupChoices {
  shippingProfiles: SetupChoice[];
  returnPolicies: SetupChoice[];
  readinessStates: SetupChoice[];
  productionPartners: SetupChoice[];
}

/** A new entry of the shop's setup as the seller fills it in. */
export type SetupForm =
  | {
      kind: 'shipping';
      title: string;
      /** Two capital letters, as the next country. */
      originCountry: string;
      originPostalCode: string;
      destinationCountry: string;
      primaryCost: number | null;
      secondaryCost: number | null;
      minDeliveryDays: number | null;
      maxDeliveryDays: number | null;
    }
  | { kind: 'returns'; acceptsReturns: boolean; acceptsExchanges: boolean; returnDeadline: number | null }
  | {
      kind: 'processing';
      readinessState: string;
      minProcessingTime: number | null;
      maxProcessingTime: number | null;
      processingTimeUnit: string;
    };

export interface AttributeProperty {
  id: number;
  name: string;
  required: boolean;
  multi: boolean;
  /** The most values; 0 when Etsy names no limit. */
  max: number;
  values: { id: number; name: string; scaleId: number | null }[];
}

export interface AttributeChoices {
  properties: AttributeProperty[];
  /** How many have no fixed values: the seller types those on Etsy. */
  leftOut: number;
}

export interface ShopSection {
  id: number;
  title: string;
}

export type EtsyShopChannels = {
  'etsy:status': (options?: { fresh?: boolean }) => OrEtsyRefusal<EtsyStatus>;
  /** Waits until the seller has approved in the browser, ten minutes at most. */
  'etsy:connect': () => OrEtsyRefusal<{ connection: EtsyConnection }>;
  'etsy:disconnect': (connectionId: string) => OrEtsyRefusal<{ disconnected: boolean; note?: string }>;
  /** The shop's money; null when Etsy doesn't say. */
  'etsy:currency': (connectionId: string) => OrEtsyRefusal<{ currency: string | null }>;
  'etsy:taxonomy': (connectionId?: string) => OrEtsyRefusal<{ nodes: { id: number; path: string }[] }>;
  'etsy:setup': (connectionId?: string) => OrEtsyRefusal<SetupChoices>;
  'etsy:setup:create': (
    connectionId: string | undefined,
    form: SetupForm,
  ) => OrEtsyRefusal<{ id: number; created: boolean } | { problems: string[] }>;
  'etsy:attributes': (
    connectionId: string | undefined,
    categoryId: number,
  ) => OrEtsyRefusal<AttributeChoices>;
  'etsy:sections': (connectionId?: string) => OrEtsyRefusal<{ sections: ShopSection[] }>;
};
