import type { FulfillmentMapping, ProductRecord } from '@vantelle/selling/products/index';
import type {
  BlueprintSummary,
  CatalogEntry,
  CatalogVariant,
  PrintProviderSummary,
  ProviderStatus,
  ShippingInfo,
  ShopSummary,
} from '@vantelle/host-bridge';
import { ProductError } from './product-error.ts';

export interface BlueprintDetail extends Omit<BlueprintSummary, 'image'> {
  description: string;
  images: string[];
}

/** One of the seller's products at the provider, in short. */
export interface ShopProductSummary {
  id: string;
  title: string;
  /** How many of its variants are on sale. */
  variants: number;
  options: string[];
  visible: boolean;
}

export interface ShopProductPage {
  page: number;
  lastPage: number;
  total: number;
  products: ShopProductSummary[];
}

/** Artwork that is ready for one side of a product. */
export interface PrintArea {
  position: string;
  /** The picture's id at the provider. */
  imageId: string;
  lowResolution?: boolean;
}

/** What a product is made of at its provider. */
export interface ProductOrder {
  /** Two orders of the same operation make one product. */
  operationId: string;
  product: ProductRecord;
  mapping: FulfillmentMapping;
  printAreas: PrintArea[];
}

/** A product as its provider has it now. */
export interface ProviderProduct {
  productId: string;
  /** It is being published and can't be changed. */
  locked: boolean;
  /** Its listing, once it is published. */
  external: { id: string; handle: string } | null;
  publishFailed: boolean;
  /** Prices and costs in the currency's smallest unit. */
  variants: { id: number; price: number; enabled: boolean; cost: number }[];
}

type Made = { productId: string };

/**
 * A print-on-demand provider, which both makes a product and lists it. Each of its failures is a `ProductError`, and none
 * of its answers holds a token.
 */
export interface FulfillmentProvider {
  readonly kind: ProviderStatus['kind'];
  status(): Promise<ProviderStatus>;
  /** The shops that a token reaches which isn't kept yet; only for a provider with accounts. */
  verifyToken?(token: string): Promise<ShopSummary[]>;
  getShops(): Promise<ShopSummary[]>;
  /** The base products for a category; the words count for custom products only. */
  getCatalog(wanted: { category: string; search?: string }): Promise<CatalogEntry[]>;
  listBlueprints(): Promise<BlueprintSummary[]>;
  getBlueprint(id: number): Promise<BlueprintDetail>;
  getProviders(blueprintId: number): Promise<PrintProviderSummary[]>;
  getVariants(blueprintId: number, printProviderId: number): Promise<CatalogVariant[]>;
  getShipping(blueprintId: number, printProviderId: number): Promise<ShippingInfo>;
  listShopProducts(shopId: string, page?: number): Promise<ShopProductPage>;
  /** The shop's product in the provider's own fields. */
  getShopProduct(shopId: string, productId: string): Promise<Record<string, unknown>>;

  createProduct(shopId: string, order: ProductOrder): Promise<Made>;
  /** What an earlier `createProduct` made whose answer was lost; null when it made nothing. */
  findByOperation(shopId: string, operationId: string): Promise<Made | null>;
  updateProduct(
    shopId: string,
    productId: string,
    order: Pick<ProductOrder, 'product' | 'mapping'>,
  ): Promise<Made>;
  getProduct(shopId: string, productId: string): Promise<ProviderProduct>;
  /** Answers at once; `getProduct` tells how it ends. */
  publishProduct(
    shopId: string,
    productId: string,
    publish: { operationId: string },
  ): Promise<{ started: true }>;
}

/** Stands in for the provider of a run that has none. */
export function createUnavailableProvider(): FulfillmentProvider {
  const refuse = async (): Promise<never> => {
    throw new ProductError('PROVIDER_UNAVAILABLE');
  };
  return {
    kind: 'unavailable',
    status: async () => ({
      kind: 'unavailable',
      available: false,
      connected: false,
      reason: 'Printify is not connected in this version yet.',
    }),
    getShops: refuse,
    getCatalog: refuse,
    listBlueprints: refuse,
    getBlueprint: refuse,
    getProviders: refuse,
    getVariants: refuse,
    getShipping: refuse,
    listShopProducts: refuse,
    getShopProduct: refuse,
    createProduct: refuse,
    findByOperation: refuse,
    updateProduct: refuse,
    getProduct: refuse,
    publishProduct: refuse,
  };
}
