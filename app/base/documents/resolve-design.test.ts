/*
 * Opens designs from a test library and compares them with what was stored. Opening swaps package
 * paths for addresses, finds fonts and mends damaged pages; reading a sent design has to undo the
 * addresses, or a save would write them into the library. Since opening changes the very document
 * it is given, the tests pass copies or fresh objects where the stored one is still needed.
 */
import { expect, test } from 'vitest';
import { resolveDesign } from './resolve-design.ts';
import { readSentDesign } from '../../host/designs/sent-design.ts';
import { testHost, withElements } from '../../host/test-host.ts';

const PIXEL = new Uint8Array(Buffer.from('iVBORw0KGgo=', 'base64'));

test('an open design has addresses for its files and for fonts that it never listed; stored again, it is as it was', async () => {
  const { vault, ...host } = await testHost();
  const { id } = vault.createDesign({ name: 'Card', width: 100, height: 100 });
  const { ref } = await vault.addAsset(id, PIXEL, { ext: 'png' });
  const { family } = await vault.addFont(Buffer.from('a font'), 'woff2', 'Lobster');
  // The font is named only here, inside a CSS list with a fallback, so it must be found by
  // searching the elements.
  const words = { type: 'textbox', fontFamily: `"${family}", serif`, shown: [ref], fill: { source: ref } };
  const document = withElements({ vault, ...host }, id, words, { type: 'image', src: ref });
  document.music = { url: ref };
  document.collage = { media: [{ ref }], photo: ref };
  vault.updateDocument(id, document);
  const stored = vault.get(id)!.document;

  // The clone keeps `stored` as it was for the comparisons below. The key "</style>" is no managed
  // font id, so it must not reach the style sheets.
  const open = resolveDesign(vault, id, { ...structuredClone(stored), fonts: { '</style>': ref } })!;
  const address = open.pages[0]!.elements[1]!.src;
  expect(address).toMatch(/^pellu:\/\/vault\/.+\.png$/);
  expect(open.music!.url).toBe(address);
  // What a studio lists is found in the library by its package path.
  expect(open.collage).toEqual({ media: [{ ref }], photo: address });
  // Only values of properties are addresses, not the items of lists.
  expect(open.pages[0]!.elements[0]).toMatchObject({ shown: [ref], fill: { source: address } });
  expect(Object.keys(open.fontUrls)).toEqual([family]);
  expect(open.fontNames).toEqual({ [family]: 'Lobster' });
  // However it is sent: as a record, as its text with the pages last, and as any other text.
  const { pages, ...facts } = resolveDesign(vault, id)!;
  // The order of keys decides where the pages stand in the JSON text, and both orders must be read
  // alike.
  const texts = [
    { ...facts, pages },
    { pages, ...facts },
  ].map((sent) => new TextEncoder().encode(JSON.stringify(sent)));
  for (const sent of [...texts, { pages, ...facts }]) {
    const { document: read, pagesText } = readSentDesign(vault, sent)!;
    expect([read, JSON.parse(String(pagesText))]).toEqual([stored, stored.pages]);
  }
  // Without a row in the library the answer is null, even when a document is given.
  expect(resolveDesign(vault, 'none', stored)).toBeNull();
});

test('a design without pages, or with a page without elements, opens with a page to go on with', async () => {
  const { vault } = await testHost();
  const { id } = vault.createDesign({ name: 'Card', width: 100, height: 100 });
  const { document } = vault.get(id)!;
  const bare = { page_num: 1, background: '#fff' } as never;
  // In the last case the null is dropped before the blank page would be added, so the bare page
  // stays and gets an empty list.
  for (const pages of [[], [bare], [null as never], [null as never, bare]])
    expect(resolveDesign(vault, id, { ...document, pages })!.pages).toMatchObject([
      { page_num: 1, elements: [] },
    ]);
});

test('what is no element is left out of an open design, and counted', async () => {
  const { vault } = await testHost();
  const { id } = vault.createDesign({ name: 'Card', width: 100, height: 100 });
  const group = { type: 'group', objects: [null, { type: 'rect' }] };
  const pages = [
    { page_num: 1, background: null, backgroundImage: null, elements: [null, group, 5] as never },
  ];
  const open = resolveDesign(vault, id, { ...vault.get(id)!.document, pages })!;
  expect(open.pages[0]!.elements).toEqual([{ type: 'group', objects: [{ type: 'rect' }] }]);
  // Two entries of the page, null and 5, and one null inside the group.
  expect(open.damagedElements).toBe(3);
});
