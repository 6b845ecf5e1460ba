import { expect, test } from 'vitest';
import { derefDesign, resolveDesign } from './resolve-design.ts';
import { testHost, withElements } from '../test-host.ts';

const PIXEL = new Uint8Array(Buffer.from('iVBORw0KGgo=', 'base64'));

test('an open design has addresses for its files and for fonts that it never listed; stored again, it is as it was', async () => {
  const { vault, ...host } = await testHost();
  const { id } = vault.createDesign({ name: 'Card', width: 100, height: 100 });
  const { ref } = await vault.addAsset(id, PIXEL, { ext: 'png' });
  const { family } = await vault.addFont(Buffer.from('a font'), 'ttf');
  const words = { type: 'textbox', fontFamily: `"${family}", serif`, shown: [ref], fill: { source: ref } };
  const document = withElements({ vault, ...host }, id, words, { type: 'image', src: ref });
  document.music = { url: ref };
  vault.updateDocument(id, document);
  const stored = vault.get(id)!.document;

  const open = resolveDesign(vault, id, { ...stored, fonts: { '</style>': ref } })!;
  const address = open.pages[0]!.elements[1]!.src;
  expect(address).toMatch(/^pellu:\/\/vault\/.+\.png$/);
  expect(open.music!.url).toBe(address);
  // Only values of properties are addresses, not the items of lists.
  expect(open.pages[0]!.elements[0]).toMatchObject({ shown: [ref], fill: { source: address } });
  expect(Object.keys(open.fontUrls)).toEqual([family]);
  expect(derefDesign(vault, resolveDesign(vault, id)!)).toEqual(stored);
  expect(resolveDesign(vault, 'none', stored)).toBeNull();
});

test('a design without pages, or with a page without elements, opens with a page to go on with', async () => {
  const { vault } = await testHost();
  const { id } = vault.createDesign({ name: 'Card', width: 100, height: 100 });
  const { document } = vault.get(id)!;
  const bare = { page_num: 1, background: '#fff' } as never;
  for (const pages of [[], [bare]])
    expect(resolveDesign(vault, id, { ...document, pages })!.pages).toMatchObject([
      { page_num: 1, elements: [] },
    ]);
});
