import { etsyListingUrl } from '@vantelle/design-format';
import type { FulfillmentMapping, ProductRecord } from '@vantelle/selling/products/index';
import { MOCK_CATALOG } from './mock-catalogue.table.ts';
import { ProductError, type ProductErrorCode } from './product-error.ts';
import { linesFor } from './provider-lines.ts';
import type { FulfillmentProvider, ProductOrder, ProviderProduct } from './provider.ts';

type Method = keyof FulfillmentProvider;

interface MadeProduct extends ProviderProduct {
  shopId: string;
  title: string;
  /** How its running publish ends. */
  publishWillFail: boolean;
}

export interface MockState {
  products: Map<string, MadeProduct>;
  /** The product that each operation has made. */
  byOperation: Map<string, string>;
  /** Every question, in order. */
  calls: { method: Method; args: unknown[] }[];
}

/** What can go wrong with a provider. Each fault happens once. */
export interface MockFaults {
  /** The next call fails and does nothing. */
  failNext(method: Method, code?: ProductErrorCode): void;
  /** The next call does its work, and its answer is lost. */
  loseResponse(method: 'createProduct' | 'updateProduct' | 'publishProduct'): void;
  /** The next publish that starts ends without a listing. */
  failPublish(): void;
}

const FIRST_LISTING = 9_900_000_000;

/** The products that were made at the test provider. */
export class MockShop {
  readonly state: MockState = { products: new Map(), byOperation: new Map(), calls: [] };
  readonly #shopIds: string[];
  readonly #failures = new Map<Method, ProductErrorCode>();
  readonly #lost = new Set<Method>();
  #failingPublishes = 0;

  readonly faults: MockFaults = {
    failNext: (method, code = 'PROVIDER_ERROR') => void this.#failures.set(method, code),
    loseResponse: (method) => void this.#lost.add(method),
    failPublish: () => {
      this.#failingPublishes++;
    },
  };

  constructor(shopIds: string[]) {
    this.#shopIds = shopIds;
  }

  /** Notes a question, and lets it fail when it is to. */
  heard = (method: Method, ...args: unknown[]): void => {
    this.state.calls.push({ method, args });
    const code = this.#failures.get(method);
    if (!code) return;
    this.#failures.delete(method);
    throw new ProductError(code, { detail: `mock ${method}` });
  };

  check(shopId: string): void {
    if (!this.#shopIds.includes(String(shopId)))
      throw new ProductError('NOT_CONNECTED', { detail: 'unknown mock shop' });
  }

  create(shopId: string, { operationId, product, mapping, printAreas }: ProductOrder): { productId: string } {
    this.heard('createProduct', shopId, operationId);
    this.check(shopId);
    const made = this.state.byOperation.get(operationId);
    if (made) return this.#answer('createProduct', { productId: made });
    const variants = linesOf(product, mapping);
    if (printAreas.some((area) => area.lowResolution))
      throw new ProductError('LOW_RESOLUTION', { detail: 'mock 8203 Image has low quality' });
    const productId = `mockprod${String(this.state.products.size + 1).padStart(4, '0')}`;
    const title = product.listing.title || product.name;
    const state = { locked: false, external: null, publishFailed: false, publishWillFail: false };
    this.state.products.set(productId, { productId, shopId: String(shopId), title, variants, ...state });
    this.state.byOperation.set(operationId, productId);
    return this.#answer('createProduct', { productId });
  }

  find(shopId: string, operationId: string): { productId: string } | null {
    this.heard('findByOperation', shopId, operationId);
    const productId = this.state.byOperation.get(operationId);
    return productId ? { productId } : null;
  }

  update(
    shopId: string,
    productId: string,
    { product, mapping }: Pick<ProductOrder, 'product' | 'mapping'>,
  ): { productId: string } {
    this.heard('updateProduct', shopId, productId);
    const made = this.#made(productId);
    if (made.locked) throw new ProductError('OPERATION_IN_PROGRESS', { detail: 'locked while publishing' });
    made.title = product.listing.title || made.title;
    const changed = new Map(linesFor(product, mapping).map((line) => [line.id, line]));
    made.variants = made.variants.map((line) => ({ ...line, ...changed.get(line.id) }));
    return this.#answer('updateProduct', { productId });
  }

  /** A publish that is under way ends when somebody looks. */
  read(shopId: string, productId: string): ProviderProduct {
    this.heard('getProduct', shopId, productId);
    const made = this.#made(productId);
    if (made.locked) {
      const listing = FIRST_LISTING + Number(productId.replace(/\D/g, ''));
      made.locked = false;
      made.publishFailed = made.publishWillFail;
      if (!made.publishFailed) made.external = { id: String(listing), handle: etsyListingUrl(listing) };
    }
    const { locked, external, publishFailed, variants } = structuredClone(made);
    return { productId, locked, external, publishFailed, variants };
  }

  publish(shopId: string, productId: string, operationId: string): { started: true } {
    this.heard('publishProduct', shopId, productId, operationId);
    const made = this.#made(productId);
    if (made.locked) throw new ProductError('OPERATION_IN_PROGRESS', { detail: 'already publishing' });
    made.locked = true;
    made.publishFailed = false;
    made.publishWillFail = this.#failingPublishes > 0;
    if (made.publishWillFail) this.#failingPublishes--;
    return this.#answer('publishProduct', { started: true });
  }

  #made(productId: string): MadeProduct {
    const made = this.state.products.get(productId);
    if (!made) throw new ProductError('PRODUCT_NOT_FOUND', { detail: 'mock 404' });
    return made;
  }

  #answer<Answer>(method: Method, answer: Answer): Answer {
    if (this.#lost.delete(method))
      throw new ProductError('NETWORK', { detail: `mock lost answer to ${method}` });
    return answer;
  }
}

/** What a new product sells, with what each costs; refuses what can't be made. */
function linesOf(product: ProductRecord, mapping: FulfillmentMapping): ProviderProduct['variants'] {
  const blueprint = MOCK_CATALOG.find(({ id }) => id === mapping.metadata?.blueprintId);
  if (!blueprint) throw new ProductError('PROVIDER_REJECTED', { detail: 'no blueprint' });
  const costs = new Map(blueprint.variants.map(({ id, cost }) => [id, cost]));
  const lines = linesFor(product, mapping).map((line) => ({ ...line, cost: costs.get(line.id) ?? 0 }));
  if (!lines.some(({ enabled }) => enabled))
    throw new ProductError('PROVIDER_REJECTED', { detail: 'no enabled variants' });
  return lines;
}
