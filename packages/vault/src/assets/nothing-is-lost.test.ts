/*
 * Moves designs and photos between two libraries in awkward orders, and after each step clears up
 * as hard as it can to see whether a needed photo gets deleted. The check reads the documents from
 * disk and compares the files they name with what the library still stores. The long test is one
 * continuous story: its steps share the two libraries and the lists of photos held in memory,
 * photos on their way and refused clean-ups, so their order matters. Two shorter tests cover a
 * design that is put back from a copy.
 */
import fs from 'node:fs';
import path from 'node:path';
import type { DesignDocument, ElementRecord } from '@vantelle/design-format';
import { expect, it, onTestFinished, vi } from 'vitest';
import { openVault, reclaim, temporaryFolder } from '../test-library.ts';
import { Vault } from '../vault.ts';
import { namedHashes } from './links.ts';

/** The library on this computer and on another one, and what windows hold in their memory. */
let [here, there]: Vault[] = [];
/** Steps back and clipboards: elements whose photos may be asked for until the application ends. */
let held: ElementRecord[];
/** Files that are still on their way to this computer. */
const coming = new Set<string>();
/** After what nothing could be deleted, because a design couldn't be read in full. */
const refused = new Set<string>();

let photos = 0;
/**
 * Each photo is filled with the next number, so that its content, and with it its hash, differs
 * from the others. A byte holds 256 values, so the 257th photo would equal the first.
 */
const newPhoto = (): Uint8Array => new Uint8Array(5000).fill(++photos);

/**
 * Keeps the first page alone, with these elements in place of its own; called without elements,
 * show() therefore empties the design.
 */
const withElements = (document: DesignDocument, elements: ElementRecord[]): DesignDocument => ({
  ...document,
  pages: [{ ...document.pages[0]!, elements }],
});

/** Makes a design with a photo that came with it. */
async function make(vault: Vault, name: string): Promise<{ id: string; photo: ElementRecord }> {
  const { id, document } = vault.createDesign({ width: 9, height: 9, name });
  const { ref: src } = await vault.addAsset(id, newPhoto(), { ext: 'png', source: 'design' });
  const photo = { type: 'image', src };
  vault.updateDocument(id, withElements(document, [photo]));
  return { id, photo };
}

/** Stores a design as a window shows it after undo or a paste. */
const show = (vault: Vault, id: string, ...elements: ElementRecord[]): unknown =>
  vault.updateDocument(id, withElements(vault.get(id)!.document, elements));

const hashOf = ({ src }: ElementRecord): string => [...namedHashes(String(src))][0]!;
const placeOf = (vault: Vault, photo: ElementRecord): string =>
  path.relative(vault.root, vault.fileOf(hashOf(photo))!);

/** Copies a file or folder from one library to the other, as a program does that keeps them in step. */
const bring = (from: Vault, to: Vault, place: string): void =>
  fs.cpSync(path.join(from.root, place), path.join(to.root, place), { recursive: true });

/** Clears up as much as any person or weekly tidy can, then asks: does every design still have all its files? */
async function nothingIsLost(after: string): Promise<void> {
  for (const vault of [here!, there!]) {
    await vault.tidy(() => false);
    await vault.pruneAssetLinks();
    // There is always something that can go.
    await vault.addAsset(null, newPhoto(), { ext: 'png', source: 'upload' });
    // A refusal to delete is noted under the name of the step and leaves undefined, which passes
    // the next check. A clean-up that runs but deletes nothing gives 0 and fails, because the
    // photo added above could have gone.
    const deleted = await reclaim(vault).catch(() => void refused.add(after));
    expect(deleted, after).not.toBe(0);
    for (const { id } of vault.list({ limit: 1000 })) {
      // Read from the disk and not through the vault, so that the check doesn't depend on what the
      // index believes. A document that was cut off is held only to the hashes it still names in
      // full.
      const text = fs.readFileSync(path.join(vault.root, 'designs', id, 'document.json'), 'utf8');
      for (const hash of namedHashes(text))
        if (!coming.has(hash)) expect(vault.storedHashIs(hash), `${after}: a photo of ${id}`).toBe(true);
    }
  }
  for (const photo of held) expect(here!.storedHashIs(hashOf(photo)), `${after}: one in memory`).toBe(true);
}

