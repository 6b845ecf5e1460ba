import fs from 'node:fs';
import path from 'node:path';
import { expect, it } from 'vitest';
import { openVault, temporaryFolder } from '../test-library.ts';
import { Vault } from '../vault.ts';

it.each([
  { what: 'renamed only there', theirs: ['Sea'], ours: [], name: 'Sea', tags: [] },
  { what: 'renamed only here', theirs: [], ours: ['Beach'], name: 'Beach', tags: [] },
  { what: 'renamed in both places', theirs: ['Sea'], ours: ['Beach'], name: 'Beach', tags: ['sea'] },
  {
    what: 'renamed there and back here',
    theirs: ['Sea'],
    ours: ['Sea', 'First'],
    name: 'First',
    tags: ['sea'],
  },
])('loses no name of a photo whose database was set aside: $what', async ({ theirs, ours, name, tags }) => {
  const root = temporaryFolder();
  const database = path.join(root, 'vault.db');
  let vault = Vault.open(root);
  const { hash } = await vault.addAsset(null, new Uint8Array([1]), { ext: 'png', name: 'IMG_1.png' });
  vault.renameAsset(hash, 'First');
  vault.close();
  const shared = fs.readFileSync(database);
  const renamed = (names: string[]): Buffer => {
    fs.writeFileSync(database, shared);
    vault = Vault.open(root);
    for (const next of names) vault.renameAsset(hash, next);
    vault.close();
    return fs.readFileSync(database);
  };
  const aside = renamed(theirs);
  renamed(ours);
  fs.writeFileSync(path.join(root, 'vault (conflicted copy).db'), aside);
  vault = openVault(root);
  expect(vault.assetNames([hash])).toEqual({ [hash]: { name, tags } });
});

/** A library with a tagged design on two computers that keep `vault.db` in step; `bring` puts a file of the other one here. */
async function onTwoComputers() {
  const [here, there] = [temporaryFolder(), temporaryFolder()];
  const first = Vault.open(here);
  const { id } = first.createDesign({ width: 5, height: 5 });
  first.setTags(id, ['first']);
  first.close();
  fs.cpSync(here, there, { recursive: true });
  const bring = (from: string, to: string, name = 'vault.db'): void => {
    fs.copyFileSync(path.join(from, name), path.join(to, 'arriving'));
    fs.renameSync(path.join(to, 'arriving'), path.join(to, name));
  };
  return { here, there, id, bring };
}

it('has all changes in the file that other programs keep in step, also where they have replaced its log', async () => {
  const { here, there, id, bring } = await onTwoComputers();
  const [vault, other] = [openVault(here), openVault(there)];
  other.setTags(id, ['theirs']);
  vault.setTags(id, ['first', 'before']);
  bring(there, here, 'vault.db-wal');
  vault.setTags(id, ['first', 'before', 'after']);
  const tagsInFile = (): string[] => {
    const copy = temporaryFolder();
    fs.cpSync(path.join(here, 'designs'), path.join(copy, 'designs'), { recursive: true });
    fs.copyFileSync(path.join(here, 'vault.db'), path.join(copy, 'vault.db'));
    return openVault(copy).tagsOf(id);
  };
  await expect.poll(tagsInFile, { timeout: 10_000 }).toEqual(['after', 'before', 'first']);
});

it('goes on in the database of another computer that has gone on from its own: a removed tag stays away', async () => {
  const { here, there, id, bring } = await onTwoComputers();
  const vault = openVault(here);
  for (const tags of [['theirs'], ['later', 'theirs']]) {
    const other = Vault.open(there);
    other.setTags(id, tags);
    other.close();
    bring(there, here);
    expect([await vault.followIndex(), vault.tagsOf(id)]).toEqual([true, tags]);
  }
  expect(fs.readdirSync(here).filter((name) => /^vault[^.]|tmp/.test(name))).toEqual([]);
});

it('brings together what was done on two computers at once, and ends with one database', async () => {
  const { here, there, id, bring } = await onTwoComputers();
  const [vault, other] = [openVault(here), openVault(there)];
  vault.setTags(id, ['ours']);
  const { hash } = await other.addAsset(null, new Uint8Array([1]), { ext: 'png', name: 'sea.png' });
  other.setTags(id, ['theirs']);
  other.close();
  fs.cpSync(path.join(there, 'assets'), path.join(here, 'assets'), { recursive: true });
  bring(there, here);
  expect(await vault.followIndex()).toBe(true);
  expect([vault.tagsOf(id), vault.assetNames([hash])[hash]?.name]).toEqual([['ours', 'theirs'], 'sea.png']);
  vault.setTags(id, ['ours']);
  vault.close();
  const again = openVault(there);
  bring(here, there);
  expect([await again.followIndex(), await again.followIndex(), again.tagsOf(id)]).toEqual([
    true,
    false,
    ['ours'],
  ]);
  expect(fs.readdirSync(there).filter((name) => /^vault[^.]|tmp/.test(name))).toEqual([]);
});

it('takes in a tag that was removed here and given again there', async () => {
  const { here, there, id } = await onTwoComputers();
  for (const round of ['first time', 'second time']) {
    const other = Vault.open(there);
    for (const tags of [[], ['theirs']]) other.setTags(id, tags);
    other.close();
    fs.copyFileSync(path.join(there, 'vault.db'), path.join(here, 'vault (conflicted copy).db'));
    fs.writeFileSync(path.join(here, 'vault (conflicted copy 2).db-wal'), 'its log');
    const vault = Vault.open(here);
    expect([round, ...vault.tagsOf(id)]).toEqual([round, 'first', 'theirs']);
    vault.setTags(id, ['first']);
    vault.close();
    expect(fs.readdirSync(here).filter((name) => /^vault[^.]/.test(name))).toEqual([]);
  }
});
