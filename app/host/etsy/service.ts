import type { Inventory, ListingBody } from '@vantelle/selling/listing/requests';
import type { SetupRequest } from '@vantelle/selling/listing/shop-setup';
import type { EtsyConnection, EtsyQuestion, EtsyStatus, ShopSection } from '@vantelle/host-bridge';
import { EtsyError } from './errors.ts';

export type ServiceStatus = Omit<EtsyStatus, 'kind'>;

/** An attempt to connect a shop: the page on which the seller allows it, unless none is needed. */
export interface Pairing {
  authorizeUrl: string | null;
  pending: string;
  /** Seconds between two questions whether it is done. */
  pollInterval?: number;
}

export type PairingAnswer =
  | { done: true; connection: EtsyConnection }
  | { done: false; final?: false }
  | { done: false; final: true; status: string };

export interface Shop {
  shopId: number;
  shopName: string;
  url: string;
  currency: string | null;
}

export interface ListingSummary {
  listingId: number;
  title: string;
  state: string;
  type: string;
  url: string;
  updatedAt: string;
}

export interface TaxonomyNode {
  id: number;
  name: string;
  path: string[];
  children: TaxonomyNode[];
}

/** A file that goes to a listing. The same operation id attaches it once, however often it is sent. */
export interface Upload {
  listingId: number;
  operationId: string;
  path: string;
  name: string;
}

export interface ListingQuestions {
  /** As Etsy gives them: prices as money, options as records or texts. */
  questions: Record<string, unknown>[];
  version: string;
}

/** A listing's body, or a part of its setup, in Etsy's words. */
export type EtsyBody = Record<string, unknown>;

export interface ShopSetup {
  shipping_profiles: EtsyBody[];
  return_policies: EtsyBody[];
  readiness_states: EtsyBody[];
  production_partners: EtsyBody[];
}

export interface AttributeWrite {
  listingId: number;
  propertyId: number;
  valueIds: number[];
  values: string[];
  scaleId: number | null;
}

/** Everything that is asked of Etsy goes through one of these. Failures are an `EtsyError`. */
export interface EtsyService {
  readonly kind: EtsyStatus['kind'];
  status(options?: { fresh?: boolean }): Promise<ServiceStatus>;
  connect(): Promise<Pairing>;
  completeConnect(pending: string): Promise<PairingAnswer>;
  disconnect(connectionId: string): Promise<{ disconnected: boolean; note?: string }>;
  getShop(connectionId: string): Promise<Shop>;
  listListings(
    connectionId: string,
    options?: { state?: string; limit?: number; offset?: number },
  ): Promise<{ count: number; results: ListingSummary[] }>;
  getTaxonomy(connectionId: string): Promise<TaxonomyNode[]>;
  /** The same operation id never makes a second listing; `reconciled` when an earlier attempt's is found. */
  createDraft(
    connectionId: string,
    draft: { operationId: string; designId: string; listing: ListingBody },
  ): Promise<{ listingId: number; url: string; state: 'draft'; reconciled: boolean }>;
  getOperation(
    connectionId: string,
    operationId: string,
  ): Promise<{ state: 'unknown' | 'pending' | 'succeeded' | 'failed'; listingId?: number }>;
  uploadImage(
    connectionId: string,
    image: Upload & { rank: number; altText: string },
  ): Promise<{ imageId: number; rank: number }>;
  uploadFile(
    connectionId: string,
    file: Upload & { rank: number },
  ): Promise<{ fileId: number; name: string; bytes: number }>;
  getPersonalization(connectionId: string, listingId: number): Promise<ListingQuestions>;
  /** Replaces all questions; refused when the listing no longer has the expected version. */
  updatePersonalization(
    connectionId: string,
    write: { listingId: number; questions: EtsyQuestion[]; expectedVersion: string },
  ): Promise<ListingQuestions>;
  publish(
    connectionId: string,
    options: { listingId: number; confirmFee: true },
  ): Promise<{ listingId: number; state: 'active'; url: string }>;
  getSetup(connectionId: string): Promise<ShopSetup>;
  /** Finds an equal entry of the shop, or makes it. */
  ensureSetup(
    connectionId: string,
    request: SetupRequest,
  ): Promise<{ kind: SetupRequest['kind']; id: number; created: boolean }>;
  setInventory(
    connectionId: string,
    write: { listingId: number; inventory: Inventory },
  ): Promise<{ listing_id: number; products: EtsyBody[] }>;
  getAttributes(connectionId: string, taxonomyId: number): Promise<{ properties: EtsyBody[] }>;
  setAttribute(
    connectionId: string,
    write: AttributeWrite,
  ): Promise<{ listing_id: number; property_id: number }>;
  getSections(connectionId: string): Promise<ShopSection[]>;
  uploadVideo(connectionId: string, video: Upload): Promise<{ videoId: number; reconciled: boolean }>;
}

type Operation = Exclude<keyof EtsyService, 'kind' | 'status'>;

const refuse = (): Promise<never> => Promise.reject(new EtsyError('SERVICE_UNAVAILABLE'));

/** Stands in where no service is set: selling by hand needs none. */
export function createUnavailableService(): EtsyService {
  const operations: Record<Operation, () => Promise<never>> = {
    connect: refuse,
    completeConnect: refuse,
    disconnect: refuse,
    getShop: refuse,
    listListings: refuse,
    getTaxonomy: refuse,
    createDraft: refuse,
    getOperation: refuse,
    uploadImage: refuse,
    uploadFile: refuse,
    getPersonalization: refuse,
    updatePersonalization: refuse,
    publish: refuse,
    getSetup: refuse,
    ensureSetup: refuse,
    setInventory: refuse,
    getAttributes: refuse,
    setAttribute: refuse,
    getSections: refuse,
    uploadVideo: refuse,
  };
  const status = { available: false, mode: 'off', connected: false, connections: [] } as const;
  return { kind: 'unavailable', status: async () => ({ ...status, connections: [] }), ...operations };
}
