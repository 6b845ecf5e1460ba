import fs from 'node:fs';
import path from 'node:path';
import { beforeEach, expect, it } from 'vitest';
import { CollectionStore } from './collection-store.ts';
import { temporaryFolder } from '../test-library.ts';

let root: string;
let store: CollectionStore;
beforeEach(() => {
  root = temporaryFolder();
  store = new CollectionStore(root);
});

const refusal = (code: string, message: string) => expect.objectContaining({ code, message });
const missing = refusal('NOT_FOUND', 'That collection does not exist.');

it('gives each collection a name of its own, whatever its letter case', () => {
  const christmas = store.create('  Christmas ');
  const easter = store.create('Easter');
  const taken = refusal('BAD_NAME', 'There is already a collection called “Christmas”.');
  expect(() => store.create('christmas')).toThrow(taken);
  expect(() => store.rename(easter.id, 'CHRISTMAS')).toThrow(taken);
  expect(() => store.create(' \n ')).toThrow(refusal('BAD_NAME', 'Give the collection a name.'));
  expect(store.rename(christmas.id, 'christmas').name).toBe('christmas');
  expect(store.list().map(({ name }) => name)).toEqual(['christmas', 'Easter']);
});

it('holds each member once, up to the limit, and only ids', () => {
  const ids = Array.from({ length: 5001 }, (_, index) => `pellu_${index}`);
  const { id } = store.create('Cards', { designIds: ['pellu_0', 'pellu_0', '../secret'] });
  expect(store.add(id, { designIds: ids }).designIds).toEqual(ids.slice(0, 5000));
  expect(store.take(id, { designIds: ids.slice(1) }).designIds).toEqual(['pellu_0']);
});

it('forgets a deleted design everywhere and leaves the rest', () => {
  const members = { designIds: ['pellu_1'], productIds: ['prod_1'] };
  const one = store.create('One', members);
  const two = store.create('Two', members);
  store.create('Three');
  expect(store.forget({ designId: 'pellu_1' })).toBe(2);
  expect(store.get(one.id)).toMatchObject({ designIds: [], productIds: ['prod_1'] });
  expect(store.holding({ productId: 'prod_1' }).map(({ id }) => id)).toEqual([one.id, two.id]);
  expect(store.remove(one.id)).toBe(true);
  expect(store.remove(one.id)).toBe(false);
  expect(() => store.remove('../one')).toThrow(missing);
  expect(() => store.get(one.id)).toThrow(missing);
});

it('lists what can be read and drops fields that are not its own', () => {
  const { id } = store.create('Cards');
  const file = (name: string) => path.join(root, 'collections', `${name}.json`);
  const record = JSON.parse(fs.readFileSync(file(id), 'utf8'));
  fs.writeFileSync(file(id), JSON.stringify({ ...record, colour: 'red' }));
  fs.writeFileSync(file('copy of it'), JSON.stringify(record));
  fs.writeFileSync(file('broken'), '{');
  expect(store.list()).toEqual([record]);
  for (const damaged of ['[]', '{']) {
    fs.writeFileSync(file(id), damaged);
    expect(() => store.get(id)).toThrow(refusal('NOT_FOUND', 'That collection could not be read.'));
  }
});

it('holds what was put into it on two computers, and gives it up when it is taken out', () => {
  const record = store.create('Cards', { designIds: ['pellu_1', 'pellu_2'] });
  const theirs = JSON.stringify({ ...record, designIds: ['pellu_1', 'pellu_3'] });
  fs.writeFileSync(path.join(root, 'collections', `${record.id} (conflicted copy).json`), theirs);
  expect(store.list()).toMatchObject([{ designIds: ['pellu_1', 'pellu_2', 'pellu_3'] }]);
  store.take(record.id, { designIds: ['pellu_3', 'pellu_2'] });
  expect(store.list()).toMatchObject([{ designIds: ['pellu_1'] }]);
});