/** A design that another program has put back as it was, with a photo that nothing else needs and nobody has seen again. */
async function putBackFromCopy(): Promise<{ vault: Vault; id: string; photo: ElementRecord; copy: Vault }> {
  const before = Vault.open(temporaryFolder());
  const { id, photo } = await make(before, 'Menu');
  const copy = openVault();
  for (const place of ['designs', 'assets']) bring(before, copy, place);
  // The copy was taken before this, so it still has the photo on the page, while the design in the
  // first library no longer names it. Opening that library again leaves behind what was held for
  // undo, so that a clean-up is free to delete the photo.
  show(before, id);
  before.close();
  const vault = openVault(before.root);
  return { vault, id, photo, copy };
}

it('keeps the photo of a design that was put back from a copy and then renamed', async () => {
  const { vault, id, photo, copy } = await putBackFromCopy();
  // Only the designs are copied back. The photo is still in the library, but the rename has to
  // notice that the document names it again, or the clean-up would delete it.
  bring(copy, vault, 'designs');
  vault.rename(id, 'Last year');
  expect(await reclaim(vault)).toBe(0);
  expect(await vault.usersOf(hashOf(photo))).toMatchObject([{ id }]);
});

it.each([
  ['had stayed in the library', false],
  ['came back with it', true],
])('packs the photo of a design that was put back from a copy, which %s', async (_how, wasDeleted) => {
  // If it was deleted, the clean-up removes exactly this one photo and the copied assets folder
  // brings it back. Otherwise the copy merely overwrites a file that is already there.
  const { vault, id, photo, copy } = await putBackFromCopy();
  if (wasDeleted) expect(await reclaim(vault)).toBe(1);
  for (const place of ['designs', 'assets']) bring(copy, vault, place);
  vault.bringBackFilesOf(id);
  expect([...vault.readPackageFor(id)!.assets.keys()]).toEqual([photo.src]);
});

