/*
 * Answers the calls of EtsyService from memory. createMockService makes the state, and rulesOver
 * closes over it and gives one synchronous function for each operation. Each of these is wrapped
 * in an async function that goes through answer, where the call is recorded and planned faults
 * take effect. Operations on a shop first resolve the connection, and those on a listing then find
 * it among that shop's listings and leave its own rules to mock-listings. Answers are new objects
 * or copies, so changing one doesn't change the state.
 */
import type { EtsyConnection } from '@vantelle/host-bridge';
import { EtsyError } from './errors.ts';
import {
  attach,
  checkBody,
  checkPublishing,
  questionsOf,
  refusal,
  setAttribute,
  setInventory,
  titleOf,
  typeOf,
  urlOf,
  writeQuestions,
  type MockListing,
} from './mock-listings.ts';
import { ensureEntry } from './mock-setup.ts';
import { EMPTY_SETUP, MOCK_ATTRIBUTES, MOCK_SECTIONS, MOCK_SETUP, MOCK_TAXONOMY } from './mock-shop.table.ts';
import type { EtsyService, ShopSetup } from './service.ts';

export type MockOperation = Exclude<keyof EtsyService, 'kind'>;

/** What the invented Etsy holds. */
export interface MockState {
  readonly connections: EtsyConnection[];
  readonly listings: Map<number, MockListing>;
  /** The listing that each operation has made. */
  readonly operations: Map<string, number>;
  readonly setup: ShopSetup;
  /** What the shop sells in. */
  currency: string;
  /** Every question, in order. */
  readonly calls: { name: MockOperation; args: unknown[] }[];
}

/** What can go wrong with an answer. Each fault happens once. */
export interface MockFaults {
  /** The next call fails and does nothing. */
  failNext(name: MockOperation, failure: Error): void;
  /** The next call does its work, and its answer is lost. */
  loseResponse(name: MockOperation): void;
}

/** A shop that lives in this run's memory and talks to nobody. It keeps to Etsy's rules. */
export interface MockEtsyService extends EtsyService {
  readonly state: MockState;
  readonly faults: MockFaults;
}

export interface MockOptions {
  /** The clock, in milliseconds. */
  now?: () => number;
  shopId?: number;
  shopName?: string;
  setup?: ShopSetup;
}

/**
 * The parameters of the service, but answers without their promise. The rules run synchronously,
 * so one call has finished its reads and writes before another can begin.
 */
type Rules = {
  [Name in MockOperation]: (...args: Parameters<EtsyService[Name]>) => Awaited<ReturnType<EtsyService[Name]>>;
};

/**
 * One counter starts here and numbers attempts, connections, listings, uploads, questions and new
 * setup entries alike.
 */
const FIRST_ID = 1001;
const SCOPES = ['listings_r', 'listings_w', 'shops_r'];
/**
 * 'op_12345678' has 11 characters and passes, while 'op_1' is too short. Only createDraft asks for
 * this form.
 */
const OPERATION_ID = /^[\w-]{8,64}$/;

/**
 * The environment is read when a service is made without a setup of its own, not when the module
 * loads.
 */
const usualSetup = (): ShopSetup =>
  process.env.PELLU_ETSY_MOCK_EMPTY_SHOP === '1' ? EMPTY_SETUP : MOCK_SETUP;

