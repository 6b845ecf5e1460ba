import assert from 'node:assert/strict';
import fs from 'node:fs';
import path from 'node:path';
import type { Vault } from '../vault.ts';
import type { DesignState } from './changes.ts';

/** The state of every design, after making sure that all that the library holds of it says the same. */
export function statesOf(vault: Vault): Map<string, DesignState> {
  return new Map(vault.list({ limit: 1000 }).map(({ id }) => [id, stateOf(vault, id)]));
}

function stateOf(vault: Vault, id: string): DesignState {
  const { row, manifest, document } = vault.get(id)!;
  assert.equal(document.name, row.name, 'the index has the document’s name');
  assert.equal(manifest.name, row.name, 'the manifest has the same name');
  assert.equal(manifest.modifiedAt, row.modified_at, 'the manifest is as old as the row');
  const text = JSON.stringify(document);
  assert.equal(text.length, row.doc_bytes, 'the index knows this document');
  const words = String(document.pages[0]!.elements[0]!.qtvName);
  for (const query of [words, row.name])
    assert.ok(
      vault.search(query, 1000).some((found) => found.id === id),
      'the search finds the design',
    );
  for (const [ref, hash] of text.matchAll(/assets\/images\/([0-9a-f]{64})\.png/g)) {
    assert.ok(vault.resolve(ref), 'every file that a document names is there');
    assert.ok(vault.storedHashIs(hash!), 'and whole');
    assert.ok(
      vault.designsUsing(hash!).some((user) => user.id === id),
      'and linked to its design',
    );
  }
  return { name: row.name, words };
}

/** Makes sure that the folder holds nothing that the library doesn't know. */
export function assertNothingLeftBehind(vault: Vault): void {
  const filesIn = (folder: string): string[] =>
    fs
      .readdirSync(path.join(vault.root, folder), { recursive: true, withFileTypes: true })
      .filter((entry) => entry.isFile())
      .map((entry) => path.relative(vault.root, path.join(entry.parentPath, entry.name)));
  const known = vault.listAssets({ limit: 1000 }).map((asset) => path.normalize(asset.path));
  assert.deepEqual(filesIn('assets').toSorted(), known.toSorted());
  const ids = vault.list({ limit: 1000 }).map((design) => design.id);
  assert.deepEqual(fs.readdirSync(path.join(vault.root, 'designs')).toSorted(), ids.toSorted());
  assert.ok(!fs.existsSync(path.join(vault.root, '.bin')), 'no deleted file is left');
  const staging = path.join(vault.root, '.staged');
  assert.ok(!fs.existsSync(staging) || filesIn('.staged').length === 0);
}
