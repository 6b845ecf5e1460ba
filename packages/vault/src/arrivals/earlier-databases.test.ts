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
