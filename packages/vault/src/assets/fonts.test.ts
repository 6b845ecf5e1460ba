import fs from 'node:fs';
import path from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import type { DesignDocument } from '@vantelle/design-format';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { sampleAsset, sampleDocument, samplePackage } from '@vantelle/package-io/sample-package';
import { openVault, reclaim, temporaryFolder } from '../test-library.ts';
import { Vault } from '../vault.ts';
import { hashOfRef } from './stored-files.ts';

let vault: Vault;
beforeEach(() => {
  vault = openVault();
});

const FONT = new Uint8Array([0, 1, 0, 0]);
const create = () => vault.createDesign({ width: 5, height: 5 });
const using = (document: DesignDocument, fontFamily: string): DesignDocument => ({
  ...document,
  pages: [{ ...document.pages[0]!, elements: [{ type: 'textbox', text: 'Hi', fontFamily }] }],
});

it('is one font however often its file is added, and outlives every design', async () => {
  const { id, document } = create();
  const font = await vault.addFont(FONT, '.TTF', 'Fallback');
  expect(font).toMatchObject({
    name: 'Fallback',
    shared: false,
    ref: expect.stringMatching(/^assets\/fonts\/.*\.ttf$/),
  });
  expect(font.family).toMatch(/^qtvFont[0-9a-f]{24}$/);
  expect(await vault.addFont(FONT, 'ttf', 'Other')).toEqual({ ...font, shared: true });
  vault.updateDocument(id, using(document, `${font.family}, 'Times New Roman'`));
  expect(vault.get(id)!.document.fonts).toEqual({ [font.family]: font.ref });
  expect(vault.listFonts()).toMatchObject([{ family: font.family, usedBy: 1, source: 'upload' }]);
  vault.remove(id);
  expect(await reclaim(vault)).toBe(0);
  vault.renameAsset(vault.listFonts()[0]!.hash, 'My font');
  expect(vault.listFonts()[0]!.name).toBe('My font');
});

it('has the same id in every library when it comes with the application', async () => {
  const { hash } = await vault.addAsset(create().id, FONT, { ext: 'ttf', kind: 'font' });
  const font = { bytes: FONT, hash, ext: 'ttf', name: 'Inter' };
  await vault.addIncludedFonts([font, { ...font, name: 'Inter again' }]);
  const family = `qtvFont${hash.slice(0, 24)}`;
  expect(vault.listFonts()).toMatchObject([{ family, name: 'Inter', source: 'included' }]);
  expect(vault.includedFonts([hash, 'f'.repeat(64)])).toEqual(
    new Map([[hash, { family, ref: vault.packageRefFor(hash) }]]),
  );
});

const family = `qtvFont${'a'.repeat(24)}`;

it.each([
  ['a text', (document: DesignDocument) => using(document, family)],
  [
    'a video’s text',
    (document: DesignDocument) => ({ ...document, timeline: { texts: [{ font: family }] } }),
  ],
])('that only another design carries becomes the design’s own when %s uses it', async (_what, use) => {
  const carrier = create();
  const user = create();
  const { ref, hash } = await vault.addAsset(carrier.id, FONT, { ext: 'ttf', kind: 'font' });
  vault.updateDocument(carrier.id, { ...carrier.document, fonts: { [family]: ref } });
  vault.updateDocument(user.id, use(user.document));
  expect(vault.get(user.id)!.document.fonts).toEqual({ [family]: ref });
  vault.remove(carrier.id);
  expect(vault.designsUsing(hash)).toMatchObject([{ id: user.id }]);
});

it('is gone with its file, whoever carried it', async () => {
  const { id, document } = create();
  const { ref, hash } = await vault.addAsset(id, FONT, { ext: 'ttf', kind: 'font' });
  vault.updateDocument(id, { ...document, fonts: { [family]: ref } });
  expect(vault.findFontRef(family)).toBe(ref);
  vault.remove(id);
  expect(await vault.removeAsset(hash, { force: true })).toMatchObject({ removed: true });
  expect(vault.findFontRef(family)).toBeNull();
});

