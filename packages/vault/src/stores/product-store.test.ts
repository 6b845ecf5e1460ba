import fs from 'node:fs';
import path from 'node:path';
import { activeFulfillment, type FulfillmentProvider } from '@vantelle/selling/products/index';
import { beforeEach, describe, expect, it } from 'vitest';
import { ProductStore } from './product-store.ts';
import { temporaryFolder } from '../test-library.ts';

let root: string;
let store: ProductStore;
beforeEach(() => {
  root = temporaryFolder();
  store = new ProductStore(root);
});

const create = (providerType?: FulfillmentProvider) =>
  store.create({ name: 'Card', category: 'tshirt', designId: 'pellu_1', providerType });
const variants = [{ id: 'var_1', options: {}, enabled: true, priceMinor: 500 }];
/** A product that its provider has made. */
const createMade = () => {
  const product = store.save({ ...create('mock'), variants });
  return store.recordFulfillment(product.id, product.fulfillment[0]!.id, {
    providerProductId: 'p1',
    status: 'ready',
    pending: { operationId: 'op_123456', kind: 'publish', startedAt: product.createdAt },
    product: { status: 'publishing', marketplace: { type: 'etsy', syncOwner: 'mock', listingId: 77 } },
  });
};

it('makes a product of the second file that a change on another computer leaves, and names what can’t be read', async () => {
  const product = create('manual');
  const file = (name: string): string => path.join(root, 'products', name);
  const theirs = { ...product, name: 'Cards', variants };
  fs.writeFileSync(file(`${product.id} (conflicted copy).json`), JSON.stringify(theirs));
  fs.writeFileSync(file(`${product.id}-laptop.json`), JSON.stringify(product));
  fs.renameSync(file(`${create().id}.json`), file('alone (1).json'));
  fs.writeFileSync(file('prod_000000_0000.json'), '{"id": "prod_0000');
  await store.readAhead();
  const names = store.list().map(({ name }) => name);
  expect(names.sort()).toEqual(['Card', 'Card', 'Cards (other version)']);
  const copy = store.list().find(({ name }) => name.startsWith('Cards'))!;
  expect(store.get(copy.id)?.variants).toMatchObject(variants);
  expect(store.remove(copy.id)).toBe(true);
  expect(fs.readdirSync(path.join(root, 'products'))).toHaveLength(3);
  expect(store.damaged()).toEqual(['products/prod_000000_0000.json']);
});

describe('saving from a window', () => {
  it('changes nothing that a provider or the product runner recorded', () => {
    const made = createMade();
    const [mapping] = made.fulfillment;
    const saved = store.save({
      ...made,
      name: 'New name',
      status: 'draft',
      marketplace: null,
      createdAt: '2001-01-01T00:00:00.000Z',
      productType: { id: 'tshirt', name: 'T-Shirt', slots: [] },
      fulfillment: [
        { ...mapping, status: 'error', providerProductId: 'x', pending: undefined },
        { id: 'ful_000000_0000' },
      ],
    });
    expect(saved).toEqual({
      ...made,
      name: 'New name',
      modifiedAt: saved.modifiedAt,
      fulfillment: [{ ...mapping, modifiedAt: saved.modifiedAt }],
    });
    expect(store.get(made.id)).toEqual(saved);
  });

  it('marks what was made at a provider as out of step once its variants change', () => {
    const made = createMade();
    const changed = store.save({ ...made, variants: [{ ...variants[0], priceMinor: 600 }] });
    expect(changed.fulfillment[0]!.status).toBe('out_of_sync');
    store.recordFulfillment(made.id, made.fulfillment[0]!.id, { status: 'error' });
    expect(store.save(made).fulfillment[0]!.status).toBe('error');
  });

  it('works out whether the maker’s side is ready, for existing variants only', () => {
    const product = create('manual');
    const matches = ['var_1', 'var_gone'].map((variantId) => ({ variantId, costMinor: 5 }));
    const fulfillment = [{ ...product.fulfillment[0], status: 'error', variantMappings: matches }];
    const saved = store.save({ ...product, variants, fulfillment });
    expect(saved.fulfillment[0]).toMatchObject({ status: 'ready', variantMappings: [matches[0]] });
  });
});

it('sets earlier makers aside, but not while work is pending', () => {
  const product = create('manual');
  expect(store.setFulfillmentProvider(product.id, 'manual')).toEqual(product);
  store.setFulfillmentProvider(product.id, 'printify');
  const back = store.setFulfillmentProvider(product.id, 'manual');
  expect(back.fulfillment.map(({ providerType, active }) => [providerType, active])).toEqual([
    ['manual', false],
    ['printify', false],
    ['manual', true],
  ]);
  expect(() => store.setFulfillmentProvider(createMade().id, 'manual')).toThrow(
    'wait for the current provider to finish first',
  );
});

it('keeps pending work that an answer does not mention and removes what it names empty', () => {
  const { id, fulfillment } = createMade();
  const record = (patch: object) => activeFulfillment(store.recordFulfillment(id, fulfillment[0]!.id, patch));
  expect(record({ status: 'ready' })).toHaveProperty('pending');
  expect(record({ pending: null })).not.toHaveProperty('pending');
});