/** Etsy's rules over the state: what each operation refuses, changes and answers. */
function rulesOver(state: MockState, { now, shopId, shopName }: Required<Omit<MockOptions, 'setup'>>): Rules {
  // Connections that were begun but not completed, by attempt. They are kept out of state, so
  // status doesn't show them.
  const pending = new Map<string, EtsyConnection>();
  // One below the first id, because newId raises it before returning it.
  let lastId = FIRST_ID - 1;
  const newId = (): number => ++lastId;
  const time = (): string => new Date(now()).toISOString();

  const connectionOf = (connectionId: string): EtsyConnection => {
    const found = state.connections.find((connection) => connection.connectionId === connectionId);
    if (!found) throw refusal('NOT_CONNECTED');
    return found;
  };
  const listingOf = (connectionId: string, listingId: number): MockListing => {
    const shop = connectionOf(connectionId).shopId;
    // A Map compares keys without converting them, so an id that comes as the text '1003' must
    // become a number to be found.
    const found = state.listings.get(Number(listingId));
    // Covers a listing that doesn't exist and one of another shop in a single check, and the
    // caller gets the same refusal for both.
    if (found?.shopId !== shop) throw refusal('LISTING_NOT_FOUND');
    return found;
  };

  return {
    status: () => {
      const connections = structuredClone(state.connections);
      return { available: true, mode: 'public', connected: connections.length > 0, connections };
    },
    connect: () => {
      const attempt = `pending_${newId()}`;
      const made = { shopId, shopName, connectedAt: time(), lastSyncAt: null, scopes: [...SCOPES] };
      // Takes a second id, so the first connect of a service gives pending_1001 and conn_1002.
      pending.set(attempt, { connectionId: `conn_${newId()}`, ...made });
      return { authorizeUrl: null, pending: attempt };
    },
    completeConnect: (attempt) => {
      const connection = pending.get(attempt);
      if (!connection) return { done: false };
      // An attempt can be completed once. Completing it again finds nothing and answers done:
      // false.
      pending.delete(attempt);
      const others = state.connections.filter((other) => other.shopId !== connection.shopId);
      // The array is emptied and refilled in place, since the state holds it as readonly and the
      // other operations read this same array. An earlier connection to the same shop drops out,
      // and its id is refused from then on.
      state.connections.splice(0, Infinity, ...others, connection);
      return { done: true, connection: { ...connection } };
    },
    disconnect: (connectionId) => {
      const at = state.connections.findIndex((connection) => connection.connectionId === connectionId);
      // Only the connection goes. Listings are tied to the shopId, so a later connection to the
      // same shop finds them again.
      if (at >= 0) state.connections.splice(at, 1);
      return { disconnected: at >= 0 };
    },
    getShop: (connectionId) => {
      connectionOf(connectionId).lastSyncAt = time();
      return { shopId, shopName, url: `https://www.etsy.com/shop/${shopName}`, currency: state.currency };
    },
    listListings: (connectionId, { state: wanted, limit, offset = 0 } = {}) => {
      const shop = connectionOf(connectionId).shopId;
      const all = [...state.listings.values()].filter((listing) => listing.shopId === shop);
      const found = all.filter((listing) => !wanted || listing.state === wanted);
      // A limit that is missing or 0 becomes 25, and none exceeds 100. With 130 listings found,
      // offset 20 and limit 500 show 100 of them, while count still says 130.
      const shown = found.slice(offset, offset + Math.min(limit || 25, 100));
      const results = shown.map((listing) => {
        // Inside this callback now is the listing's state and hides the clock of the same name.
        const { listingId, state: now, updatedAt } = listing;
        return {
          listingId,
          updatedAt,
          state: now,
          title: titleOf(listing),
          type: typeOf(listing),
          url: urlOf(listing),
        };
      });
      return { count: found.length, results };
    },
    getTaxonomy: (connectionId) => {
      // Called for its refusal alone: without a connection there is no answer, though the
      // categories don't depend on the shop.
      connectionOf(connectionId);
      return structuredClone(MOCK_TAXONOMY);
    },
    createDraft: (connectionId, { operationId, designId, listing: body }) => {
      const { shopId: shop } = connectionOf(connectionId);
      if (!OPERATION_ID.test(String(operationId)))
        throw refusal('INVALID_LISTING', 'operationId missing or malformed');
      // No listing has the id 0, so an unknown operation finds nothing. A known one is answered
      // before the body is checked, so a retry after a lost answer gets its listing whatever body
      // it brings.
      const made = state.listings.get(state.operations.get(operationId) ?? 0);
      if (made) return { listingId: made.listingId, url: urlOf(made), state: 'draft', reconciled: true };
      checkBody(body);
      const listing: MockListing = {
        listingId: newId(),
        shopId: shop,
        designId,
        state: 'draft',
        updatedAt: time(),
        body: structuredClone(body),
        images: [],
        files: [],
        videos: [],
        questions: [],
        revision: 1,
        inventory: null,
        attributes: {},
      };
      // Nothing is stored until checkBody has passed, so an operationId whose body was refused can
      // be used again with a corrected one.
      state.listings.set(listing.listingId, listing);
      state.operations.set(operationId, listing.listingId);
      return { listingId: listing.listingId, url: urlOf(listing), state: 'draft', reconciled: false };
    },
    getOperation: (connectionId, operationId) => {
      connectionOf(connectionId);
      // Only createDraft records operations, so the operationId of an upload is answered as
      // unknown unless a draft used it too.
      const listingId = state.operations.get(operationId);
      return listingId === undefined ? { state: 'unknown' } : { state: 'succeeded', listingId };
    },
    getSetup: (connectionId) => {
      connectionOf(connectionId);
      return structuredClone(state.setup);
    },
    ensureSetup: (connectionId, request) => {
      connectionOf(connectionId);
      // The request is copied because parts of it may become an entry of the stored setup.
      return ensureEntry(state.setup, structuredClone(request), newId);
    },
    setInventory: (connectionId, { listingId, inventory }) => {
      setInventory(listingOf(connectionId, listingId), inventory);
      return { listing_id: listingId, products: structuredClone(inventory.offerings) as [] };
    },
    getAttributes: (connectionId) => {
      connectionOf(connectionId);
      return { properties: structuredClone(MOCK_ATTRIBUTES) };
    },
    setAttribute: (connectionId, write) => {
      setAttribute(listingOf(connectionId, write.listingId), write);
      return { listing_id: write.listingId, property_id: write.propertyId };
    },
    getSections: (connectionId) => {
      connectionOf(connectionId);
      return structuredClone(MOCK_SECTIONS);
    },
    uploadImage: (connectionId, image) =>
      attach.image(listingOf(connectionId, image.listingId), image, newId),
    uploadFile: (connectionId, file) => attach.file(listingOf(connectionId, file.listingId), file, newId),
    uploadVideo: (connectionId, video) =>
      attach.video(listingOf(connectionId, video.listingId), video, newId),
    getPersonalization: (connectionId, listingId) => questionsOf(listingOf(connectionId, listingId)),
    updatePersonalization: (connectionId, write) => {
      const listing = listingOf(connectionId, write.listingId);
      writeQuestions(listing, write, newId);
      // Read after the write, so the answer carries the new version and the ids of new questions,
      // which the next write needs.
      return questionsOf(listing);
    },
    publish: (connectionId, { listingId, confirmFee }) => {
      const listing = listingOf(connectionId, listingId);
      // Must come before the assignment, so that a refused listing keeps its state and its time.
      checkPublishing(listing, confirmFee);
      Object.assign(listing, { state: 'active', updatedAt: time() });
      return { listingId: listing.listingId, state: 'active', url: urlOf(listing) };
    },
  };
}

