/*
 * Drives adding, finding, listing, labelling and deleting stored files through a vault and reads
 * the results back through its other methods or from the disk. Before each test a fresh library
 * with one design is opened, so counts start from nothing. Files are known by the SHA-256 of their
 * content, so the same few byte values mean the same file wherever they recur within a test.
 */
import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import { beforeEach, describe, expect, it } from 'vitest';
import type { ListAssetsOptions } from '../records.ts';
import { openVault } from '../test-library.ts';
import type { Vault } from '../vault.ts';

let vault: Vault;
let id: string;
beforeEach(() => {
  vault = openVault();
  id = create();
});

const create = (name?: string): string => vault.createDesign({ width: 5, height: 5, name }).id;
const sha256 = (bytes: Uint8Array): string => createHash('sha256').update(bytes).digest('hex');
const bytes = (...values: number[]): Uint8Array => new Uint8Array(values);
/**
 * Has the form of a hash, so it gets past checks of the form and fails where the file itself is
 * looked up.
 */
const MISSING = 'f'.repeat(64);

describe('addAsset', () => {
  // An extension ends up in a path, so it loses its dot and capitals, and what can't be one, such
  // as a path, becomes "bin".
  it.each([
    ['.PNG', 'png'],
    ['', 'bin'],
    ['../../x', 'bin'],
  ])('stores the extension %j as %s', async (ext, stored) => {
    const { ref } = await vault.addAsset(id, bytes(1), { ext });
    expect(ref).toBe(`assets/images/${sha256(bytes(1))}.${stored}`);
  });

  it('stores a file once, under its first extension, for every design that uses it', async () => {
    const other = create();
    // "anything" is no known source, and readSource takes such a one for "upload"; the listing
    // below shows it.
    const first = await vault.addAsset(id, bytes(1, 2), { ext: 'jpg', source: 'anything' });
    // The file is held by now, so its extension, source and name stay as they were: "jpeg",
    // "stock" and "x" leave no trace, and just the link to the second design is new.
    const second = await vault.addAsset(other, bytes(1, 2), { ext: 'jpeg', source: 'stock', name: 'x' });
    expect(second).toEqual({ ...first, shared: true });
    expect(vault.listAssets()).toMatchObject([{ usedBy: 2, source: 'upload', name: null, bytes: 2 }]);
  });

  it('makes a file that came with a design the person’s own when they add it', async () => {
    await vault.addAsset(id, bytes(1), { ext: 'png' });
    await vault.addAsset(id, bytes(1), { ext: 'png', source: 'upload', name: 'Logo' });
    // A name is filled in where there is none: "Logo" took the place of null, and "Other" finds
    // "Logo" there and changes nothing.
    await vault.addAsset(id, bytes(1), { ext: 'png', source: 'upload', name: 'Other' });
    expect(vault.listAssets()).toMatchObject([{ source: 'upload', name: 'Logo' }]);
  });

  it('takes a file from the disk and gives a lost or cut file its content back', async () => {
    const file = path.join(vault.root, 'clip.mp4');
    fs.writeFileSync(file, bytes(1, 2, 3));
    const { hash, ref } = await vault.addAsset(id, { path: file }, { ext: 'mp4', name: 'Clip' });
    // One damage removes the stored file, the other cuts it from 3 bytes to 1. Either way the row
    // in the index remains, so adding must look at the file and not trust the row; "shared" is
    // false because the content had to be stored again.
    for (const damage of [fs.rmSync, (stored: string) => fs.truncateSync(stored, 1)]) {
      damage(vault.fileOf(hash)!);
      expect(vault.storedHashIs(hash)).toBe(false);
      expect((await vault.addAsset(id, { path: file }, { ext: 'mp4' })).shared).toBe(false);
      expect(vault.storedHashIs(hash)).toBe(true);
    }
    // The name outlives both repairs, though these adds gave none. The unknown hash is left out
    // instead of getting an empty label.
    expect(vault.assetNames([hash, MISSING])).toEqual({ [hash]: { name: 'Clip', tags: [] } });
    expect(vault.resolve(ref)).toBe(vault.fileOf(hash));
  });

  it('stores one file when two arrive at once, and nothing for a design that is not there', async () => {
    const adds = await Promise.all([1, 1].map((value) => vault.addAsset(id, bytes(value), { ext: 'png' })));
    // Which of the two gets through first isn't fixed, so the answers are compared as a set.
    expect(new Set(adds.map((added) => added.shared))).toEqual(new Set([false, true]));
    // Byte 2 is staged before the missing design is noticed, so the refusal has to take back the
    // row and the staged copy; the counts below would show either.
    await expect(vault.addAsset('pellu_none', bytes(2), { ext: 'png' })).rejects.toThrow();
    // Many times, since it takes chance to meet the moment in which the copy is just being opened.
    for (let time = 0; time < 50; time++)
      for (const place of ['/none', vault.root])
        await expect(vault.addAsset(id, { path: place }, { ext: 'png' })).rejects.toThrow();
    // What they have begun is through once another file has been copied.
    const file = path.join(vault.root, 'again.png');
    fs.writeFileSync(file, bytes(1));
    // This is byte 1 again, for the same design, so the library still holds one file of one byte
    // with a single link.
    await vault.addAsset(id, { path: file }, { ext: 'png' });
    expect(vault.stats()).toMatchObject({ assets: 1, assetBytes: 1, dedupSaved: 0 });
    // Folders may remain in the staging place, but a file there would be a copy that a failed add
    // left behind.
    const files = fs.readdirSync(path.join(vault.root, '.staged'), { recursive: true, withFileTypes: true });
    expect(files.filter((entry) => entry.isFile())).toEqual([]);
  });
});

