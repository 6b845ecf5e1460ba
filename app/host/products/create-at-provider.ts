import {
  validateProduct,
  type FulfillmentMapping,
  type ProductRecord,
} from '@vantelle/selling/products/index';
import { isRetryable, ProductError, type ProductErrorCode } from './product-error.ts';
import { newOperation, productFor, type RunnerOptions } from './runner-work.ts';
import { isInStep, linesFor, type ProviderLine } from './provider-lines.ts';
import type { ProductOrder } from './provider.ts';

export interface Created {
  productId: string;
  alreadyCreated?: true;
  /** The answer was lost, and the product was found by its operation. */
  reconciled?: boolean;
  product: ProductRecord;
}

/** A product on its way to a provider's shop. */
interface Job {
  product: ProductRecord;
  mapping: FulfillmentMapping;
  shopId: string;
  operationId: string;
}

/** With these answers a provider has made nothing. */
const MADE_NOTHING: readonly unknown[] = [
  'PROVIDER_REJECTED',
  'LOW_RESOLUTION',
  'NOT_READY',
  'NOT_CONNECTED',
  'PROVIDER_UNAVAILABLE',
  'RATE_LIMITED',
] satisfies ProductErrorCode[];

export async function createAtProvider(
  options: RunnerOptions,
  id: string,
  wantedShop = '',
): Promise<Created> {
  const { product, mapping } = productFor(options, id);
  const { providerProductId, providerAccountId = '', pending } = mapping;
  if (providerProductId) return { productId: providerProductId, alreadyCreated: true, product };
  if (pending?.kind === 'create') {
    const earlier = { product, mapping, shopId: providerAccountId, operationId: pending.operationId };
    return resume(options, earlier);
  }
  await check(options, product);
  const shopId = wantedShop || providerAccountId;
  if (!shopId) throw new ProductError('NOT_CONNECTED', { detail: 'no provider shop chosen' });
  const started = newOperation('create');
  options.store.recordFulfillment(id, mapping.id, { providerAccountId: shopId, pending: started });
  return send(options, { product, mapping, shopId, operationId: started.operationId });
}

/** Goes on with a create that was interrupted, in its own shop. What it has made counts, whatever the product lacks by now. */
async function resume(options: RunnerOptions, job: Job): Promise<Created> {
  const { provider } = options;
  const made = await provider.findByOperation(job.shopId, job.operationId);
  if (made) {
    const { variants } = await provider.getProduct(job.shopId, made.productId);
    return finish(options, job, { ...made, reconciled: true, lines: variants });
  }
  try {
    await check(options, job.product);
  } catch (failure) {
    settle(options, job);
    throw failure;
  }
  return send(options, job);
}

/** Fails for a product that lacks something, and when the provider can't be used. */
async function check({ provider, hasDesign }: RunnerOptions, product: ProductRecord): Promise<void> {
  const missing = validateProduct(product, hasDesign).filter(({ blocks }) => blocks);
  if (missing.length) {
    const codes = missing.map(({ code }) => code);
    const code = codes.includes('DESIGN_MISSING') ? 'DESIGN_MISSING' : 'NOT_READY';
    throw new ProductError(code, { detail: codes, issues: missing.map(({ message }) => message) });
  }
  const { available, connected } = await provider.status();
  if (!available) throw new ProductError('PROVIDER_UNAVAILABLE');
  if (!connected) throw new ProductError('NOT_CONNECTED');
}

async function send(options: RunnerOptions, job: Job): Promise<Created> {
  const { provider, attempts, sleep } = options;
  const { product, mapping, shopId, operationId } = job;
  const order = { operationId, product, mapping, printAreas: await artworkFor(options, job) };
  const lines = linesFor(product, mapping);
  let isUnclear = false;
  for (let attempt = 1; ; attempt++) {
    const answer = await answerOf(provider.createProduct(shopId, order));
    if ('made' in answer) return finish(options, job, { ...answer.made, reconciled: false, lines });
    const { failure, madeNothing } = answer;
    if (isUnclear || !madeNothing) {
      const found = await provider.findByOperation(shopId, operationId).catch(() => undefined);
      if (found) return finish(options, job, { ...found, reconciled: true, lines });
      isUnclear = found === undefined;
    }
    if (!isRetryable(failure)) {
      // While an attempt may have made something, the next try has to ask for it.
      if (madeNothing && !isUnclear) settle(options, job);
      throw failure;
    }
    if (attempt >= attempts) throw failure;
    await sleep(Math.min(8000, 500 * 2 ** (attempt - 1)));
  }
}

type Answer = { made: { productId: string } } | { failure: unknown; madeNothing: boolean };

const answerOf = (create: Promise<{ productId: string }>): Promise<Answer> =>
  create.then(
    (made) => ({ made }),
    (failure: unknown) => ({
      failure,
      madeNothing: MADE_NOTHING.includes((failure as { code?: unknown } | null)?.code),
    }),
  );

/** The artwork of each side; one that is too small is refused before anything is sent. */
async function artworkFor(options: RunnerOptions, job: Job): Promise<ProductOrder['printAreas']> {
  const areas = await options.prepareArtwork(job.product, job.mapping);
  const small = areas.filter((area) => area.lowResolution).map(({ position }) => position);
  if (small.length === 0) return areas;
  settle(options, job);
  throw new ProductError('LOW_RESOLUTION', { detail: small });
}

/** Nothing is under way any more, and nothing was made. */
function settle({ store }: RunnerOptions, { product, mapping }: Job): void {
  store.recordFulfillment(product.id, mapping.id, { pending: null });
}

/** Records what was made; `lines` is what the provider sells, which may be out of step with the product by now. */
function finish(
  { store }: RunnerOptions,
  { product: { id }, mapping, shopId }: Job,
  { productId, reconciled, lines }: { productId: string; reconciled: boolean; lines: ProviderLine[] },
): Created {
  const now = store.get(id);
  if (!now) throw new ProductError('PRODUCT_NOT_FOUND', { detail: `${productId} was made for it` });
  const product = store.recordFulfillment(id, mapping.id, {
    providerAccountId: shopId,
    providerProductId: productId,
    status: isInStep(now, lines) ? 'ready' : 'out_of_sync',
    pending: null,
    product: { status: 'ready' },
  });
  return { productId, reconciled, product };
}
