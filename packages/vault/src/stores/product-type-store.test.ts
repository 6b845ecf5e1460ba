import fs from 'node:fs';
import path from 'node:path';
import { type ProductTypeRecord } from '@vantelle/selling/products/index';
import { beforeEach, expect, it } from 'vitest';
import { temporaryFolder } from '../test-library.ts';
import { ProductStore } from './product-store.ts';
import { ProductTypeStore } from './product-type-store.ts';

let root: string;
let products: ProductStore;
let store: ProductTypeStore;
beforeEach(() => {
  root = temporaryFolder();
  products = new ProductStore(root);
  store = new ProductTypeStore(root, () => products.list());
});

const bookmark = { name: 'Bookmark', slots: [{ label: 'Front', required: true }] };
const sell = (type: ProductTypeRecord) =>
  products.create({ name: 'One', category: 'custom', designId: 'pellu_1', productType: type });

it('keeps a type’s age and whether it is archived through every edit', () => {
  const made = store.save({ ...bookmark, createdBy: 'recipe' });
  expect(made).toMatchObject({ createdBy: 'user', archived: false });
  store.archive(made.id, true);
  const edited = store.save({ ...bookmark, id: made.id, name: 'Long bookmark' });
  expect(edited).toEqual({ ...made, name: 'Long bookmark', archived: true, modifiedAt: edited.modifiedAt });
  expect(store.list().map(({ name }) => name)).toEqual(['Printed Invitation', 'T-Shirt', 'Long bookmark']);
});

it('makes a type of its own of a version that another program has set aside', () => {
  const made = store.save(bookmark);
  const copy = path.join(root, 'product-types', `${made.id} (conflicted copy).json`);
  fs.writeFileSync(copy, JSON.stringify({ ...made, description: 'Theirs' }));
  const theirs = store.list().find(({ description }) => description === 'Theirs')!;
  expect(theirs.name).toBe('Bookmark (other version)');
  store.remove(theirs.id);
  expect(store.list().slice(2)).toEqual([made]);
});

it('names copies so that no two types share a name', () => {
  const names = [1, 2, 3].map(() => store.duplicate('tshirt').name);
  expect(names).toEqual(['T-Shirt copy', 'T-Shirt copy 2', 'T-Shirt copy 3']);
  expect(() => store.save({ ...bookmark, name: 't-shirt COPY' })).toThrow(
    'There is already a product type called “T-Shirt copy”.',
  );
});

it('removes no type that a product was made from', () => {
  const type = store.save(bookmark);
  const product = sell(type);
  expect(store.usedBy(type.id)).toBe(1);
  expect(() => store.remove(type.id)).toThrow(/^1 product was made from this type\. Archive it instead/);
  products.remove(product.id);
  store.remove(type.id);
  expect(store.get(type.id)).toBeNull();
});

it.each([
  ['a type that comes with the application', () => store.save({ ...bookmark, id: 'tshirt' }), 'TYPE_BUILTIN'],
  ['one too, when it is archived', () => store.archive('tshirt', true), 'TYPE_BUILTIN'],
  ['a type without a name', () => store.save({ ...bookmark, name: ' ' }), 'TYPE_INVALID'],
  ['a type without sides', () => store.save({ name: 'Flag' }), 'TYPE_INVALID'],
  ['a type that is gone', () => store.remove('ptype_000000_0000'), 'TYPE_MISSING'],
])('refuses %s', (_what, change, code) => {
  expect(change).toThrow(expect.objectContaining({ name: 'ProductTypeError', code }));
});
