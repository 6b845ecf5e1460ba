/*
 * Checks how an open product keeps typed words, stored changes and changes from elsewhere apart.
 * The tests work on a ProductsHost, whose products map is the store and whose bridge methods they
 * replace to refuse, fail or count calls. Most paths go through the product's queue: read what is
 * stored, set aside a version that would be lost, send the change, then take over the answer.
 */
import { TestBed } from '@angular/core/testing';
import { EMPTY_CHOICE, newFulfillmentMapping, variantsFromOptions } from '@vantelle/selling/products/index';
import { expect, test, vi } from 'vitest';
import { OpenWorks } from '../../../services/open-work/open-works.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { ProductsNav } from '../products-nav.ts';
import { ProductsHost, refusal } from '../products.fixture.ts';
import { OpenProducts } from './open-products.ts';
import { LISTING } from './typed-parts.ts';

/**
 * Gives a product that has been read once, with the sizes S and M; ids holds their variants in
 * that order. The bridge must be provided before OpenProducts is injected, since an open product
 * takes it from there.
 */
const open = async (maker: 'manual' | 'printify' = 'manual') => {
  const host = new ProductsHost();
  const variants = variantsFromOptions([{ name: 'Size', values: ['S', 'M'] }]);
  const { id } = host.add({ variants, fulfillment: [newFulfillmentMapping(maker)] });
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: host.bridge }] });
  const all = TestBed.inject(OpenProducts);
  const product = all.of(id);
  await product.read();
  return { host, all, product, id, ids: variants.map((variant) => variant.id) };
};

test('words that are being typed outlive every other change, and a look at something else', async () => {
  const { host, all, product, id, ids } = await open();
  product.type({ description: 'Soft cotton' });
  // No fields are named as sent, so the typed description stays typed although the answer carries
  // the stored one.
  await product.change(() => host.bridge.products.setPrices!(id, { [ids[0]!]: 2499 }), 'Price saved.');
  product.type({ title: 'Two words ' });
  await all.of(id).read();
  expect(all.of(id).fields()).toMatchObject({ description: 'Soft cotton', title: 'Two words ' });
  const { title } = product.fields()!;
  // Names the title as sent, so it follows the store and loses its trailing space. The description
  // wasn't sent and stays as typed.
  await product.save(({ listing }) => ({ listing: { ...listing, title } }), 'Saved.', { title });
  expect(product.fields()).toMatchObject({ description: 'Soft cotton', title: 'Two words' });
});

test('changes that are asked for at once are all kept; a refused one is told and changes nothing', async () => {
  const { host, product, ids } = await open();
  const takeOff = (off: string) =>
    product.save(
      ({ variants }) => ({
        variants: variants.map((variant) => ({ ...variant, enabled: variant.enabled && variant.id !== off })),
      }),
      'Off.',
    );
  // Both are asked for before either is stored. Each edit gets the product as the one before left
  // it; built on the product at the time of the call, the second would switch the first variant on
  // again.
  await Promise.all(ids.map(takeOff));
  expect(product.product()!.variants.map(({ enabled }) => enabled)).toEqual([false, false]);
  host.bridge.products.save = async () => refusal('The disk is full.');
  // The empty id fits no variant, so just the answer matters here. A refusal that is returned and
  // an error that is thrown must end alike: false, with the reason as the message.
  expect([await takeOff(''), product.message()]).toEqual([false, 'The disk is full.']);
  host.bridge.products.save = () => Promise.reject(new Error('Gone.'));
  expect([await takeOff(''), product.message()]).toEqual([false, 'Gone.']);
});

test('what another computer has stored stays; where the same was changed here, it stays as a product of its own', async () => {
  const { host, product, id, ids } = await open();
  let minute = 10;
  // Writes to the store past the open product. Each call moves modifiedAt on by a minute, because
  // a product with the same modifiedAt counts as unchanged.
  const elsewhere = (description: string, priceMinor: number): void => {
    const stored = host.products.get(id)!;
    host.products.set(id, {
      ...stored,
      listing: { ...stored.listing, description },
      variants: stored.variants.map((variant) => ({ ...variant, priceMinor })),
      modifiedAt: `2031-05-05T10:${minute++}:00.000Z`,
    });
  };
  const all = () =>
    [...host.products.values()].map(({ listing, variants }) => [
      listing.description,
      variants[0]!.priceMinor,
    ]);
  // Another field was changed there than here, so both changes fit into one product and no copy is
  // made.
  elsewhere('Hers', 900);
  product.type({ title: 'Mine' });
  await LISTING.save(product);
  expect([all(), product.product()!.listing.title]).toEqual([[['Hers', 900]], 'Mine']);
  // Now the description was changed on both sides: "Hers" was known, "Hers again" is stored and
  // "Mine" is typed. The stored version is set aside as a copy before "Mine" replaces it.
  elsewhere('Hers again', 900);
  product.type({ description: 'Mine' });
  await LISTING.save(product);
  expect(product.message()).toContain('“Mug copy”');
  // The same for a price: 900 was known, 1100 is stored and 500 is waiting. As 1100 is neither of
  // the other two, it is kept in a second copy.
  elsewhere('Mine', 1100);
  await product.setAmounts('setPrices', { [ids[0]!]: 500 }, 'Price saved.');
  expect(all()).toEqual([
    ['Mine', 500],
    ['Hers again', 900],
    ['Mine', 1100],
  ]);
});

