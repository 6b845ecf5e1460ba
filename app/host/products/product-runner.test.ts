/*
 * Drives `ProductRunner` against a store in a temporary folder and a mock provider that records
 * its calls and can be told to fail or to lose an answer. A test often takes a new runner for the
 * next call, so what the second one knows can only come from the store or the provider, as after a
 * restart. The checks then compare what the store says with how often the provider was asked and
 * how many products it holds.
 */
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { activeFulfillment, applyProviderChoice, type ProductRecord } from '@vantelle/selling/products/index';
import { ProductStore } from '@vantelle/vault';
import { beforeEach, describe, expect, it, onTestFinished } from 'vitest';
import { MOCK_CATALOG } from './mock-catalogue.table.ts';
import { createMockProvider, type MockProvider } from './mock-provider.ts';
import { ProductRunner } from './product-runner.ts';
import type { RunnerOptions } from './runner-work.ts';

const SHOP = { shopId: '900900' };
const [, TEE] = MOCK_CATALOG;

let store: ProductStore;
let mock: MockProvider;
/** What the library still holds. */
let designs: Set<string>;

beforeEach(() => {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'runner-test-'));
  // Registered here, the removal belongs to the test about to run, so the folder goes whether that
  // test passes or fails.
  onTestFinished(() => fs.rmSync(folder, { recursive: true }));
  store = new ProductStore(folder);
  mock = createMockProvider();
  designs = new Set(['one']);
});

/** A runner as the application has it after each start. */
const runner = (options: Partial<RunnerOptions> = {}): ProductRunner =>
  new ProductRunner({
    store,
    provider: mock,
    // Looked up at the moment of asking, so a test can clear `designs` after the runner was built
    // and still be heard.
    hasDesign: (id) => designs.has(id),
    sleep: async () => {},
    ...options,
  });

/** A tee in two variants at 24.99, ready to be sent. */
function readyTee(): ProductRecord {
  // The order matters: the draft needs the mock's blueprint and two of its variants before there
  // are variants to price. Here they are the third and fourth of the catalogue entry, each at 2499
  // minor units.
  const draft = store.create({ name: 'Tee', category: 'tshirt', designId: 'one', providerType: 'mock' });
  const variants = TEE!.variants.slice(2, 4).map(({ id, options }) => ({ providerVariantId: id, options }));
  const metadata = { blueprintId: TEE!.id, printProviderId: TEE!.provider.id };
  const chosen = applyProviderChoice(draft, { metadata, variants });
  return store.save({
    ...chosen,
    variants: chosen.variants.map((variant) => ({ ...variant, priceMinor: 2499 })),
  });
}

/**
 * Reads the store anew each time, because a record held from before a run would not show what the
 * runner saved.
 */
const active = (id: string) => activeFulfillment(store.get(id)!)!;
/**
 * Counts calls that failed or lost their answer too, so a repeated request shows up even when it
 * made nothing.
 */
const asked = (method: string): number => mock.state.calls.filter((call) => call.method === method).length;

it('makes a product once, however often it is asked', async () => {
  const { id } = readyTee();
  const running = runner();
  // Both calls go to one runner before either has finished, so the second is given the promise of
  // the first; `toBe` below checks that it is the very same result.
  const [first, second] = await Promise.all([1, 2].map(() => running.createAtProvider(id, SHOP)));
  expect(second).toBe(first);
  expect(first).toMatchObject({ productId: 'mockprod0001', product: { status: 'ready', marketplace: null } });
  // This runner shares no memory with the first and is told no shop: the saved record alone has to
  // answer.
  expect(await runner().createAtProvider(id)).toMatchObject({ alreadyCreated: true });
  expect(active(id)).toMatchObject({ status: 'ready', providerAccountId: '900900' });
  expect(asked('createProduct')).toBe(1);
});

it('publishes what it has made and follows it to its listing', async () => {
  const { id } = readyTee();
  await expect(runner().publish(id)).rejects.toMatchObject({ code: 'NOT_READY' });
  await runner().createAtProvider(id, SHOP);
  mock.faults.failPublish();
  await expect(runner().publish(id)).rejects.toMatchObject({ code: 'PUBLISH_FAILED' });
  expect(store.get(id)).toMatchObject({ status: 'error', marketplace: null });
  // The publish that failed above was the first request. This one reaches the provider but its
  // answer is lost, and the runner must follow the product to its listing without sending a third.
  mock.faults.loseResponse('publishProduct');
  expect(await runner().publish(id)).toMatchObject({
    listed: true,
    product: { status: 'listed', marketplace: { syncOwner: 'mock', listingId: 9_900_000_001 } },
  });
  expect(asked('publishProduct')).toBe(2);
});

