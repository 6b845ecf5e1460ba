import path from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { expect, it } from 'vitest';
import { openVault, temporaryFolder } from '../test-library.ts';
import { Vault } from '../vault.ts';

/** A library folder whose database was changed by hand. */
function folderWith(sql: string): string {
  const root = temporaryFolder();
  Vault.open(root).close();
  const database = new DatabaseSync(path.join(root, 'vault.db'));
  database.exec(sql);
  database.close();
  return root;
}

/** The search index and the order of names as the first version had them. */
const FIRST_INDEX = `
  DROP TABLE designs_fts; DROP INDEX idx_designs_sort_name; ALTER TABLE designs DROP COLUMN sort_name;
  CREATE VIRTUAL TABLE designs_fts USING fts5 (
    name, tags, content_text, design_id UNINDEXED, tokenize = 'porter unicode61');
  CREATE INDEX idx_designs_name ON designs (name COLLATE NOCASE);
  UPDATE meta SET value = '1' WHERE key = 'schema_version';`;

const read = (vault: Vault, sql: string): unknown[] => {
  const database = new DatabaseSync(path.join(vault.root, 'vault.db'), { readOnly: true });
  const rows = database.prepare(sql).all();
  database.close();
  return rows;
};

it('gives an older library what it lacks and keeps what it has', () => {
  const root = folderWith(`${FIRST_INDEX}
    INSERT INTO designs (id, name, imported_at, document_path) VALUES ('pellu_old', 'Old card', '2020', 'x');
    INSERT INTO designs (id, name, imported_at, document_path) VALUES ('pellu_zoo', 'Über', '2019', 'x');
    INSERT INTO designs_fts VALUES ('Old card', '', 'hello 結婚式招待状', 'pellu_old');
    INSERT INTO assets (hash, kind, ext, bytes, path) VALUES ('aa', 'image', 'png', 5, 'assets/aa.png');
    DROP TABLE asset_tags; DROP TABLE fonts; DROP TABLE file_changes;
    ALTER TABLE assets DROP COLUMN source; ALTER TABLE assets DROP COLUMN name;
    ALTER TABLE designs DROP COLUMN print_size; ALTER TABLE designs DROP COLUMN made_with;
    UPDATE meta SET value = 'one';`);
  const vault = openVault(root);
  for (const typed of ['hello', '招待状'])
    expect(vault.search(typed)).toMatchObject([{ name: 'Old card', print_size: '', made_with: '' }]);
  expect(vault.list({ sort: 'name' }).map(({ name }) => name)).toEqual(['Old card', 'Über']);
  expect(vault.listAssets()).toMatchObject([{ hash: 'aa', source: 'design', name: null }]);
  expect(vault.listFonts()).toEqual([]);
  expect(read(vault, "SELECT value FROM meta WHERE key = 'schema_version'")).toEqual([{ value: '2' }]);
});

it('learns which fonts of an older library the web shop has sold', () => {
  const root = folderWith(`
    INSERT INTO designs (id, name, imported_at, document_path, origin_source) VALUES ('shop', '', '', '', 'quorrin');
    INSERT INTO assets (hash, kind, ext, bytes, path) VALUES ('aa', 'font', 'ttf', 5, 'x'), ('bb', 'font', 'ttf', 5, 'y');
    INSERT INTO design_assets VALUES ('shop', 'aa');
    INSERT INTO fonts (family, hash, name, added_at) VALUES ('a', 'aa', 'A', ''), ('b', 'bb', 'B', '');
    ALTER TABLE fonts DROP COLUMN bought;`);
  expect(openVault(root).listFonts()).toMatchObject([{ family: 'a', bought: true }, { bought: false }]);
});

it('follows the search entries of an older library, which are numbered otherwise', () => {
  const root = folderWith('');
  const made = Vault.open(root);
  const ids = ['Rose', 'Tulip'].map((name) => made.createDesign({ width: 5, height: 5, name }).id);
  made.close();
  const database = new DatabaseSync(path.join(root, 'vault.db'));
  database.exec(
    `${FIRST_INDEX} INSERT INTO designs_fts VALUES ('Tulip', '', '', '${ids[1]}'), ('Rose', '', '', '${ids[0]}')`,
  );
  database.close();
  const vault = openVault(root);
  vault.rename(ids[0]!, 'Lily');
  vault.createDesign({ width: 5, height: 5, name: 'Iris' });
  expect(['rose', 'lily', 'tulip', 'iris'].map((word) => vault.count(word))).toEqual([0, 1, 1, 1]);
  vault.remove(ids[1]!);
  expect(vault.search('tulip')).toEqual([]);
});

it('finds Katakana by Hiragana also in designs that were stored before it did', () => {
  const root = folderWith('');
  const made = Vault.open(root);
  made.createDesign({ width: 5, height: 5, name: 'さくらカード' });
  made.close();
  const database = new DatabaseSync(path.join(root, 'vault.db'));
  database.exec(
    `UPDATE designs_fts SET name = ' さく くら らカ カー ード ド '; DELETE FROM meta WHERE key = 'kana'`,
  );
  database.close();
  const vault = openVault(root);
  expect(['かーど', 'サクラ'].map((word) => vault.count(word))).toEqual([1, 1]);
});

it('refuses a library that a newer version wrote', () => {
  const root = folderWith(`UPDATE meta SET value = '3'`);
  expect(() => Vault.open(root)).toThrow(
    'vault schema is v3; this build understands up to v2. Update Ostrelle.',
  );
});