it('links the seller’s own listing unless a provider keeps it', () => {
  const product = create('manual');
  expect(() => store.linkOwnListing(product.id, { listingId: 1.5 })).toThrow(
    'that is not an Etsy listing id',
  );
  store.linkOwnListing(product.id, { listingId: 123 });
  expect(store.ownerOfListing(123)?.id).toBe(product.id);
  expect(store.linkOwnListing(product.id, null).marketplace).toBeNull();
  expect(() => store.linkOwnListing(createMade().id, null)).toThrow(
    'the listing is kept in step by mock; change it there',
  );
});

it('records orders made by hand only where the seller makes the product', () => {
  expect(store.recordManualFulfillment(create('manual').id, ' #1 ').fulfillment[0]!.fulfilled).toMatchObject([
    { ref: '#1' },
  ]);
  expect(() => store.recordManualFulfillment(create('mock').id, '#1')).toThrow(
    'this product is not fulfilled by hand',
  );
});

it('refuses what is not there', () => {
  expect(() => store.save({})).toThrow('not a product');
  expect(() => store.save({ id: 'prod_000000_0000' })).toThrow('no such product');
  expect(() => store.recordFulfillment(create().id, 'ful_000000_0000', {})).toThrow(
    'no such fulfillment mapping',
  );
  expect(store.get('../families/fam_000000_0000')).toBeNull();
  expect(store.duplicate('prod_000000_0000')).toBeNull();
  expect(store.remove('prod_000000_0000')).toBe(false);
});

it('lists the newest first and leaves out files that are damaged or half written', () => {
  const first = create();
  const second = create();
  const folder = path.join(root, 'products');
  const renamed = { ...first, modifiedAt: '2999-01-01T00:00:00.000Z' };
  fs.writeFileSync(path.join(folder, 'other-name.json'), JSON.stringify(renamed));
  fs.writeFileSync(path.join(folder, `${first.id}.json`), '{"id":');
  fs.writeFileSync(path.join(folder, `${second.id}.json.1.tmp`), JSON.stringify(second));
  expect(store.list().map((product) => product.id)).toEqual([first.id, second.id]);
  expect(store.get(first.id)).toBeNull();
});

describe('families', () => {
  const createFamily = () =>
    store.createFamily({
      name: 'Party',
      defaultProviderType: 'manual',
      members: [
        { role: 'Mother', designId: 'pellu_1' },
        { role: 'Father', designId: 'pellu_2' },
      ],
    });

  it('make one product a role, and a new one once it was deleted', () => {
    const family = createFamily();
    const product = store.createFamilyProduct(family.id, 'mother', 'tshirt');
    expect(product).toMatchObject({ name: 'Party — Mother', familyId: family.id, role: 'Mother' });
    expect(store.createFamilyProduct(family.id, 'Mother', 'tshirt')).toEqual(product);
    expect(store.getFamily(family.id)!.members[0]!.productId).toBe(product.id);
    store.remove(product.id);
    expect(store.getFamily(family.id)!.members[0]).toEqual({ role: 'Mother', designId: 'pellu_1' });
    expect(store.createFamilyProduct(family.id, 'Mother', 'tshirt').id).not.toBe(product.id);
    expect(() => store.createFamilyProduct(family.id, 'Aunt', 'tshirt')).toThrow(
      'no such role in the family',
    );
  });

  it('leave their products behind unless these go too', () => {
    const kept = createFamily();
    const gone = createFamily();
    const product = store.createFamilyProduct(kept.id, 'Mother', 'tshirt');
    store.createFamilyProduct(gone.id, 'Mother', 'tshirt');
    expect(store.removeFamily(kept.id)).toBe(true);
    expect(store.removeFamily(gone.id, { withProducts: true })).toBe(true);
    expect(store.list().map(({ id, familyId, role }) => [id, familyId, role])).toEqual([
      [product.id, undefined, undefined],
    ]);
    expect(store.removeFamily(kept.id)).toBe(false);
  });

  it('keep a role’s product when an older record is saved', () => {
    const older = createFamily();
    const product = store.createFamilyProduct(older.id, 'Mother', 'tshirt');
    const members = [...older.members, { role: 'Aunt', designId: 'pellu_3' }];
    const saved = store.saveFamily({ ...older, members });
    expect(saved.members.map(({ productId }) => productId)).toEqual([product.id, undefined, undefined]);
  });

  it('keep a member’s product only while the product says so too', () => {
    const family = createFamily();
    const stranger = create();
    const members = [{ ...family.members[0], productId: stranger.id }];
    expect(store.saveFamily({ ...family, members }).members[0]).not.toHaveProperty('productId');
    expect(store.familiesUsingDesigns(['pellu_1'])).toHaveLength(1);
    expect(store.usingDesigns(['pellu_9', 'pellu_1']).map(({ id }) => id)).toEqual([stranger.id]);
  });
});