it.each(['woff', 'woff2'])('has the name that its %s file gives it, when a design brings it', async (ext) => {
  const file = fs.readFileSync(`node_modules/@fontsource/lobster/files/lobster-latin-400-normal.${ext}`);
  const { ref } = await vault.addAsset(create().id, file, { ext, kind: 'font' });
  vault.recordFont(family, ref, file, 'design');
  expect(vault.fontNameOf(family)).toBe('Lobster Regular');
  vault.recordFont(family.replace('a', 'b'), ref, file.subarray(0, 999), 'design');
  expect(vault.fontNameOf(family.replace('a', 'b'))).toBeNull();
});

it('is searched for once in every design, with all others that are missing, until something could have brought it', async () => {
  create();
  const read = vi.spyOn(fs, 'readFileSync');
  expect([family, family, family.replace('a', 'b')].map((id) => vault.findFontRef(id))).toEqual([
    null,
    null,
    null,
  ]);
  expect(read).toHaveBeenCalledTimes(1);
  await vault.addFont(FONT, 'ttf');
  vault.findFontRef(family);
  expect(read).toHaveBeenCalledTimes(2);
  read.mockRestore();
});

describe('that comes with the application', () => {
  const [ref, bytes] = sampleAsset('script', 'fonts', 'ttf');
  const [otherRef, otherBytes] = sampleAsset('digits swapped', 'fonts', 'ttf');
  const hash = ref.split(/[/.]/)[2]!;
  const id = `qtvFont${hash.slice(0, 24)}`;
  const script = { hash, name: 'Great Script' };
  const include = () => vault.addIncludedFonts([{ ...script, bytes, ext: 'ttf' }]);

  /** A stranger's design in a font of this id. */
  const strange = (fontFamily: string, ...file: [ref: string, bytes: Uint8Array]) => {
    const text = { type: 'textbox', text: '12', fontFamily: `'${fontFamily}', serif` };
    const pkg = samplePackage(sampleDocument([[text]], { fonts: { [fontFamily]: file[0] } }), [file]);
    return { ...pkg, license: { fontRedistribution: { [fontFamily]: 'forbidden' as const } } };
  };

  it.each([id, id.toUpperCase().replace('QTVFONT', 'qtvFont')])(
    'keeps its id when a package brings another file as %s, which gets an id of its own',
    async (taken) => {
      vault.knowIncludedFonts([script]);
      const { id: imported } = await vault.importPackage(strange(taken, otherRef, otherBytes));
      await include();
      expect(vault.findFontRef(id)).toBe(ref);
      const { document } = vault.get(imported)!;
      const [[own, file]] = Object.entries(document.fonts!) as [[string, string]];
      expect([file, vault.findFontRef(own)]).toEqual([otherRef, otherRef]);
      expect(own.toLowerCase()).not.toBe(id);
      expect(document.pages[0]!.elements[0]!.fontFamily).toBe(`${own},serif`);
      expect(vault.licenseOf(imported)!.fontRedistribution).toEqual({ [own]: 'forbidden' });
    },
  );

  it('takes its id back in a library where another file has it', async () => {
    const { id: imported } = await vault.importPackage(strange(id, otherRef, otherBytes));
    expect(vault.findFontRef(id)).toBe(otherRef);
    await include();
    expect(vault.findFontRef(id)).toBe(ref);
    expect(vault.get(imported)!.document.fonts).toEqual({});
    expect(vault.listFonts()).toHaveLength(2);
  });

  it('keeps its id when its file is made anew, which all designs take once the library has it', async () => {
    const [madeRef, made] = sampleAsset('made anew', 'fonts', 'ttf');
    const anew = { name: script.name, hash: hashOfRef(madeRef)!, original: hash };
    const older = await vault.importPackage(strange(id, ref, bytes));
    vault.knowIncludedFonts([anew]);
    expect([vault.findFontRef(id), vault.get(older.id)!.document.fonts]).toEqual([ref, { [id]: ref }]);
    vault.renameAsset(hash, 'My headline font');
    vault.setAssetTags(hash, ['cards']);
    // A newer library passes the new file on, under the same id.
    const early = await vault.importPackage(strange(id, madeRef, made), { mode: 'copy' });
    expect(vault.get(early.id)!.document.fonts).toEqual({ [id]: madeRef });
    await vault.addIncludedFonts([{ ...anew, bytes: made, ext: 'ttf' }]);
    const newer = await vault.importPackage(strange(id, ref, bytes), { mode: 'copy' });
    for (const design of [older, newer]) {
      expect(vault.get(design.id)!.document.fonts).toEqual({});
      // Whoever gets the design gets its font.
      const passedOn = vault.readPackageFor(design.id)!;
      expect([passedOn.document.fonts, passedOn.assets.has(madeRef)]).toEqual([{ [id]: madeRef }, true]);
    }
    expect(vault.findFontRef(id)).toBe(madeRef);
    const listed = { family: id, hash: anew.hash, name: 'My headline font', source: 'included' };
    expect([vault.listFonts(), vault.assetTags(anew.hash)]).toMatchObject([[listed], ['cards']]);
  });

  it('has its own name and may be passed on, though a design of the web shop brought it first', async () => {
    const first = strange(family, ref, bytes);
    await vault.importPackage(first, { originSource: 'quorrin' });
    expect(vault.listFonts()).toMatchObject([{ family, name: family, source: 'design', bought: true }]);
    vault.knowIncludedFonts([script]);
    const listed = { family, name: script.name, source: 'included', bought: false };
    expect(vault.listFonts()).toMatchObject([listed]);
    await vault.importPackage(first, { originSource: 'quorrin', mode: 'copy' });
    await vault.addFont(bytes, 'ttf');
    expect(vault.listFonts()).toMatchObject([listed]);
    vault.renameAsset(hash, 'For weddings');
    vault.knowIncludedFonts([script]);
    expect(vault.listFonts()).toMatchObject([{ ...listed, name: 'For weddings' }]);
  });
});