test('prices that are typed while others are stored go together, and none is left out', async () => {
  const { host, product, ids } = await open();
  const setPrices = vi.fn(host.bridge.products.setPrices!);
  host.bridge.products.setPrices = setPrices;
  // Asks for S 0, M 1, S 2 and M 3 without waiting. Amounts gather by variant and a later one
  // replaces an earlier one, which leaves 2 and 3.
  const typed = [...ids, ...ids].map((id, index) =>
    product.setAmounts('setPrices', { [id]: index }, 'Saved.'),
  );
  expect(await Promise.all(typed)).toEqual([true, true, true, true]);
  expect(product.product()!.variants.map(({ priceMinor }) => priceMinor)).toEqual([2, 3]);
  // A call whose amounts have already gone along with another finds nothing left to send, and
  // still answers true.
  expect(setPrices.mock.calls.length).toBeLessThan(typed.length);
});

test('what is picked in a catalogue stays while other things are saved', async () => {
  const { host, product } = await open('printify');
  const catalog = vi.fn(async () => []);
  Object.assign(host.bridge.products, {
    catalog,
    status: async () => ({ kind: 'printify', available: true, connected: true }),
  });
  // Reads the choice for a connected provider before something is picked; a first reading after
  // the pick would replace it.
  await product.readProvider();
  const picked = { ...EMPTY_CHOICE, blueprintId: 5, baseTitle: 'Tee' };
  product.choice.set(picked);
  await product.save(() => ({ name: 'Other' }), 'Saved.');
  // The very same object must remain: saving a name doesn't touch what the choice was read from,
  // so it isn't read again.
  expect(product.choice()).toBe(picked);
  expect(catalog).not.toHaveBeenCalled();
});

test('a product that can’t be read for now is kept, and only one that is gone is called so', async () => {
  const { host, product } = await open();
  // A failed call says nothing about whether the product exists, so the last known one stays on
  // the page. Only the code PRODUCT_NOT_FOUND takes it away.
  host.bridge.products.get = () => Promise.reject(new Error('The library is away.'));
  await product.read();
  expect([product.product()?.name, product.isGone(), product.message()]).toEqual([
    'Mug',
    false,
    'The library is away.',
  ]);
  host.bridge.products.get = async () => ({ error: { code: 'PRODUCT_NOT_FOUND', message: 'Gone.' } });
  await product.read();
  expect([product.product(), product.isGone()]).toEqual([null, true]);
});

test('the window isn’t closed over typed words before the seller has said what becomes of them', async () => {
  const { host, product, id } = await open();
  const answers = ['cancel', 'save', 'discard'] as const;
  // The call is counted before its answer is made, so the first question finds a length of 1 and
  // takes answers[0].
  const asked = vi.fn(async () => answers[asked.mock.calls.length - 1]!);
  host.bridge.askUnsaved = asked;
  const works = TestBed.inject(OpenWorks);
  // With nothing typed the window may close without a question.
  expect([await works.mayClose(), asked.mock.calls.length]).toEqual([true, 0]);
  product.type({ title: 'Soft tee', options: [{ name: 'Size', values: ['L'] }] });
  // After "cancel" the window stays open and the page shows the tab of the typed options.
  expect([await works.mayClose(), TestBed.inject(ProductsNav).screen()]).toEqual([
    false,
    { kind: 'product', id, tab: 'variants' },
  ]);
  expect(await works.mayClose()).toBe(true);
  const { listing, variants } = host.products.get(id)!;
  // "save" has stored words and options together: the sizes S and M have given way to the single
  // variant L.
  expect([listing.title, variants.map(({ options }) => options)]).toEqual(['Soft tee', [{ size: 'L' }]]);
  product.type({ title: 'Other' });
  // "discard" lets the window close and brings back the title that was stored last.
  expect([await works.mayClose(), product.fields()!.title]).toEqual([true, 'Soft tee']);
  expect(asked).toHaveBeenCalledTimes(3);
});