it('stops looking after a while and goes on where it was', async () => {
  const { id } = readyTee();
  await runner().createAtProvider(id, SHOP);
  // With a limit of 0 the call ends while the product is still being published. The next runner
  // has to take up the waiting from the stored status, which is why one `publishProduct` is
  // expected in all.
  expect(await runner().publish(id, { pollLimit: 0 })).toMatchObject({ stillPublishing: true });
  expect(store.get(id)!.status).toBe('publishing');
  expect(await runner().publish(id)).toMatchObject({ listed: true });
  expect(asked('publishProduct')).toBe(1);
});

describe('what can go wrong with a create', () => {
  it('a lost answer is found by its operation', async () => {
    const { id } = readyTee();
    mock.faults.loseResponse('createProduct');
    expect(await runner().createAtProvider(id, SHOP)).toMatchObject({ reconciled: true });
    expect(asked('createProduct')).toBe(1);
  });

  it('a busy provider is asked again, a refusal is not', async () => {
    const busy = readyTee().id;
    const refused = readyTee().id;
    mock.faults.failNext('createProduct', 'RATE_LIMITED');
    await runner().createAtProvider(busy, SHOP);
    mock.faults.failNext('createProduct', 'PROVIDER_REJECTED');
    await expect(runner().createAtProvider(refused, SHOP)).rejects.toMatchObject({
      code: 'PROVIDER_REJECTED',
    });
    expect(active(refused)).not.toHaveProperty('pending');
    // Two requests for the busy product, one limited and one accepted, and a single one for the
    // refused product.
    expect(asked('createProduct')).toBe(3);
  });

  it('a refusal after a lost answer makes no second product', async () => {
    const { id } = readyTee();
    mock.faults.loseResponse('createProduct');
    // The create went through, but neither its answer nor the lookup arrives, so the runner can't
    // tell whether a product exists and has to wait for another attempt.
    mock.faults.failNext('findByOperation', 'NETWORK');
    const sleep = async () => {
      // The account is disconnected between the two attempts.
      mock.faults.failNext('createProduct', 'NOT_CONNECTED');
      mock.faults.failNext('findByOperation', 'NOT_CONNECTED');
    };
    await expect(runner({ sleep }).createAtProvider(id, SHOP)).rejects.toMatchObject({
      code: 'NOT_CONNECTED',
    });
    // The other shop named here must not count: the earlier create is still open in shop 900900,
    // and looking elsewhere would miss it and make a second product.
    expect(await runner().createAtProvider(id, { shopId: 'another' })).toMatchObject({
      productId: 'mockprod0001',
      reconciled: true,
    });
    expect(active(id).providerAccountId).toBe('900900');
    expect(mock.state.products.size).toBe(1);
  });

  it('a design that went while the answer was out leaves the product as made', async () => {
    const { id } = readyTee();
    mock.faults.loseResponse('createProduct');
    mock.faults.failNext('findByOperation', 'NETWORK');
    // With a single attempt the runner gives up at once and leaves the create noted as open, which
    // is the state the next runner starts from.
    await expect(runner({ attempts: 1 }).createAtProvider(id, SHOP)).rejects.toMatchObject({
      code: 'NETWORK',
    });
    designs.clear();
    // The missing design would refuse a new create, but this product already exists, so finding it
    // has to come before that check.
    expect(await runner().createAtProvider(id)).toMatchObject({ reconciled: true });
  });

  it('a product that can’t be sent any more isn’t held by a create that made nothing', async () => {
    const { id } = readyTee();
    mock.faults.failNext('createProduct', 'NETWORK');
    await expect(runner({ attempts: 1 }).createAtProvider(id, SHOP)).rejects.toMatchObject({
      code: 'NETWORK',
    });
    // After a network failure the note stays, since the runner can't know that nothing was made.
    expect(active(id).pending).toMatchObject({ kind: 'create' });
    designs.clear();
    await expect(runner().createAtProvider(id)).rejects.toMatchObject({ code: 'DESIGN_MISSING' });
    // Changing the provider works only once the refused create has let go of the product. The
    // earlier mapping is kept beside the manual one, hence two.
    expect(store.setFulfillmentProvider(id, 'manual').fulfillment).toHaveLength(2);
  });

  it('a price that changed meanwhile is told', async () => {
    const product = readyTee();
    const [variant, ...others] = product.variants;
    // Artwork is prepared while the create is under way, so saving here changes the price from
    // 2499 to 3999 behind the runner's back.
    const prepareArtwork = async () => {
      store.save({ ...product, variants: [{ ...variant!, priceMinor: 3999 }, ...others] });
      return [];
    };
    const { product: made } = await runner({ prepareArtwork }).createAtProvider(product.id, SHOP);
    expect(activeFulfillment(made)!.status).toBe('out_of_sync');
  });

  it('artwork that is too small is never sent', async () => {
    const { id } = readyTee();
    const prepareArtwork = async () => [{ position: 'front', imageId: 'x', lowResolution: true }];
    await expect(runner({ prepareArtwork }).createAtProvider(id, SHOP)).rejects.toMatchObject({
      code: 'LOW_RESOLUTION',
      detail: 'front',
    });
    // The refusal comes before anything is noted or sent, so no open create is left to look for
    // later.
    expect([active(id).pending, asked('createProduct')]).toEqual([undefined, 0]);
  });

  it.each([
    ['without a maker', () => store.create({ name: 'A', category: 'tshirt', designId: 'one' }), 'NOT_READY'],
    ['made by hand', () => store.setFulfillmentProvider(readyTee().id, 'manual'), 'NOT_READY'],
    [
      'of another provider',
      () => store.setFulfillmentProvider(readyTee().id, 'printify'),
      'PROVIDER_UNAVAILABLE',
    ],
    ['without a shop', () => readyTee(), 'NOT_CONNECTED'],
  ])('a product %s is refused', async (_what, make, code) => {
    // The product is made here and not in the table, because the rows are built before
    // `beforeEach` has set `store`.
    const { id } = make();
    await expect(runner().createAtProvider(id)).rejects.toMatchObject({ code });
    expect(mock.state.products.size).toBe(0);
  });
});

