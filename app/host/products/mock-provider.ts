import { PERSONALIZATION_MODES } from '@vantelle/selling/products/choices';
import type { BlueprintSummary, ShopSummary } from '@vantelle/host-bridge';
import { MOCK_CATALOG, MOCK_SHOP_PRODUCTS, type MockBlueprint } from './mock-catalogue.table.ts';
import { MockShop, type MockFaults, type MockState } from './mock-shop.ts';
import { ProductError } from './product-error.ts';
import type { FulfillmentProvider } from './provider.ts';

const SHOPS: ShopSummary[] = [{ id: '900900', title: 'Mock shop', salesChannel: 'etsy' }];

/** A provider that lives in this run's memory and talks to nobody. */
export interface MockProvider extends FulfillmentProvider {
  /** What it was asked and has made. */
  readonly state: MockState;
  /** Lets its next answers go wrong. */
  readonly faults: MockFaults;
}

/** The stand-in for a real provider, with an invented catalogue. */
export function createMockProvider({ shops = SHOPS }: { shops?: ShopSummary[] } = {}): MockProvider {
  const shop = new MockShop(shops.map(({ id }) => id));
  const { heard } = shop;
  return {
    kind: 'mock',
    state: shop.state,
    faults: shop.faults,
    status: async () => ({ kind: 'mock', available: true, connected: true }),
    getShops: async () => {
      heard('getShops');
      return structuredClone(shops);
    },
    getCatalog: async ({ category, search = '' }) => {
      heard('getCatalog', category);
      const found = MOCK_CATALOG.filter((blueprint) =>
        category === 'custom' ? hasWord(blueprint, search) : blueprint.category === category,
      );
      return found.map((blueprint) => ({
        ...summaryOf(blueprint),
        personalization: [...PERSONALIZATION_MODES],
      }));
    },
    listBlueprints: async () => {
      heard('listBlueprints');
      return MOCK_CATALOG.map(summaryOf);
    },
    getBlueprint: async (id) => {
      heard('getBlueprint', id);
      const { title, brand, model } = blueprintOf(id, 'PRODUCT_NOT_FOUND');
      return { id, title, description: 'Invented for tests.', brand, model, images: [] };
    },
    getProviders: async (id) => {
      heard('getProviders', id);
      return [{ ...blueprintOf(id).provider }];
    },
    getVariants: async (id, printProviderId) => {
      heard('getVariants', id, printProviderId);
      const { provider, variants } = blueprintOf(id);
      if (provider.id !== Number(printProviderId)) throw refused('unknown mock provider');
      return variants.map(({ cost: _secret, ...variant }) => structuredClone(variant));
    },
    getShipping: async (id, printProviderId) => {
      heard('getShipping', id, printProviderId);
      const cost = (costMinor: number) => ({ costMinor, currency: 'USD' });
      const variantIds = blueprintOf(id, 'PRODUCT_NOT_FOUND').variants.map((variant) => variant.id);
      return {
        handlingTime: { value: 3, unit: 'day' },
        profiles: [{ variantIds, firstItem: cost(499), additionalItems: cost(199), countries: ['US'] }],
        methods: ['standard'],
      };
    },
    listShopProducts: async (shopId, page = 1) => {
      heard('listShopProducts', shopId, page);
      shop.check(shopId);
      const products = MOCK_SHOP_PRODUCTS.map(({ id, title, variants, options }) => ({
        id,
        title,
        variants: variants.filter((variant) => variant.is_enabled).length,
        options: options.map(({ name }) => name),
        visible: true,
      }));
      return { page: 1, lastPage: 1, total: products.length, products };
    },
    getShopProduct: async (shopId, productId) => {
      heard('getShopProduct', shopId, productId);
      shop.check(shopId);
      const product = MOCK_SHOP_PRODUCTS.find(({ id }) => id === String(productId));
      if (!product) throw new ProductError('PRODUCT_NOT_FOUND', { detail: 'mock shop product' });
      return structuredClone(product);
    },
    createProduct: async (shopId, order) => shop.create(shopId, order),
    findByOperation: async (shopId, operationId) => shop.find(shopId, operationId),
    updateProduct: async (shopId, productId, order) => shop.update(shopId, productId, order),
    getProduct: async (shopId, productId) => shop.read(shopId, productId),
    publishProduct: async (shopId, productId, publish) =>
      shop.publish(shopId, productId, publish.operationId),
  };
}

const refused = (detail: string): ProductError => new ProductError('PROVIDER_REJECTED', { detail });

function blueprintOf(
  id: number,
  code: 'PROVIDER_REJECTED' | 'PRODUCT_NOT_FOUND' = 'PROVIDER_REJECTED',
): MockBlueprint {
  const blueprint = MOCK_CATALOG.find((entry) => entry.id === Number(id));
  if (!blueprint) throw new ProductError(code, { detail: 'unknown mock blueprint' });
  return blueprint;
}

const summaryOf = ({ id, title, brand, model }: MockBlueprint): BlueprintSummary => ({
  id,
  title,
  brand,
  model,
  image: null,
});

/** Whether the title has one of the words, each also without an "s" at its end. */
const hasWord = ({ title }: MockBlueprint, search: string): boolean =>
  search
    .toLowerCase()
    .split(/[^a-z0-9]+/)
    .some((word) => word.length >= 3 && title.toLowerCase().includes(word.replace(/s$/, '')));
