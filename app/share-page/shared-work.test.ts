import { expect, onTestFinished, test, vi } from 'vitest';
import { sharedBridge } from './shared-bridge.ts';
import { SharedWork } from './shared-work.ts';

const packageWith = (label: string, revision: number): object => ({
  ...{ schema: 'vantelle.share.v4', revision, title: 'Card', formats: ['png'] },
  design: { width: 100, height: 100, pages: [{ elements: [] }] },
  fonts: [{ id: `qtvFont${String(revision).repeat(24)}`, file: `f-font000${revision}.woff`, label }],
  files: [`f-font000${revision}.woff`],
});

test('people choose from the fonts of the design that shows, also when it has taken the place of another', async () => {
  onTestFinished(() => void vi.unstubAllGlobals());
  let shared = packageWith('Lobster', 1);
  vi.stubGlobal('fetch', async () => Response.json({ ok: true, package: shared }));
  const work = new SharedWork('link');
  const open = () => work.open({ keepsOldChanges: async () => false });
  const bridge = sharedBridge(work, open());
  expect(await bridge.listFonts!()).toMatchObject([{ name: 'Lobster' }]);
  shared = packageWith('Pacifico', 2);
  expect(Object.values((await open()).fontNames!)).toEqual(['Pacifico']);
  expect(await bridge.listFonts!()).toMatchObject([{ name: 'Pacifico' }]);
});

test.each([
  ['a link without a design', {}, 'This link holds nothing'],
  [
    'a browser that lacks something',
    Object.defineProperty({}, 'schema', {
      get: () => {
        throw new TypeError('toSorted is not a function');
      },
    }),
    'This browser is too old',
  ],
])('%s is told from other troubles', async (_what, shared, words) => {
  onTestFinished(() => void vi.unstubAllGlobals());
  vi.stubGlobal('fetch', async () => ({ ok: true, json: async () => ({ package: shared }) }));
  const opening = new SharedWork('link').open({ keepsOldChanges: async () => false });
  await expect(opening).rejects.toThrow(words);
});