it('never makes two products of one, wherever answers are lost, refused or interrupted', async () => {
  // The same numbers each time: a run that fails can be looked at.
  let seed = 7;
  const random = (below: number): number => {
    // Products of this step stay below 2^53 and so are exact, and the seed never becomes 0. From 7
    // the first is 337897, which gives 1 for `random(3)`, so the first disturbance loses no
    // answer.
    seed = (seed * 48_271) % 2_147_483_647;
    return seed % below;
  };
  const codes = ['NETWORK', 'PROVIDER_ERROR', 'RATE_LIMITED', 'NOT_CONNECTED', 'PROVIDER_REJECTED'] as const;
  const methods = ['createProduct', 'findByOperation', 'getProduct', 'publishProduct'] as const;
  const disturb = (): void => {
    if (random(3) === 0) mock.faults.loseResponse(random(2) ? 'createProduct' : 'publishProduct');
    if (random(3) === 0) mock.faults.failNext(methods[random(4)]!, codes[random(5)]);
    if (random(6) === 0) mock.faults.failPublish();
  };
  /** The application ends in the middle: nothing after this moment happens. */
  const stop = (): Promise<never> => Promise.reject(new Error('stopped'));
  for (let round = 0; round < 25; round++) {
    const { id } = readyTee();
    const before = mock.state.products.size;
    for (let step = 0; step < 6; step++) {
      disturb();
      // Decided once for each step: in about one of four the runner breaks off at its first wait,
      // otherwise each wait may bring new trouble.
      const sleep = random(4) === 0 ? stop : async () => disturb();
      const start = runner({ sleep });
      // Failures are expected and dropped, and publishing is tried even after a failed create;
      // only the state at the end of the round counts.
      await start.createAtProvider(id, SHOP).catch(() => {});
      await start.publish(id, { pollLimit: 3 }).catch(() => {});
    }
    // Without new trouble, whatever was left half done comes to its end.
    for (let tries = 0; tries < 20 && store.get(id)!.status !== 'listed'; tries++) {
      // Faults that were set but not yet met can still strike here, so one try may not be enough;
      // 20 is the bound.
      await runner()
        .createAtProvider(id, SHOP)
        .catch(() => {});
      await runner()
        .publish(id)
        .catch(() => {});
    }
    expect(store.get(id)!.status).toBe('listed');
    // `before` was taken ahead of the first create, so each of the 25 rounds may add exactly one
    // product.
    expect(mock.state.products.size).toBe(before + 1);
  }
});
