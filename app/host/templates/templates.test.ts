/*
 * Tests the app's templates, the fonts that come with it and what a person keeps, all on a real
 * vault in a test host. withTemplates writes a small assets folder with one template, one whole
 * font and one font without its file, then builds the handlers on it. Fonts are recognised by
 * their content: the family name is made from the hash of the file, which is why several tests
 * work it out for themselves. Copying fonts into the library goes on in the background, so tests
 * wait for settled() before they look at the result.
 */
import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import { FileChanges } from '@vantelle/vault/database/file-changes';
import { sampleDocument, samplePackage } from '@vantelle/package-io/sample-package';
import { expect, onTestFinished, test, vi } from 'vitest';
import { fontHandlers } from '../files/fonts.ts';
import { testHost } from '../test-host.ts';
import { IncludedFonts } from '../../base/documents/included-fonts.ts';
import { myTemplateHandlers } from './my-templates.ts';
import { TextTemplates, textTemplateHandlers } from './text-templates.ts';

const PICTURE = 'data:image/png;base64,AAAA';
const size = { width: 10, height: 10 };

/**
 * The line break in the first text and the font "damaged" in the second are there on purpose: one
 * must become a space in the search words, the other must not spoil the template.
 */
const template = {
  id: 'badge-party',
  name: 'Party',
  group: 'badge',
  thumbnail: 'thumbs/badge-party.webp',
  tags: ['birthday'],
  size,
  added: '2026-12-23',
  elements: [
    { kind: 'text', text: 'Come\nHungry', font: 'plain', x: 0, y: 0, ...size },
    { kind: 'text', text: 'Bring cake', font: 'damaged', x: 0, y: 0, ...size },
  ],
};

/** A host whose application has one template, a font for it, and another font whose file is gone. */
async function withTemplates() {
  const host = await testHost();
  const assets = path.join(host.folder, 'assets');
  const write = (name: string, content: string | Uint8Array): void => {
    fs.mkdirSync(path.dirname(path.join(assets, name)), { recursive: true });
    fs.writeFileSync(path.join(assets, name), content);
  };
  const font = new Uint8Array([0, 1, 0, 0]);
  // The manifest must carry the hash of exactly these bytes, so it is worked out here and not
  // written down.
  const sha256 = createHash('sha256').update(font).digest('hex');
  write('fonts/plain.ttf', font);
  write(
    'fonts/manifest.json',
    JSON.stringify([
      { key: 'plain', name: 'Plain Sans', file: 'plain.ttf', sha256 },
      { key: 'damaged', name: 'Damaged', file: 'damaged.ttf', sha256: 'f'.repeat(64) },
    ]),
  );
  const groups = [{ id: 'badge', name: 'Badge & Emblem', description: '' }];
  write('text-templates/library.json', JSON.stringify({ version: 1, groups, templates: [template] }));
  write('text-templates/thumbs/badge-party.webp', 'picture');
  const fonts = new IncludedFonts(host.vault, assets);
  const library = new TextTemplates(fonts, assets);
  // Keeps warnings, such as one about the damaged font, out of the test's output.
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  onTestFinished(() => warn.mockRestore());
  const handlers = { ...textTemplateHandlers(library), ...myTemplateHandlers(host.vault, library) };
  return { host, fonts, handlers, sha256 };
}

test('a template is found by its own words, and brings its fonts into the library', async () => {
  const { host, handlers, sha256 } = await withTemplates();
  const { cards } = await handlers['text-templates:list']();
  expect(cards).toMatchObject([
    { id: 'badge-party', thumbnail: 'pellu://app/text-templates/thumbs/badge-party.webp' },
  ]);
  // The name, the group's name, the tags and the texts follow each other in lower case, with the
  // line break turned into a space.
  expect(cards[0]!.search).toBe('party badge & emblem birthday come hungry bring cake');
  // The list leaves the elements out; they come with the single template.
  expect(cards[0]).not.toHaveProperty('elements');
  // The first 24 of the hash's 64 digits make the family name.
  const family = `qtvFont${sha256.slice(0, 24)}`;
  const url = expect.stringContaining('pellu://vault/');
  // The damaged font costs that font only.
  const fonts = { plain: { family, name: 'Plain Sans', url } };
  expect(await handlers['text-templates:get']('badge-party')).toEqual({ template, fonts });
  expect(host.vault.listFonts()).toMatchObject([{ family, source: 'included' }]);
  // An unknown id gives null here, while copying one throws.
  expect(await handlers['text-templates:get']('nobody')).toBeNull();
});