/** An invented shop for trying the way to Etsy without one. */
export function createMockService({
  now = Date.now,
  shopId = 5_550_001,
  shopName = 'MockPaperStudio',
  setup = usualSetup(),
}: MockOptions = {}): MockEtsyService {
  // The setup is copied because ensureSetup adds to its lists. Without the copy, entries made in
  // one service would show up in the shared tables and in every service made after it.
  const state: MockState = {
    connections: [],
    listings: new Map(),
    operations: new Map(),
    calls: [],
    setup: structuredClone(setup),
    currency: 'USD',
  };
  // Holds one failure for each operation, so a second failNext before the call replaces the first.
  const failures = new Map<MockOperation, Error>();
  const lost = new Set<MockOperation>();
  const rules = rulesOver(state, { now, shopId, shopName });

  const answer = (name: MockOperation, args: unknown[]): unknown => {
    // Recorded before anything can fail, so refused and failed calls are listed, too. The
    // arguments are not copied: an object that the caller changes later appears changed here.
    state.calls.push({ name, args });
    const failure = failures.get(name);
    // Deleting tells whether a fault was planned and uses it up in the same step. The rule isn't
    // run, so the state stays as it was.
    if (failures.delete(name)) throw failure;
    const answered = (rules[name] as (...given: unknown[]) => unknown)(...args);
    // Reached only if the rule didn't throw. A call that is refused leaves the planned loss in
    // place for the next one that succeeds.
    if (!lost.delete(name)) return answered;
    throw new EtsyError('NETWORK', { detail: `mock: ${name} succeeded but its response was dropped` });
  };
  // The wrapper is async so that whatever a rule throws reaches the caller as a rejected promise,
  // as it would from a remote service.
  const operations = Object.keys(rules).map((name) => [
    name,
    async (...args: unknown[]) => answer(name as MockOperation, args),
  ]);
  const faults: MockFaults = {
    failNext: (name, failure) => void failures.set(name, failure),
    loseResponse: (name) => void lost.add(name),
  };
  return { kind: 'mock', ...(Object.fromEntries(operations) as Omit<EtsyService, 'kind'>), state, faults };
}