it('of the person’s own keeps its id when a package brings another file under it', async () => {
  const font = await vault.addFont(FONT, 'ttf');
  const [ref, bytes] = sampleAsset('other', 'fonts', 'ttf');
  const text = { type: 'textbox', text: 'Hi', fontFamily: font.family };
  const pkg = samplePackage(sampleDocument([[text]], { fonts: { [font.family]: ref } }), [[ref, bytes]]);
  const given = structuredClone(pkg);
  const ids = [await vault.importPackage(pkg), await vault.importPackage(pkg, { mode: 'copy' })];
  expect(pkg).toEqual(given);
  expect(vault.findFontRef(font.family)).toBe(font.ref);
  const [one, other] = ids.map(({ id }) => vault.get(id)!.document.fonts!);
  expect(Object.values(one!)).toEqual([ref]);
  expect(other).toEqual(one);
  // Without its file, the design takes the font that the library has.
  const [gone] = sampleAsset('gone', 'fonts', 'ttf');
  const lacking = samplePackage(sampleDocument([[text]], { fonts: { [font.family]: gone } }));
  const { id } = await vault.importPackage(lacking, { mode: 'copy' });
  expect(vault.get(id)!.document.fonts).toEqual({});
});

it('is listed when a library from before the font list is opened', async () => {
  const root = temporaryFolder();
  const older = Vault.open(root);
  const { id, document } = older.createDesign({ width: 5, height: 5 });
  const { ref } = await older.addAsset(id, FONT, { ext: 'ttf', kind: 'font' });
  older.updateDocument(id, { ...document, fonts: { [family]: ref } });
  older.close();
  const database = new DatabaseSync(path.join(root, 'vault.db'));
  database.exec('DROP TABLE fonts');
  database.close();
  expect(openVault(root).listFonts()).toMatchObject([{ family, ref, source: 'design' }]);
});