it('makes paths of content hashes only', () => {
  expect(() => vault.assetPath('../../secret', 'png')).toThrow();
  expect(vault.assetPath(MISSING, 'PNG')).toMatch(/^assets\/.*f{64}\.png$/);
  // The third has the right form but no file behind it; the others don't have the form of a stored
  // file's path.
  for (const ref of ['', 'vault.db', `assets/images/${MISSING}.png`, `../${MISSING}.png`])
    expect(vault.resolve(ref)).toBeNull();
  expect([vault.packageRefFor(MISSING), vault.fileOf('../vault.db')]).toEqual([null, null]);
});

it('follows a link in the place of a stored file only to the same content', async () => {
  const { hash, ref } = await vault.addAsset(id, bytes(1, 2), { ext: 'png' });
  const { document } = vault.get(id)!;
  // The page has to show the picture, since the package is read below for what the design holds.
  const page = { ...document.pages[0]!, elements: [{ type: 'image', src: ref }] };
  vault.updateDocument(id, { ...document, pages: [page] });
  const place = vault.fileOf(hash)!;
  const other = path.join(vault.root, 'other');
  fs.renameSync(place, other);
  fs.symlinkSync(other, place);
  expect([vault.resolve(ref), [...vault.readPackageFor(id)!.assets.keys()]]).toEqual([place, [ref]]);
  // The link now leads to content that doesn't match the hash in its name, so neither the path nor
  // the package may give it out.
  fs.writeFileSync(other, 'a file of this computer');
  expect([vault.resolve(ref), vault.readPackageFor(id)!.assets.size]).toEqual([null, 0]);
});

it('lists as many files of the wanted kinds as asked, whatever else there is', async () => {
  await vault.addAsset(id, bytes(1), { ext: 'png', source: 'upload' });
  await vault.addAsset(id, bytes(2), { ext: 'SVG', source: 'upload' });
  await vault.addAsset(id, bytes(3, 3), { ext: 'png', source: 'texture' });
  // With a limit of 1, files of other kinds must not use up the place: the SVG shares the source
  // of the first picture, and the texture its extension.
  const first = (options: ListAssetsOptions) =>
    vault.listAssets({ ...options, limit: 1 }).map(({ ext, source }) => `${source} ${ext}`);
  expect(first({ sources: ['upload'], extensions: ['png'] })).toEqual(['upload png']);
  expect(first({ extensions: ['svg'] })).toEqual(['upload svg']);
  // An empty list of sources asks for none of them, which differs from leaving the option out.
  expect(first({ sources: [] })).toEqual([]);
});

it('labels files for the whole library', async () => {
  const { hash } = await vault.addAsset(id, bytes(1), { ext: 'png' });
  const many = Array.from({ length: 35 }, (_, index) => `Tag ${index}`);
  // 35 tags are cut to the 30 that a file may have.
  expect(vault.setAssetTags(hash, many)).toHaveLength(30);
  // Spaces are trimmed and joined and capitals lowered, so the first two become one tag, and the
  // number becomes text. Nothing of the 30 earlier tags remains, since setting replaces them.
  expect(vault.setAssetTags(hash, ['  Two  words ', 'two words', 5])).toEqual(['5', 'two words']);
  expect(vault.tagsByHash()).toEqual(new Map([[hash, ['5', 'two words']]]));
  expect(() => vault.setAssetTags(MISSING, [])).toThrow('That file is no longer in the library.');
  expect([vault.renameAsset(hash, ' Logo '), vault.renameAsset(MISSING, 'x')]).toEqual([true, false]);
  expect(vault.assetNames([hash])[hash]!.name).toBe('Logo');
  // A blank name is trimmed to nothing and stored as null.
  vault.renameAsset(hash, ' ');
  expect(vault.assetNames([hash])[hash]!.name).toBeNull();
});

it('deletes a file that somebody may need only by force, and those that nobody needs all at once', async () => {
  const other = create('Other');
  const { hash: used, ref } = await vault.addAsset(id, bytes(1, 0), { ext: 'png' });
  const unused = await vault.addAsset(null, bytes(2, 0), { ext: 'png' });
  expect(vault.linkAsset(other, used)).toBe(ref);
  expect([vault.linkAsset('pellu_none', used), vault.linkAsset(other, MISSING)]).toEqual([null, null]);
  const usedBy = [{ id: other, name: 'Other' }, { id }];
  expect(await vault.removeAsset(used)).toMatchObject({ removed: false, usedBy });
  const asked = (await vault.unusedFiles()).map(({ hash }) => hash);
  expect(asked).toEqual([unused.hash]);
  // What comes while the person reads the question was never asked about.
  const late = await vault.addAsset(null, bytes(3, 0), { ext: 'png' });
  // The used file is on the list too but is passed over, so one file of 2 bytes goes; the late one
  // stays because its hash wasn't passed.
  expect(await vault.removeUnused([...asked, used])).toEqual({ deleted: 1, bytesFreed: 2 });
  expect([used, late.hash, unused.hash].map((hash) => vault.fileOf(hash) !== null)).toEqual([
    true,
    true,
    false,
  ]);
  expect(await vault.removeAsset(used, { force: true })).toEqual({
    removed: true,
    usedBy: [],
    bytesFreed: 2,
  });
  expect((await vault.removeAsset(used, { force: true })).removed).toBe(false);
  // Added again, it belongs to the designs that show it.
  await vault.addAsset(null, bytes(1, 0), { ext: 'png' });
  // The last add named no design, yet both links are back: deleting a file notes which designs
  // used it, and storing the same content links them again.
  expect(vault.designsUsing(used)).toMatchObject(usedBy);
});