test('fonts can be used while they are on their way into a new library, where they come in one change', async () => {
  const { host, fonts, sha256 } = await withTemplates();
  // The spy sits on the prototype, so it counts the changes of every instance, and lets them run
  // as usual.
  const changes = vi.spyOn(FileChanges.prototype, 'run');
  onTestFinished(() => changes.mockRestore());
  const list = fontHandlers(host, fonts)['fonts:list'];
  const font = { family: `qtvFont${sha256.slice(0, 24)}`, name: 'Plain Sans', source: 'included', tags: [] };
  // Before the copying is done, the font is served from the application's folder; after settled()
  // the same family has an address in the vault.
  expect(await list()).toContainEqual({ ...font, url: 'pellu://app/fonts/plain.ttf' });
  await fonts.settled();
  expect(await list()).toContainEqual({ ...font, url: expect.stringContaining('pellu://vault/') });
  expect(changes).toHaveBeenCalledOnce();
});

test('a font keeps its name, and may leave with people’s designs, when one that was bought brought it first', async () => {
  const { host, fonts, sha256 } = await withTemplates();
  const { vault } = host;
  // A family name that doesn't follow from the hash, so the test can tell which name wins.
  const family = `qtvFont${'a'.repeat(24)}`;
  const ref = `assets/fonts/${sha256}.ttf`;
  const document = sampleDocument([[{ type: 'textbox', fontFamily: family }]], { fonts: { [family]: ref } });
  // The package holds the same bytes as the included font, so both are one file in the library,
  // known by two names.
  const bought = samplePackage(document, [[ref, new Uint8Array([0, 1, 0, 0])]]);
  await vault.importPackage(bought, { originSource: 'quorrin' });
  const listed = await fontHandlers(host, fonts)['fonts:list']();
  // One entry remains. It has the family name that the package brought, so designs that use it
  // still find it, but its name and source are now those of the included font.
  expect(listed.filter(({ name }) => name === 'Plain Sans')).toMatchObject([{ family, source: 'included' }]);
  const { id } = vault.createDesign(size);
  vault.updateDocument(id, document);
  // The export asks where to save, so the answer has to be waiting before the call.
  host.desktop.dialogAnswers.push(path.join(host.folder, 'card.pellu'));
  expect(await host.desktop.call('design:export', id)).toMatchObject({ fonts: 1, fontsOmitted: [] });
});

test('fonts that a full disk kept out of the library come with the next list', async () => {
  const { host, fonts } = await withTemplates();
  const list = fontHandlers(host, fonts)['fonts:list'];
  // Fails once only; the next call reaches the real method again.
  vi.spyOn(host.vault, 'addIncludedFonts').mockRejectedValueOnce(new Error('no space left'));
  // Neither the list nor settled() may reject because the copying failed: the font is merely
  // missing until the next list tries again.
  await list();
  await fonts.settled();
  expect(host.vault.listFonts()).toEqual([]);
  await list();
  await fonts.settled();
  // One and not two, since the damaged font has no file to bring.
  expect(host.vault.listFonts()).toHaveLength(1);
});

test('a copy of a template is made once, and a copy of that is the person’s own', async () => {
  const { handlers } = await withTemplates();
  const copy = await handlers['my-templates:copy']('badge-party');
  // Equal in full, id included, so the second call found the first copy and made no new one.
  expect(await handlers['my-templates:copy']('badge-party')).toEqual(copy);
  expect(copy).toMatchObject({ name: 'Party', group: 'mine', from: 'badge-party' });
  // The kept copy is opened through the library, which is why its font comes along.
  expect(await handlers['my-templates:get'](copy.id)).toMatchObject({
    template: { size },
    fonts: { plain: {} },
  });
  expect(await handlers['my-templates:list']()).toEqual([copy]);
  // The handler throws at once and gives no promise, so the call is wrapped in a function.
  expect(() => handlers['my-templates:copy']('gone')).toThrow('not in this version of the app');
});

test('the font of a kept text outlives the design that brought it', async () => {
  const { host, handlers } = await withTemplates();
  const { vault } = host;
  const { id } = vault.createDesign(size);
  // The last byte differs from the included font's, so this is a font that only the design brings.
  const { ref } = await vault.addAsset(id, new Uint8Array([0, 1, 0, 9]), { ext: 'ttf', kind: 'font' });
  const family = `qtvFont${'a'.repeat(24)}`;
  vault.recordFont(family, ref, new Uint8Array(), 'design');
  const objects = [{ type: 'textbox', text: 'Hi', fontFamily: family }];
  // The element must be kept before the design goes, for from then on it is the only thing that
  // uses the font.
  await handlers['my-elements:save']({ name: 'Hi', thumbnail: PICTURE, objects, size, page: size });
  vault.remove(id);
  // With the design gone, the font's file must neither count as unused nor lose its entry.
  expect(await vault.unusedFiles()).toEqual([]);
  expect(vault.findFontRef(family)).toBe(ref);
  const hash = vault.listFonts()[0]!.hash;
  const usedBy = expect.arrayContaining([expect.objectContaining({ name: 'Hi (My Elements)' })]);
  // With "check" the call only tells who uses the file. The next one really asks for the removal,
  // and is refused because the kept element still needs the font.
  expect(await host.desktop.call('picture:remove', hash, { check: true })).toMatchObject({ usedBy });
  expect(await host.desktop.call('picture:remove', hash)).toMatchObject({ removed: false, usedBy });
});
