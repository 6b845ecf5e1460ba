/*
 * Follows deleted files into the bin and out again: by a save that names them, by the next start
 * after a crash or a close, or for good. Tests delete through the vault, then look at the bin's
 * folder and at what the library knows of the file. Those about a restart open a second vault on
 * the same folder or on a copy of it, with a hook that supplies the texts of unsaved changes.
 */
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { sampleAsset, sampleDocument, samplePackage } from '@vantelle/package-io/sample-package';
import { expect, it, onTestFinished, vi } from 'vitest';
import { openVault, reclaim, temporaryFolder } from '../test-library.ts';
import { Vault } from '../vault.ts';

const bytes = (value: number): Uint8Array => new Uint8Array(9).fill(value);

/** Stores a design that shows these files and no others. */
function show(vault: Vault, id: string, ...sources: string[]) {
  // The elements of the first page are replaced as a whole, so a call without sources takes all
  // pictures off it. The rest of the document, such as its fonts, is passed on as it was.
  const { document } = vault.get(id)!;
  const elements = sources.map((src) => ({ type: 'image', src }));
  return vault.updateDocument(id, { ...document, pages: [{ ...document.pages[0]!, elements }] });
}

/** What lies in the bin of a library. */
const inBin = (root: string): string[] => {
  // The folder goes when the bin is emptied, so a missing one counts as an empty bin.
  const bin = path.join(root, '.bin');
  return fs.existsSync(bin) ? fs.readdirSync(bin) : [];
};

it('gives a design that is saved with a deleted file all that the file was', async () => {
  const vault = openVault();
  const [font, letters] = sampleAsset('font', 'fonts', 'ttf');
  const design = sampleDocument([[]], { fonts: { [`qtvFont${'0'.repeat(24)}`]: font } });
  // The shop has sold it for this buyer only: packages leave it out.
  const { id } = await vault.importPackage(samplePackage(design, [[font, letters]]), {
    originSource: 'quorrin',
  });
  const { ref, hash } = await vault.addAsset(null, bytes(1), { ext: 'svg', source: 'shape', name: 'Logo' });
  vault.setAssetTags(hash, ['gold']);
  const hashes = [vault.listFonts()[0]!.hash, hash];
  // Called before the deletion and after the return, so that the two states can be compared whole.
  const known = () => [vault.listFonts(), vault.assetNames(hashes), hashes.map((one) => vault.sourceOf(one))];
  show(vault, id, ref);
  const before = known();
  // Makes sure that there is something to compare: two empty states would be equal as well.
  expect(before).toMatchObject([[{ bought: true }], { [hash]: { name: 'Logo', tags: ['gold'] } }, {}]);
  for (const one of hashes) await vault.removeAsset(one, { force: true });
  expect(vault.listAssets()).toEqual([]);
  // A window shows them on from there.
  expect(fs.readFileSync(vault.deletedFile(hash)!)).toEqual(Buffer.from(bytes(1)));
  // Two files return though one ref is passed, because the document still names the font among its
  // fonts.
  expect(show(vault, id, ref)).toMatchObject({ saved: true, returned: 2 });
  expect(known()).toEqual(before);
  expect([hashes.every((one) => vault.storedHashIs(one)), inBin(vault.root)]).toEqual([true, []]);
  // With nothing left in the bin, the answer has no such field, not even a zero.
  expect(show(vault, id, ref)).not.toHaveProperty('returned');
});

it('gives a deleted font that is added again the id by which undo brings it back', async () => {
  const vault = openVault();
  const { id, document } = vault.createDesign({ width: 9, height: 9 });
  const letters = new Uint8Array([0, 1, 0, 0]);
  const { family, ref } = await vault.addFont(letters, 'ttf', 'My letters');
  await vault.removeAsset(vault.listFonts()[0]!.hash);
  // Text that undo restores names the font by its family id; with a new id it would no longer find
  // its letters.
  expect((await vault.addFont(letters, 'ttf', 'My letters')).family).toBe(family);
  const elements = [{ type: 'textbox', text: 'Hello', fontFamily: family }];
  vault.updateDocument(id, { ...document, pages: [{ ...document.pages[0]!, elements }] });
  expect(vault.get(id)!.document.fonts).toEqual({ [family]: ref });
});

it('deletes at once what only undo may bring back, and keeps that until the library is closed', async () => {
  const vault = Vault.open(temporaryFolder());
  const { id } = vault.createDesign({ width: 9, height: 9 });
  const { ref, hash } = await vault.addAsset(id, bytes(1), { ext: 'png' });
  show(vault, id, ref);
  show(vault, id);
  // No page shows the picture any more, but undo may still want it, so reclaiming space leaves it
  // alone.
  expect(await reclaim(vault)).toBe(0);
  // Works without force, since no design counts as using it now.
  expect(await vault.removeAsset(hash)).toMatchObject({ removed: true, usedBy: [] });
  expect(show(vault, id, ref)).toMatchObject({ returned: 1 });
  await vault.removeAsset(hash, { force: true });
  // A deleted file takes two entries: its content and the note that says what the library knew of
  // it.
  expect(inBin(vault.root)).toHaveLength(2);
  vault.close();
  expect(inBin(vault.root)).toEqual([]);
});

