import { positiveWhole } from '@vantelle/design-format/record-fields';
import { isRecord } from '@vantelle/design-format/records';
import { PERSONALIZATION_MODES } from '@vantelle/selling/products/choices';
import type { BlueprintSummary, CatalogEntry, ProviderStatus } from '@vantelle/host-bridge';
import { audienceOf, titlesOf } from './catalogue-search.ts';
import {
  readBlueprint,
  readBlueprints,
  readPrintProviders,
  readShipping,
  readShopPage,
  readShops,
  readVariants,
  SHOP_PRODUCT_ID,
} from './printify-answers.ts';
import type { PrintifyToken } from './printify-token.ts';
import type { PrintifyTransport } from './printify-transport.ts';
import { ProductError } from './product-error.ts';
import { createUnavailableProvider, type FulfillmentProvider } from './provider.ts';

const HOUR_MS = 60 * 60 * 1000;
const DAY_MS = 24 * HOUR_MS;

interface PrintifyOptions {
  transport: PrintifyTransport;
  token: PrintifyToken;
  now?: () => number;
}

/** Printify, which is only read: its catalogue, and the seller's shops with their products. */
export function createPrintifyProvider({
  transport,
  token,
  now = Date.now,
}: PrintifyOptions): FulfillmentProvider {
  const listBlueprints = cachedBlueprints(transport, now);
  const printer = (blueprint: number, provider: number): string =>
    `/catalog/blueprints/${idOf(blueprint)}/print_providers/${idOf(provider)}`;
  return {
    // Making and publishing there are still to come.
    ...createUnavailableProvider(),
    kind: 'printify',
    status: async () => statusOf(token, now()),
    verifyToken: async (tried) => readShops(await transport.get('/v1/shops.json', { token: tried })),
    getShops: async () => readShops(await transport.get('/v1/shops.json')),
    listBlueprints,
    getCatalog: async ({ category, search = '' }) => {
      const belongs = titlesOf(category, search);
      if (!belongs)
        throw new ProductError('PROVIDER_REJECTED', { detail: `nothing to look for in ${category}` });
      const found = (await listBlueprints()).filter(({ title }) => belongs(title));
      return found.map((blueprint) => entryOf(blueprint, category));
    },
    getBlueprint: async (id) =>
      readBlueprint(id, await transport.get(`/v1/catalog/blueprints/${idOf(id)}.json`)),
    getProviders: async (id) =>
      readPrintProviders(await transport.get(`/v1/catalog/blueprints/${idOf(id)}/print_providers.json`)),
    getVariants: async (blueprint, provider) => {
      const query = { show_out_of_stock: '1' };
      return readVariants(await transport.get(`/v1${printer(blueprint, provider)}/variants.json`, { query }));
    },
    getShipping: async (blueprint, provider) => {
      const path = `${printer(blueprint, provider)}/shipping.json`;
      const prices = await transport.get(`/v1${path}`);
      return readShipping(prices, await transport.get(`/v2${path}`).catch(nothingIfUnknown));
    },
    listShopProducts: async (shop, page = 1) => {
      const asked = Math.min(Math.max(Math.floor(Number(page)) || 1, 1), 1000);
      const query = { limit: '50', page: String(asked) };
      const answer = await transport.get(`/v1/shops/${idOf(shop)}/products.json`, { query });
      if (!isRecord(answer) || !Array.isArray(answer.data))
        throw new ProductError('PROVIDER_ERROR', { detail: 'shop products: no data' });
      return readShopPage(answer, asked);
    },
    getShopProduct: async (shop, product) => {
      if (!SHOP_PRODUCT_ID.test(product))
        throw new ProductError('PRODUCT_NOT_FOUND', { detail: 'bad product id' });
      const answer = await transport.get(`/v1/shops/${idOf(shop)}/products/${product}.json`);
      if (!isRecord(answer) || !Array.isArray(answer.variants))
        throw new ProductError('PROVIDER_ERROR', { detail: 'shop product: no variants' });
      return answer;
    },
  };
}

/** An id fit for a path. */
function idOf(sent: number | string): number {
  const id = positiveWhole(Number(sent));
  if (id === undefined) throw new ProductError('PROVIDER_REJECTED', { detail: 'bad id' });
  return id;
}

/** The catalogue's names, asked for once an hour: Printify allows few questions about it. */
function cachedBlueprints(
  transport: PrintifyTransport,
  now: () => number,
): () => Promise<BlueprintSummary[]> {
  let read: { at: number; blueprints: BlueprintSummary[] } | null = null;
  return async () => {
    if (read && now() - read.at < HOUR_MS) return read.blueprints;
    const answer = await transport.get('/v1/catalog/blueprints.json');
    if (!Array.isArray(answer))
      throw new ProductError('PROVIDER_ERROR', { detail: 'blueprints: not a list' });
    read = { at: now(), blueprints: readBlueprints(answer) };
    return read.blueprints;
  };
}

const entryOf = (blueprint: BlueprintSummary, category: string): CatalogEntry => ({
  ...blueprint,
  ...(category === 'tshirt' && { audience: audienceOf(blueprint.title) }),
  personalization: [...PERSONALIZATION_MODES],
});

/** Not every print provider is known to the newer addresses. */
function nothingIfUnknown(failure: unknown): null {
  if (failure instanceof ProductError && failure.code === 'PRODUCT_NOT_FOUND') return null;
  throw failure;
}

const UNREADABLE =
  'A Printify token is saved on this computer, but this copy of Vantelle cannot open it (it was saved by another copy of the app). Paste your token again to connect.';
const EXPIRED = 'The Printify token has expired. Make a new one in Printify and connect again.';

/** Told from the token alone: one that was revoked at Printify shows when it is used. */
function statusOf(token: PrintifyToken, now: number): ProviderStatus {
  const provider = { kind: 'printify', available: true } as const;
  const facts = token.facts();
  if (!facts)
    return {
      ...provider,
      connected: false,
      reason: token.unreadable() ? UNREADABLE : 'Printify is not connected.',
    };
  if (!facts.expiresAt) return { ...provider, connected: true, ...facts };
  const daysLeft = Math.floor((Date.parse(facts.expiresAt) - now) / DAY_MS);
  const connected = daysLeft >= 0;
  return {
    ...provider,
    connected,
    ...(!connected && { reason: EXPIRED }),
    ...facts,
    daysLeft,
    expiresSoon: daysLeft < 30,
  };
}
