/*
 * Asks the relay about the connected shop and its surroundings, such as taxonomy, setup,
 * attributes and sections, and shapes the answers for `EtsyService`. Requests go through
 * `relay.asShop`, so without a stored credential they fail before anything is sent. Only
 * `ensureSetup` posts something; the rest reads.
 */
import { text } from '@vantelle/design-format';
import type { EtsyService } from '../service.ts';
import { categoriesIn, idIn, recordsIn, sectionsIn } from './answers.ts';
import type { RelayRequests } from './requests.ts';

type ShopOperations = Pick<
  EtsyService,
  'getShop' | 'getTaxonomy' | 'getSetup' | 'ensureSetup' | 'getAttributes' | 'getSections'
>;

/** What the connected shop has, and what may be added to it. */
export const shopOperations = (relay: RelayRequests): ShopOperations => ({
  async getShop() {
    const told = await relay.asShop('GET', 'shop');
    const { shop_name, url, currency } = told;
    // An empty currency becomes null, while the name and the address stay plain text.
    const shop = { shopName: text(shop_name), url: text(url), currency: text(currency) || null };
    return { shopId: idIn(told, 'shop_id'), ...shop };
  },
  getTaxonomy: async () => categoriesIn((await relay.asShop('GET', 'taxonomy')).nodes),
  async getSetup() {
    const told = await relay.asShop('GET', 'setup');
    return {
      shipping_profiles: recordsIn(told.shipping_profiles),
      return_policies: recordsIn(told.return_policies),
      readiness_states: recordsIn(told.readiness_states),
      production_partners: recordsIn(told.production_partners),
    };
  },
  async ensureSetup(_, request) {
    const told = await relay.asShop('POST', 'setup', { json: request });
    // `created` is false only when the relay says so; an answer without the field counts as
    // created.
    return { kind: request.kind, id: idIn(told, 'id'), created: told.created !== false };
  },
  async getAttributes(_, taxonomyId) {
    const told = await relay.asShop('GET', 'attributes', { query: { taxonomy_id: taxonomyId } });
    return { properties: recordsIn(told.properties) };
  },
  getSections: async () => sectionsIn(await relay.asShop('GET', 'sections')),
});
