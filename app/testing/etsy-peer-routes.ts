/*
 * Passes a connected shop's requests to the invented Etsy service and translates names and value
 * types between the two. `relayOver` finds the handler by method and route, such as `POST drafts`,
 * after it has checked the credential. Query text and snake_case JSON fields become the service's
 * arguments, and several results get snake_case names on their way back. Uploads are first written
 * into the request's folder, because the service is handed a path along with the form's fields.
 */
import fs from 'node:fs';
import path from 'node:path';
import { record, type UnknownRecord } from '@vantelle/design-format';
import type { MockEtsyService } from '../host/etsy/mock-service.ts';

/** A request of a connected shop. */
export interface ShopRequest {
  etsy: MockEtsyService;
  /** The connection's id in the invented Etsy. */
  shop: string;
  /**
   * Values are text, so handlers convert numbers themselves; of a name given twice, the last value
   * counts.
   */
  query: Record<string, string>;
  json: UnknownRecord;
  /**
   * Empty unless the request was multipart; the JSON body is parsed only for the others.
   */
  form: FormData;
  /** Where sent files lie. */
  folder: string;
}

/** A record with its fields named as the relay names them. */
export const snakeCase = (told: object): UnknownRecord =>
  Object.fromEntries(
    Object.entries(told).map(([name, value]) => [
      name.replace(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`),
      value,
    ]),
  );

/** An upload as the invented Etsy takes it, with its file on disk. */
async function sentFile({ form, folder }: ShopRequest, part: string) {
  const file = form.get(part) as File;
  const at = path.join(folder, file.name);
  // The file must be on disk before the service is called with its path. A second upload of the
  // same name overwrites the first.
  fs.writeFileSync(at, Buffer.from(await file.arrayBuffer()));
  const listingId = Number(form.get('listing_id'));
  // A field that was not sent reads as null, which becomes 0 here.
  const rank = Number(form.get('rank'));
  return { listingId, rank, operationId: String(form.get('operation_id')), path: at, name: file.name };
}

/** What the relay does for a connected shop, by method and route. */
export const SHOP_ROUTES: Readonly<Record<string, (request: ShopRequest) => Promise<object>>> = {
  'GET shop': async ({ etsy, shop }) => snakeCase(await etsy.getShop(shop)),
  'GET taxonomy': async ({ etsy, shop }) => ({ nodes: await etsy.getTaxonomy(shop) }),
  'GET setup': ({ etsy, shop }) => etsy.getSetup(shop),
  'POST setup': ({ etsy, shop, json }) => etsy.ensureSetup(shop, json as never),
  'GET attributes': ({ etsy, shop, query }) => etsy.getAttributes(shop, Number(query.taxonomy_id)),
  'GET sections': async ({ etsy, shop }) => ({ sections: await etsy.getSections(shop) }),
  async 'GET listings'({ etsy, shop, query: { state, limit, offset } }) {
    const told = await etsy.listListings(shop, { state, limit: Number(limit), offset: Number(offset) });
    // `snakeCase` renames top-level fields only, so each listing is mapped by itself: `listingId`
    // becomes `listing_id`, while objects nested in a listing keep their names.
    return { ...told, results: told.results.map(snakeCase) };
  },
  async 'POST drafts'({ etsy, shop, json }) {
    // The relay's `project_uuid` is the service's `designId`.
    const ids = { operationId: String(json.operation_id), designId: String(json.project_uuid) };
    return snakeCase(await etsy.createDraft(shop, { ...ids, listing: record(json.listing) }));
  },
  'GET operations': async ({ etsy, shop, query }) =>
    snakeCase(await etsy.getOperation(shop, query.operation_id!)),
  'GET personalization': ({ etsy, shop, query }) => etsy.getPersonalization(shop, Number(query.listing_id)),
  'POST personalization'({ etsy, shop, json }) {
    const { listing_id, expected_version, questions } = json;
    const write = { listingId: Number(listing_id), expectedVersion: String(expected_version) };
    return etsy.updatePersonalization(shop, { ...write, questions: questions as never });
  },
  'POST inventory': ({ etsy, shop, json }) =>
    etsy.setInventory(shop, { listingId: Number(json.listing_id), inventory: json.inventory as never }),
  'POST attributes'({ etsy, shop, json }) {
    const ids = { listingId: Number(json.listing_id), propertyId: Number(json.property_id) };
    const valueIds = json.value_ids as number[];
    const values = json.values as string[];
    return etsy.setAttribute(shop, { ...ids, valueIds, values, scaleId: null });
  },
  'POST publish': async ({ etsy, shop, json }) =>
    snakeCase(
      await etsy.publish(shop, { listingId: Number(json.listing_id), confirmFee: json.confirm_fee as true }),
    ),
  async 'POST images'(request) {
    const image = { ...(await sentFile(request, 'image')), altText: String(request.form.get('alt_text')) };
    // The rank told back is the one that the service answers, not the one from the form.
    const { imageId, rank } = await request.etsy.uploadImage(request.shop, image);
    return { listing_image_id: imageId, rank };
  },
  async 'POST files'(request) {
    // Only the id gets a new name; the other fields pass through as the service names them.
    const { fileId, ...told } = await request.etsy.uploadFile(request.shop, await sentFile(request, 'file'));
    return { listing_file_id: fileId, ...told };
  },
  async 'POST videos'(request) {
    const { videoId, reconciled } = await request.etsy.uploadVideo(
      request.shop,
      await sentFile(request, 'video'),
    );
    return { listing_video_id: videoId, reconciled };
  },
};