it('keeps the photos of every design through all ways in which files and designs come, go, half arrive and return', async () => {
  const root = temporaryFolder();
  here = Vault.open(root);
  there = openVault();
  held = [];
  const other = await make(here, 'Other');
  // Checks again when the work is done, under the name of the step; checks within the work cover
  // the states in between. The steps read `here` anew each time, because later ones close the
  // library and open it again.
  const step = async (what: string, work: () => unknown): Promise<void> => {
    await work();
    await nothingIsLost(what);
  };

  await step('a photo is copied, its design deleted, and the photo pasted elsewhere', async () => {
    const { id, photo } = await make(here!, 'Copied from');
    held.push(photo);
    here!.remove(id);
    await nothingIsLost('a design was deleted whose photo is on the clipboard');
    show(here!, other.id, other.photo, photo);
  });

  await step(
    'a photo is taken out of a copy, the first design deleted, and the photo brought back',
    async () => {
      const { id, photo } = await make(here!, 'First');
      const copy = here!.duplicate(id)!;
      held.push(photo);
      // Now neither the copy nor, after the removal, any other design names the photo; only `held`
      // still asks for it.
      show(here!, copy);
      here!.remove(id);
      await nothingIsLost('undo alone knows of a photo');
      show(here!, copy, photo);
    },
  );

  await step('a photo is taken off the page, and brought back', async () => {
    const { id, photo } = await make(here!, 'Undone');
    held.push(photo);
    show(here!, id);
    await nothingIsLost('a photo was taken off the page');
    show(here!, id, photo);
  });

  await step('a photo arrives after its design', async () => {
    const { id, photo } = await make(there!, 'Late photo');
    // Excuses the missing photo from the check until its file is brought. Once `coming` is
    // cleared, the check at the end of the step demands it like any other.
    coming.add(hashOf(photo));
    bring(there!, here!, `designs/${id}`);
    for (const takesAll of [false, true]) await here!.lookForChanges(() => false, takesAll);
    expect(here!.has(id)).toBe(true);
    await nothingIsLost('a design was listed without its photo');
    bring(there!, here!, placeOf(there!, photo));
    coming.clear();
    await here!.tidy(() => false);
    expect(here!.designsUsing(hashOf(photo))).toMatchObject([{ id }]);
  });

  const shared = await make(there, 'Shared');
  const second = await make(there, 'With the second photo');
  show(there, shared.id, shared.photo, second.photo);
  const document = `designs/${shared.id}/document.json`;
  await step('a document is half written while the library is tidied', async () => {
    for (const place of ['designs', 'assets']) bring(there!, here!, place);
    await nothingIsLost('designs came from another computer');
    // Leaves the shared design as the only one here that needs the second photo.
    here!.remove(second.id);
    const whole = fs.readFileSync(path.join(there!.root, document));
    // Cuts the document just before the hash of the second photo, so that the rest names the first
    // photo but not the second. Deleting by that text would lose a photo that the whole document
    // needs, so this clean-up has to be refused.
    fs.writeFileSync(path.join(here!.root, document), whole.subarray(0, whole.indexOf(hashOf(second.photo))));
    await nothingIsLost('half a document came');
    fs.writeFileSync(path.join(here!.root, document), whole);
  });

  await step('a photo comes first, then the manifest, then the document', async () => {
    const { photo } = await make(there!, 'With the third photo');
    show(there!, shared.id, shared.photo, second.photo, photo);
    // The check runs after each arrival: first with a photo that no document here names, then with
    // a new manifest beside the old document, and last with both up to date.
    for (const place of [placeOf(there!, photo), `designs/${shared.id}/manifest.json`, document]) {
      bring(there!, here!, place);
      await nothingIsLost(`${place} came`);
    }
    expect(here!.designsUsing(hashOf(photo))).toMatchObject([{ id: shared.id }]);
  });

  await step('a design is deleted here while a copy of it is made elsewhere', async () => {
    const { id, photo } = await make(here!, 'Deleted here');
    for (const place of [`designs/${id}`, placeOf(here!, photo)]) bring(here!, there!, place);
    await there!.tidy(() => false);
    const copy = there!.duplicate(id)!;
    here!.remove(id);
    there!.remove(id);
    await nothingIsLost('both computers lack the design');
    // A manifest without its document can't tell which photos the copy needs. The photo itself
    // isn't brought again, so it must have outlasted the deletion of the original here.
    bring(there!, here!, `designs/${copy}/manifest.json`);
    await nothingIsLost('the copy begins to arrive');
    bring(there!, here!, `designs/${copy}`);
  });

  await step('an older copy of a deleted design is put back, then the newest', async () => {
    const { id, photo } = await make(here!, 'Put back');
    const folder = path.join(root, 'designs', id);
    const copies = temporaryFolder();
    const putBack = async (copy: string): Promise<void> => {
      fs.cpSync(path.join(copies, copy), folder, { recursive: true });
      for (let look = 0; look < 2; look++) await here!.lookForChanges(() => false);
    };
    // The older copy names one photo and the newest names two. While the older one is back,
    // nothing in it tells of the second photo, which must still be there when the newest returns.
    fs.cpSync(folder, path.join(copies, 'older'), { recursive: true });
    const { ref: src } = await here!.addAsset(id, newPhoto(), { ext: 'png', source: 'design' });
    show(here!, id, photo, { type: 'image', src });
    fs.cpSync(folder, path.join(copies, 'newest'), { recursive: true });
    here!.remove(id);
    await putBack('older');
    await nothingIsLost('the older copy is back');
    await putBack('newest');
  });

  await step(
    'a photo comes before its design, while one is saved that was changed in two places',
    async () => {
      const { id, photo } = await make(here!, 'Changed twice');
      for (const place of [`designs/${id}`, placeOf(here!, photo)]) bring(here!, there!, place);
      await there!.tidy(() => false);
      here!.beginEditing(id);
      // Placing the photo twice makes this version differ from the one that is being edited here.
      // Saving here then finds another document in its place, and the result has to say that the
      // two were kept apart.
      show(there!, id, photo, photo);
      const next = await make(there!, 'On its way');
      // Brings the photo of the next design without the design, so that the check meets a file
      // that no document here names yet.
      for (const place of [`designs/${id}`, placeOf(there!, next.photo)]) bring(there!, here!, place);
      expect(show(here!, id, photo)).toHaveProperty('apart');
      await nothingIsLost('both versions are kept');
      bring(there!, here!, `designs/${next.id}`);
    },
  );

  await step('a photo that nothing uses here is placed elsewhere', async () => {
    const { ref: src, hash } = await here!.addAsset(null, newPhoto(), { ext: 'png', source: 'upload' });
    bring(here!, there!, path.relative(root, here!.fileOf(hash)!));
    await there!.tidy(() => false);
    const { id } = await make(there!, 'Placed elsewhere');
    show(there!, id, { type: 'image', src });
    // No check may come before this line: nothing here uses the photo yet, so a clean-up could
    // rightly delete it. From here on, the manifest without a document makes the clean-up refuse.
    bring(there!, here!, `designs/${id}/manifest.json`);
    await nothingIsLost('its design begins to arrive');
    bring(there!, here!, `designs/${id}`);
  });

  await step('a photo that was half copied is added again', async () => {
    const { id, photo } = await make(there!, 'Half a photo');
    const place = placeOf(there!, photo);
    const whole = fs.readFileSync(path.join(there!.root, place));
    bring(there!, here!, `designs/${id}`);
    fs.mkdirSync(path.dirname(path.join(here!.root, place)), { recursive: true });
    // Leaves 999 of the photo's 5000 bytes under its proper name. Adding the whole photo must not
    // take this file for one that is already stored, which `shared` being false shows.
    fs.writeFileSync(path.join(here!.root, place), whole.subarray(0, 999));
    here!.close();
    here = Vault.open(root);
    held = [];
    expect((await here.addAsset(null, whole, { ext: 'png', source: 'upload' })).shared).toBe(false);
  });

  await step('the index is lost while a design is away', async () => {
    const { id } = await make(here!, 'Away');
    const folder = path.join(root, 'designs', id);
    const away = path.join(temporaryFolder(), id);
    fs.renameSync(folder, away);
    // The library has to stop listing the design before its index is deleted, so that the new
    // index is built with no trace of it. Its photo must survive the check all the same, since the
    // folder returns without it.
    for (let look = 0; look < 2; look++) await here!.lookForChanges(() => false);
    expect(here!.has(id)).toBe(false);
    here!.close();
    for (const name of fs.readdirSync(root)) if (name.startsWith('vault')) fs.rmSync(path.join(root, name));
    here = Vault.open(root);
    await nothingIsLost('the index is new');
    fs.renameSync(away, folder);
  });

  // These are the only moments at which a clean-up may refuse, and at each of them it has to. A
  // refusal anywhere else would hide that nothing was deleted, so it fails here.
  expect([...refused]).toEqual([
    'half a document came',
    'the copy begins to arrive',
    'its design begins to arrive',
  ]);

  // Whatever nobody has asked for in a month can go at last.
  here.remove((await make(here, 'Given up')).id);
  // Registered before the clock is changed, so that the real time returns even if a later check
  // fails.
  onTestFinished(() => void vi.useRealTimers());
  vi.setSystemTime(Date.now() + 31 * 24 * 60 * 60 * 1000);
  await nothingIsLost('a month has passed');
  here.close();
  here = openVault(root);
  // Counted after the restart. The check adds a photo of its own, so the number falls only if the
  // clean-up deletes more than that one.
  const before = here.stats().assets;
  await nothingIsLost('the application was started again');
  expect(here.stats().assets).toBeLessThan(before);
});
