import { positiveWhole } from '@vantelle/design-format/record-fields';
import type { FulfillmentMapping, ProductRecord, SyncOwner } from '@vantelle/selling/products/index';
import { ProductError, type ProductErrorCode } from './product-error.ts';
import { newOperation, productFor, type RunnerOptions } from './runner-work.ts';
import { isInStep } from './provider-lines.ts';
import type { ProviderProduct } from './provider.ts';

export type Published =
  | { listed: true; product: ProductRecord }
  | { listed: false; stillPublishing: true; product: ProductRecord };

/** With these answers a publish may have started all the same: looking tells. */
const MAY_HAVE_STARTED: readonly unknown[] = [
  'NETWORK',
  'PROVIDER_ERROR',
  'OPERATION_IN_PROGRESS',
] satisfies ProductErrorCode[];

export async function publishAtProvider(options: RunnerOptions, id: string): Promise<Published> {
  const { product, mapping } = productFor(options, id);
  if (!mapping.providerProductId)
    throw new ProductError('NOT_READY', { detail: 'not created at the provider yet' });
  if (mapping.pending?.kind !== 'publish') await start(options, product, mapping);
  const { provider, pollEvery, pollLimit, sleep } = options;
  for (let look = 0; look < pollLimit; look++) {
    const made = await provider.getProduct(mapping.providerAccountId ?? '', mapping.providerProductId);
    if (!made.locked) return { listed: true, product: end(options, product, mapping, made) };
    await sleep(pollEvery);
  }
  return { listed: false, stillPublishing: true, product: options.store.get(id) ?? product };
}

/** Asks for the publish once; it is written down first, so that nobody asks again. */
async function start(
  { store, provider }: RunnerOptions,
  { id }: ProductRecord,
  { id: mappingId, providerAccountId = '', providerProductId = '' }: FulfillmentMapping,
): Promise<void> {
  const pending = newOperation('publish');
  store.recordFulfillment(id, mappingId, { pending, product: { status: 'publishing' } });
  try {
    await provider.publishProduct(providerAccountId, providerProductId, pending);
  } catch (failure) {
    if (MAY_HAVE_STARTED.includes((failure as { code?: unknown } | null)?.code)) return;
    store.recordFulfillment(id, mappingId, { pending: null, product: { status: 'ready' } });
    throw failure;
  }
}

/** Records how a publish ended; fails when it ended without a listing. */
function end(
  { store }: RunnerOptions,
  { id }: ProductRecord,
  { id: mappingId, providerType }: FulfillmentMapping,
  { external, publishFailed, variants }: ProviderProduct,
): ProductRecord {
  if (!external?.id) {
    store.recordFulfillment(id, mappingId, { status: 'error', pending: null, product: { status: 'error' } });
    const detail = publishFailed ? 'provider reported a failure' : 'finished without a listing';
    throw new ProductError('PUBLISH_FAILED', { detail });
  }
  const listingId = positiveWhole(Number(external.id));
  const marketplace = { type: 'etsy', syncOwner: providerType as SyncOwner, listingId } as const;
  const now = store.get(id);
  return store.recordFulfillment(id, mappingId, {
    status: now && isInStep(now, variants) ? 'ready' : 'out_of_sync',
    pending: null,
    product: { status: 'listed', marketplace },
  });
}
