// A library of 100,000 designs: filling it, opening it, its pages and its search. Another size: node library.ts 10000
import fs from 'node:fs';
import path from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { putRow } from '../src/designs/design-rows.ts';
import { addSearchEntry } from '../src/designs/search-entries.ts';
import { toMatchQuery } from '../src/designs/search-text.ts';
import { Library } from '../src/library.ts';
import { Vault } from '../src/vault.ts';
import { inFolder, median, millisecondsOf, reportRatio, reportTime, inTurn } from './measure.ts';
import { largeDocument, libraryEntries, QUERIES, type LibraryEntry } from './workload.ts';

const COUNT = Number(process.argv[2] ?? 100_000);
const document = largeDocument(1, ['none']);

/** The index of a library as a package import writes it, in one change. */
function fillOurs(root: string, entries: LibraryEntry[]): void {
  const library = new Library(root, {});
  library.files.run(() => {
    for (const { id, name, tags, text, addedAt } of entries) {
      const manifest = {
        format: 'pellu' as const,
        formatVersion: 1,
        id,
        name,
        width: document.width,
        height: document.height,
        unit: 'px',
        dpi: 300,
        pageCount: 1,
        createdAt: addedAt,
        modifiedAt: addedAt,
        generator: 'Ostrelle',
      };
      putRow(library, { document, manifest, documentLength: 1000, assetBytes: 0, importedAt: addedAt });
      addSearchEntry(library, id, { name, tags, text });
    }
  });
  library.close();
}

/** The same text in the plainest tables that can list and search it. */
function fillPlain(file: string, entries: LibraryEntry[]): void {
  const database = new DatabaseSync(file);
  database.exec(`
    PRAGMA journal_mode = WAL;
    CREATE TABLE designs (id TEXT PRIMARY KEY, name TEXT, width REAL, height REAL, page_count INTEGER, imported_at TEXT);
    CREATE INDEX by_time ON designs (imported_at DESC);
    CREATE INDEX by_name ON designs (name COLLATE NOCASE);
    CREATE VIRTUAL TABLE designs_fts USING fts5 (name, tags, content_text, design_id UNINDEXED, tokenize = 'porter unicode61');
    BEGIN`);
  const row = database.prepare('INSERT INTO designs VALUES (?, ?, 1500, 2100, 1, ?)');
  const entry = database.prepare('INSERT INTO designs_fts VALUES (?, ?, ?, ?)');
  for (const { id, name, tags, text, addedAt } of entries) {
    row.run(id, name, addedAt);
    entry.run(name, tags.join(' '), text, id);
  }
  database.exec('COMMIT');
  database.close();
}

/** Our search beside a plain ranking of the same words in the same tables. */
async function measureSearch(vault: Vault): Promise<void> {
  const database = new DatabaseSync(path.join(vault.root, 'vault.db'));
  const ranking = `designs_fts MATCH ? AND rank MATCH 'bm25(10.0, 5.0, 1.0)' ORDER BY rank LIMIT 50`;
  const rowNumbers = database.prepare(`SELECT rowid FROM designs_fts WHERE ${ranking}`);
  const rows = database.prepare(`
    SELECT designs.*, snippet(designs_fts, 2, '[', ']', '…', 8) FROM designs_fts
    JOIN designs ON designs.id = design_id WHERE ${ranking}`);
  const all: { ours: number; limit: number; numbers: number }[] = [];
  for (const [kind, queries] of Object.entries(QUERIES)) {
    const times: typeof all = [];
    for (const query of queries) {
      const expression = toMatchQuery(query)!;
      const works = {
        numbers: () => rowNumbers.all(expression),
        limit: () => rows.all(expression),
        ours: () => vault.search(query),
      };
      times.push(await inTurn(works, 5));
    }
    all.push(...times);
    const ours = medianOf(times, 'ours');
    const limit = medianOf(times, 'limit');
    console.log(`  ${kind} words: ${ours.toFixed(2)} ms, plainly ranked ${limit.toFixed(2)} ms`);
  }
  const search = { limit: medianOf(all, 'limit'), ours: medianOf(all, 'ours') };
  if (COUNT > 10_000)
    reportRatio('search with names and excerpts, against a plain ranking with them', search, 1.1);
  else reportTime('95 of 100 searches', medianOf(all, 'ours', 0.95), 6);
  console.log(`  (ranking alone, without names and excerpts: ${medianOf(all, 'numbers').toFixed(2)} ms)`);
  database.close();
}

/** Opens a library that has lost its index, and so lists every design from its folder. */
async function measureListing(root: string, entries: LibraryEntry[]): Promise<void> {
  for (const { id, name, text } of entries) {
    const place = path.join(root, 'designs', id);
    fs.mkdirSync(place, { recursive: true });
    const pages = [{ page_num: 1, elements: [{ type: 'textbox', text }] }];
    fs.writeFileSync(path.join(place, 'document.json'), JSON.stringify({ ...document, name, pages }));
  }
  let listed = 0;
  const time = await millisecondsOf(() => {
    const vault = Vault.open(root);
    listed = vault.count();
    vault.close();
  });
  if (listed !== entries.length) throw new Error(`Only ${listed} of ${entries.length} designs are listed.`);
  reportTime(`listing ${listed} designs anew`, time, 2000);
}

function medianOf<Name extends string>(times: Record<Name, number>[], name: Name, share?: number): number {
  return median(
    times.map((time) => time[name]),
    share,
  );
}

await inFolder(async (folder) => {
  const entries = libraryEntries(COUNT);
  const place = (name: string, round: number): string => path.join(folder, `${name}-${round}`);
  let round = 0;
  const fill = {
    limit: () => fillPlain(place('plain', round), entries),
    ours: () => fillOurs(place('ours', round++), entries),
  };
  const filled = await inTurn(fill, 3);
  reportRatio(`filling a library of ${COUNT} designs`, filled, 1.1);

  const root = place('ours', 0);
  let vault = Vault.open(root);
  vault.close();
  reportTime('opening it', await millisecondsOf(() => (vault = Vault.open(root))), 50);
  for (const sort of ['added', 'edited', 'name']) {
    const { page } = await inTurn({ page: () => vault.list({ sort, limit: 60 }) }, 20);
    reportTime(`a page of the list, sorted by ${sort}`, page, 2);
  }
  const { last } = await inTurn({ last: () => vault.list({ limit: 60, offset: COUNT - 60 }) }, 20);
  reportTime('its last page', last, 2);
  await measureSearch(vault);
  vault.close();
  await measureListing(path.join(folder, 'unlisted'), entries.slice(0, 4000));
});
