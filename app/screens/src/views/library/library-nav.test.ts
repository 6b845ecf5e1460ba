import { TestBed } from '@angular/core/testing';
import type { PlatformBridge } from '@vantelle/host-bridge';
import { expect, test } from 'vitest';
import { collection, useHost } from './library.fixture.ts';
import { LibraryNav } from './library-nav.ts';
import { ChosenScope } from './chosen-scope.ts';

const REFUSAL = { error: { code: 'NOT_FOUND', message: 'That collection does not exist.' } };

const start = (collections: PlatformBridge['collections'], bridge: PlatformBridge = {}) => {
  useHost({ ...bridge, ...(collections && { collections }) });
  return { nav: TestBed.inject(LibraryNav), scope: TestBed.inject(ChosenScope) };
};

test('a collection that is gone gives way to all designs, once', async () => {
  let left = [collection('a'), collection('b')];
  const { nav, scope } = start({ list: () => Promise.resolve(left) });
  await nav.reload();
  nav.choose(left[1]!);
  await nav.reload();
  expect([nav.changed(), nav.current()?.id]).toEqual([1, 'b']);
  left = [left[0]!];
  await nav.reload();
  await nav.reload();
  expect([nav.changed(), nav.current(), scope.collection()]).toEqual([2, null, null]);
});

test('a refused list leaves the old one; a count that fails is 0', async () => {
  let refuse = false;
  const { nav } = start(
    { list: () => Promise.resolve(refuse ? REFUSAL : [collection('a')]) },
    { countDesigns: (_, part) => (part?.uncollected ? Promise.reject(new Error('no')) : Promise.resolve(7)) },
  );
  await nav.reload();
  refuse = true;
  await nav.reload();
  expect([nav.collections().length, nav.allCount(), nav.uncollectedCount()]).toEqual([1, 7, 0]);
});

test('designs are filed where there is somewhere to file them', async () => {
  const asked: unknown[] = [];
  const { scope } = start({
    add: (id, members) => {
      asked.push([id, members.designIds]);
      return Promise.resolve(id === 'gone' ? REFUSAL : collection(id));
    },
  });
  expect([await scope.file(['1']), await scope.file([''], collection('a')), asked]).toEqual([null, null, []]);
  expect(await scope.file(['1', ''], collection('a'))).toBe('Collection a');
  scope.showCollection(collection('gone'));
  expect(await scope.file(['2'])).toBeNull();
  expect(asked).toEqual([
    ['a', ['1']],
    ['gone', ['2']],
  ]);
});
