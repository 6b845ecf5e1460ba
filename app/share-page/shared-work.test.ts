/*
 * Opens a SharedWork on made-up packages, without a server. One test opens it twice to see that
 * the font list follows the design that shows; the other checks which words a failed open() gives.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { sharedBridge } from './shared-bridge.ts';
import { SharedWork, type Asks, type DesignSource } from './shared-work.ts';

const packageWith = (label: string, revision: number): object => ({
  schema: 'vantelle.share.v4',
  revision,
  title: 'Card',
  formats: ['png'],
  design: { width: 100, height: 100, pages: [{ elements: [] }] },
  fonts: [{ id: `qtvFont${String(revision).repeat(24)}`, file: `f-font000${revision}.woff`, label }],
  files: [`f-font000${revision}.woff`],
});

const asks: Asks = {
  keepsOldChanges: async () => false,
  keepsThisTab: async () => true,
  takesWithout: async () => false,
};

const workOn = (fetchPackage: DesignSource['fetchPackage']): SharedWork => {
  // This goes in before SharedWork is built, and comes out again when the test finishes so that no
  // later one finds it.
  vi.stubGlobal('IDBKeyRange', { bound: () => null });
  onTestFinished(() => void vi.unstubAllGlobals());
  return new SharedWork(
    {
      id: 'link',
      unreadable: 'This link holds nothing',
      fetchPackage,
      fetchFile: async () => 'font',
      addressOf: (_revision, name) => name,
    },
    asks,
  );
};

test('people choose from the fonts of the design that shows, also when it has taken the place of another', async () => {
  let shared = packageWith('Lobster', 1);
  // The function reads `shared` anew at each call, so the second open() gets revision 2 from the
  // same source.
  const work = workOn(async () => shared);
  const bridge = sharedBridge(work, work.open());
  expect(await bridge.listFonts!()).toMatchObject([{ name: 'Lobster' }]);
  shared = packageWith('Pacifico', 2);
  expect(Object.values((await work.open()).fontNames!)).toEqual(['Pacifico']);
  expect(await bridge.listFonts!()).toMatchObject([{ name: 'Pacifico' }]);
});

test.each([
  ['a link without a design', {}, 'This link holds nothing'],
  [
    'a browser that lacks something',
    Object.defineProperty({}, 'schema', {
      // What this throws is neither a ShareDesignError nor a ShareFormatError, so open() blames
      // the browser and not the link.
      get: () => {
        throw new TypeError('toSorted is not a function');
      },
    }),
    'This browser is too old',
  ],
])('%s is told from other troubles', async (_what, shared, words) => {
  await expect(workOn(async () => shared).open()).rejects.toThrow(words);
});
