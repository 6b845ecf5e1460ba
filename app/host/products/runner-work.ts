import { randomBytes } from 'node:crypto';
import {
  activeFulfillment,
  type FulfillmentMapping,
  type PendingKind,
  type PendingOperation,
  type ProductRecord,
} from '@vantelle/selling/products/index';
import { timeNow } from '@vantelle/design-format/record-fields';
import type { ProductStore } from '@vantelle/vault';
import { ProductError } from './product-error.ts';
import type { FulfillmentProvider, PrintArea } from './provider.ts';

export interface RunnerOptions {
  store: ProductStore;
  provider: FulfillmentProvider;
  hasDesign(id: string): boolean;
  /** Readies the artwork of each side at the provider. */
  prepareArtwork(product: ProductRecord, mapping: FulfillmentMapping): Promise<PrintArea[]>;
  sleep(milliseconds: number): Promise<void>;
  /** How often a create is sent at most. */
  attempts: number;
  /** Milliseconds between two looks at a publish, and how many looks one call takes. */
  pollEvery: number;
  pollLimit: number;
}

/** A product with its maker's side, which has to be that of this run's provider. */
export function productFor(
  { store, provider }: RunnerOptions,
  id: string,
): { product: ProductRecord; mapping: FulfillmentMapping } {
  const product = store.get(id);
  if (!product) throw new ProductError('PRODUCT_NOT_FOUND');
  const mapping = activeFulfillment(product);
  if (!mapping)
    throw new ProductError('NOT_READY', {
      detail: 'no fulfillment',
      issues: ['Fulfillment is not set up yet: choose who makes this product.'],
    });
  if (mapping.providerType === 'manual')
    throw new ProductError('NOT_READY', { detail: 'manual fulfillment: nothing to send' });
  if (mapping.providerType !== provider.kind)
    throw new ProductError('PROVIDER_UNAVAILABLE', {
      detail: `mapping is ${mapping.providerType}, this run has ${provider.kind}`,
    });
  return { product, mapping };
}

/** A new piece of work, under an id that nothing else has. */
export const newOperation = (kind: PendingKind): PendingOperation => ({
  operationId: `op_${randomBytes(12).toString('hex')}`,
  kind,
  startedAt: timeNow(),
});