it('frees the space of unused files at once', async () => {
  const vault = openVault();
  const { hash } = await vault.addAsset(null, bytes(1), { ext: 'png', source: 'upload' });
  const file = vault.fileOf(hash)!;
  // No design has ever had this file, so there is nothing for undo to bring back and it skips the
  // bin.
  expect(await reclaim(vault)).toBe(1);
  expect([fs.existsSync(file), inBin(vault.root)]).toEqual([false, []]);
});

it('puts back what designs and unsaved changes name after a crash, and empties the rest', async () => {
  const vault = openVault();
  const { id } = vault.createDesign({ width: 9, height: 9 });
  const add = async (value: number) => vault.addAsset(null, bytes(value), { ext: 'png', name: `${value}` });
  const files = [await add(1), await add(2), await add(3)];
  const [named, unsaved, unused] = files;
  show(vault, id, named!.ref);
  // Force is needed for the first, which the design still shows; that design goes on waiting for
  // it, and this is what brings it back below.
  for (const { hash } of files) await vault.removeAsset(hash, { force: true });
  const left = temporaryFolder();
  // Copying the folder while the vault is open stands for the crash: closing it would have emptied
  // the bin.
  fs.cpSync(vault.root, left, { recursive: true, filter: (file) => !file.endsWith('.lock') });
  const next = openVault(left, { unsaved: () => [{ id, text: unsaved!.ref }] });
  expect(files.map(({ hash }) => next.storedHashIs(hash))).toEqual([true, true, false]);
  expect(next.designsUsing(named!.hash)).toMatchObject([{ id }]);
  // The name "2" comes from the note in the bin, since the row in the index was deleted.
  expect([next.assetNames([unsaved!.hash])[unsaved!.hash]?.name, inBin(left)]).toEqual(['2', []]);
  expect(next.deletedFile(unused!.hash)).toBeNull();
});

it('keeps for the next start what unsaved changes name when the library is closed', async () => {
  const root = temporaryFolder();
  const texts: string[] = [];
  const hooks = { unsaved: () => texts.map((text) => ({ id: 'pellu_card', text })) };
  const vault = Vault.open(root, hooks);
  const { ref, hash } = await vault.addAsset(null, bytes(1), { ext: 'png' });
  await vault.removeAsset(hash);
  // The hook is asked anew at closing, so a text that turns up after the deletion still keeps the
  // file. The next start asks it again and puts the file back; the design named beside the text
  // needn't exist.
  texts.push(ref);
  vault.close();
  expect(openVault(root, hooks).storedHashIs(hash)).toBe(true);
});

it('leaves what another computer has deleted to its window, which may bring it back, for as long as one may be open', async () => {
  const here = openVault();
  const { id } = here.createDesign({ width: 9, height: 9 });
  const { ref, hash } = await here.addAsset(null, bytes(1), { ext: 'png' });
  await here.removeAsset(hash);
  const there = temporaryFolder();
  const bin = path.join(there, '.bin');
  fs.cpSync(here.root, there, { recursive: true, filter: (file) => !file.endsWith('.lock') });
  // The note in the bin carries the real host name, so under this one the copy's bin looks like
  // another computer's.
  const hostname = vi.spyOn(os, 'hostname').mockReturnValue('another');
  onTestFinished(() => void vi.restoreAllMocks());
  // Opening takes over the bin and closing empties it, and neither may touch files whose window
  // may still be open elsewhere.
  Vault.open(there).close();
  // The program that keeps them in step brings back what was done there.
  fs.rmSync(path.join(here.root, '.bin'), { recursive: true });
  // If the other side had emptied its bin, nothing would be copied here and the save below would
  // find no content to bring back.
  if (fs.existsSync(bin)) fs.cpSync(bin, path.join(here.root, '.bin'), { recursive: true });
  hostname.mockRestore();
  expect(show(here, id, ref)).toMatchObject({ returned: 1 });
  expect(here.storedHashIs(hash)).toBe(true);
  vi.spyOn(os, 'hostname').mockReturnValue('another');
  // 31 days is one more than the bin waits for another computer, so this start clears it out.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 31 * 24 * 60 * 60 * 1000);
  Vault.open(there).close();
  expect(inBin(there)).toEqual([]);
});

it('leaves files alone that lie elsewhere, whatever a note in the bin of a shared folder names', () => {
  const root = temporaryFolder();
  const letter = path.join(root, 'letter.txt');
  fs.writeFileSync(letter, 'mine');
  fs.mkdirSync(path.join(root, '.bin'));
  // Joined to the bin's path, this hash and extension would lead to letter.txt beside the bin. The
  // note's own file name is well formed, so it is read, but it is dropped because the hash inside
  // differs from that name.
  const asset = { hash: '../letter', ext: 'txt', kind: 'image', bytes: 4, source: 'upload' };
  const note = JSON.stringify({ asset, tags: [], fonts: [] });
  fs.writeFileSync(path.join(root, '.bin', `${'a'.repeat(64)}.about`), note);
  openVault(root);
  expect(fs.existsSync(letter)).toBe(true);
});
