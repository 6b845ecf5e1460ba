/*
 * Turns calls about a shop's listings into requests to the relay, and the relay's snake_case
 * answers into the shapes that `EtsyService` promises. Each method packs its arguments into a
 * query or a JSON body, sends them through `relay.asShop`, which adds the stored credential or
 * fails with NOT_CONNECTED, and reads the answer field by field. Nothing is kept between calls.
 * The first argument is ignored, since the credential already names the shop.
 */
import { numeric, oneOf, text, type UnknownRecord } from '@vantelle/design-format';
import { EtsyError } from '../errors.ts';
import type { EtsyService, ListingQuestions } from '../service.ts';
import { idIn, pageIn, recordsIn, summaryIn } from './answers.ts';
import type { RelayRequests } from './requests.ts';

type ListingOperations = Pick<
  EtsyService,
  | 'listListings'
  | 'createDraft'
  | 'getOperation'
  | 'getPersonalization'
  | 'updatePersonalization'
  | 'setInventory'
  | 'setAttribute'
  | 'publish'
>;

const questionsIn = (told: UnknownRecord): ListingQuestions => ({
  questions: recordsIn(told.questions),
  version: text(told.version),
});

/** The connected shop's listings. */
export const listingOperations = (relay: RelayRequests): ListingOperations => ({
  async listListings(_, { state = 'active', limit, offset = 0 } = {}) {
    // A limit of 0 also becomes 25 because of `||`, while an offset of 0 is sent as it is.
    const told = await relay.asShop('GET', 'listings', { query: { state, limit: limit || 25, offset } });
    return { count: numeric(told.count) ?? 0, results: recordsIn(told.results).map(summaryIn) };
  },
  async createDraft(_, { operationId, designId, listing }) {
    const json = { operation_id: operationId, project_uuid: designId, listing };
    const told = await relay.asShop('POST', 'drafts', { json });
    const listingId = idIn(told, 'listing_id');
    return { listingId, url: pageIn(told, listingId), state: 'draft', reconciled: told.reconciled === true };
  },
  async getOperation(_, operationId) {
    const told = await relay.asShop('GET', 'operations', { query: { operation_id: operationId } });
    // A state outside these three reads as 'unknown'. Only 'succeeded' brings a `listingId`, since
    // spreading false adds no field.
    const state = oneOf(told.state, ['pending', 'succeeded', 'failed'] as const, 'unknown' as const);
    return { state, ...(state === 'succeeded' && { listingId: idIn(told, 'listing_id') }) };
  },
  getPersonalization: async (_, listingId) =>
    questionsIn(await relay.asShop('GET', 'personalization', { query: { listing_id: listingId } })),
  async updatePersonalization(_, { listingId, questions, expectedVersion }) {
    // The version comes from an earlier read. Once a write has gone through, repeating it with the
    // same version fails with LISTING_CONFLICT.
    const json = { listing_id: listingId, expected_version: expectedVersion, questions };
    return questionsIn(await relay.asShop('POST', 'personalization', { json }));
  },
  async setInventory(_, { listingId, inventory }) {
    const told = await relay.asShop('POST', 'inventory', { json: { listing_id: listingId, inventory } });
    return { listing_id: listingId, products: recordsIn(told.products) };
  },
  async setAttribute(_, { listingId, propertyId, valueIds, values, scaleId }) {
    // Null leaves `scale_id` out of the body altogether instead of sending a null.
    const scale = scaleId === null ? {} : { scale_id: scaleId };
    const json = { listing_id: listingId, property_id: propertyId, value_ids: valueIds, values, ...scale };
    const told = await relay.asShop('POST', 'attributes', { json });
    return { listing_id: listingId, property_id: numeric(told.property_id) ?? propertyId };
  },
  async publish(_, { listingId, confirmFee }) {
    // Checked before anything is sent, and strictly: a truthy value such as 'yes' is refused too.
    if (confirmFee !== true) throw new EtsyError('FEE_NOT_CONFIRMED');
    const told = await relay.asShop('POST', 'publish', {
      json: { listing_id: listingId, confirm_fee: true },
    });
    return { listingId, state: 'active', url: pageIn(told, listingId) };
  },
});
