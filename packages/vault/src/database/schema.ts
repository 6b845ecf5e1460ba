import { foldText, hiragana } from '@vantelle/design-format/words/fold-text';
import { addEntryAt, indexedWords } from '../designs/search-text.ts';
import type { Database } from './database.ts';

/** Every change of a table raises this, with a step in `migrate`: older versions then ask for an update. */
export const SCHEMA_VERSION = 2;

const TABLES = `
  CREATE TABLE IF NOT EXISTS designs (
    id TEXT PRIMARY KEY,
    name TEXT NOT NULL,
    width REAL,
    height REAL,
    unit TEXT,
    dpi REAL,
    page_count INTEGER NOT NULL DEFAULT 0,
    format_version INTEGER,
    origin_source TEXT,
    origin_design_id TEXT,
    origin_order_id TEXT,
    license_resale TEXT,
    created_at TEXT,
    modified_at TEXT,
    imported_at TEXT NOT NULL,
    document_path TEXT NOT NULL,
    cover_path TEXT,
    doc_bytes INTEGER NOT NULL DEFAULT 0,
    asset_bytes INTEGER NOT NULL DEFAULT 0
  );
  CREATE INDEX IF NOT EXISTS idx_designs_imported ON designs (imported_at DESC);
  CREATE INDEX IF NOT EXISTS idx_designs_modified ON designs (modified_at DESC);

  CREATE TABLE IF NOT EXISTS assets (
    hash TEXT PRIMARY KEY,
    kind TEXT NOT NULL,
    ext TEXT NOT NULL,
    bytes INTEGER NOT NULL,
    path TEXT NOT NULL
  );

  CREATE TABLE IF NOT EXISTS design_assets (
    design_id TEXT NOT NULL REFERENCES designs (id) ON DELETE CASCADE,
    hash TEXT NOT NULL REFERENCES assets (hash),
    PRIMARY KEY (design_id, hash)
  );
  CREATE INDEX IF NOT EXISTS idx_design_assets_hash ON design_assets (hash);

  -- Who may still need a file beside the links of listed designs: designs that are away or were deleted, listed ones that the
  -- file has yet to reach, and what can still be undone. See assets/waiting-files.ts.
  CREATE TABLE IF NOT EXISTS away_files (
    hash TEXT NOT NULL,
    design_id TEXT NOT NULL,
    name TEXT NOT NULL,
    since TEXT NOT NULL,
    PRIMARY KEY (hash, design_id)
  );
  CREATE INDEX IF NOT EXISTS idx_away_files_design ON away_files (design_id);

  CREATE TABLE IF NOT EXISTS tags (
    design_id TEXT NOT NULL REFERENCES designs (id) ON DELETE CASCADE,
    tag TEXT NOT NULL,
    PRIMARY KEY (design_id, tag)
  );
  CREATE INDEX IF NOT EXISTS idx_tags_tag ON tags (tag);

  CREATE TABLE IF NOT EXISTS asset_tags (
    hash TEXT NOT NULL REFERENCES assets (hash) ON DELETE CASCADE,
    tag TEXT NOT NULL,
    PRIMARY KEY (hash, tag)
  );
  CREATE INDEX IF NOT EXISTS idx_asset_tags_tag ON asset_tags (tag);

  CREATE TABLE IF NOT EXISTS fonts (
    family TEXT PRIMARY KEY,
    hash TEXT NOT NULL REFERENCES assets (hash),
    name TEXT NOT NULL,
    source TEXT NOT NULL DEFAULT 'design',
    added_at TEXT NOT NULL,
    bought INTEGER NOT NULL DEFAULT 0
  );
  CREATE INDEX IF NOT EXISTS idx_fonts_hash ON fonts (hash);

  -- Changes of files that belong to a change of rows; see file-changes.ts.
  CREATE TABLE IF NOT EXISTS file_changes (path TEXT PRIMARY KEY, staged TEXT, mark TEXT);
`;

/**
 * Names and tags as searches compare them, the text as people wrote it, for excerpts, and beside it those of its words that a
 * search would miss there.
 */
const SEARCH_INDEX = `
  CREATE VIRTUAL TABLE IF NOT EXISTS designs_fts USING fts5 (
    name, tags, content_text, design_id UNINDEXED, other_words,
    tokenize = "porter unicode61 remove_diacritics 2 categories 'L* N* Co M*'"
  )`;

/** In libraries that didn't note it yet, the designs of the web shop tell which fonts came with them. */
const MARK_BOUGHT = `
  UPDATE fonts SET bought = 1 WHERE source = 'design' AND hash IN (
    SELECT hash FROM design_assets JOIN designs ON id = design_id WHERE origin_source = 'quorrin')`;

/** Brings a database to this schema; fails when a newer version of the application wrote it. */
export function migrate(database: Database): void {
  // In one go, which also a slow disk does at once; whoever fails here closes the database.
  database.execute('BEGIN; CREATE TABLE IF NOT EXISTS meta (key TEXT PRIMARY KEY, value TEXT NOT NULL)');
  const stored = database.get<{ value: string }>(
    "SELECT value FROM meta WHERE key = 'schema_version'",
  )?.value;
  if (Number(stored ?? 0) > SCHEMA_VERSION)
    throw new Error(
      `vault schema is v${stored}; this build understands up to v${SCHEMA_VERSION}. Update Ostrelle.`,
    );
  database.execute(TABLES);
  addColumn(database, 'assets', 'source', "TEXT NOT NULL DEFAULT 'design'");
  addColumn(database, 'assets', 'name', 'TEXT');
  addColumn(database, 'designs', 'print_size', 'TEXT');
  addColumn(database, 'designs', 'made_with', 'TEXT');
  addColumn(database, 'designs', 'on_etsy', 'INTEGER');
  // The version of its document that the index knows; null when nobody has noted it.
  addColumn(database, 'designs', 'document_version', 'TEXT');
  // Whether the content was compared with the hash, or only found under that name.
  addColumn(database, 'assets', 'is_whole', 'INTEGER NOT NULL DEFAULT 0');
  addColumn(database, 'file_changes', 'mark', 'TEXT');
  if (addColumn(database, 'fonts', 'bought', 'INTEGER NOT NULL DEFAULT 0')) database.execute(MARK_BOUGHT);
  if (stored !== String(SCHEMA_VERSION)) {
    if (addColumn(database, 'designs', 'sort_name', "TEXT NOT NULL DEFAULT ''")) nameForSorting(database);
    foldSearchIndex(database);
    database.run("INSERT OR REPLACE INTO meta VALUES ('schema_version', ?)", String(SCHEMA_VERSION));
  }
  foldKana(database);
  database.execute('COMMIT');
}

/** Searches take Katakana for Hiragana. In older libraries the index gets to know that once; its entries stay readable for all. */
function foldKana(database: Database): void {
  if (!database.run("INSERT OR IGNORE INTO meta VALUES ('kana', 'hiragana')")) return;
  const rows = database.all<Record<'place' | 'name' | 'tags' | 'words', string>>(`
    SELECT rowid AS place, name, tags, other_words AS words FROM designs_fts
    WHERE name || tags || other_words GLOB '*[ァ-ヶヽヾ]*'`);
  for (const { place, name, tags, words } of rows)
    database.run(
      'UPDATE designs_fts SET name = ?, tags = ?, other_words = ? WHERE rowid = ?',
      ...[name, tags, words].map(hiragana),
      place,
    );
}

function nameForSorting(database: Database): void {
  for (const { id, name } of database.all<{ id: string; name: string }>('SELECT id, name FROM designs'))
    database.run('UPDATE designs SET sort_name = ? WHERE id = ?', foldText(name), id);
  database.execute(`
    DROP INDEX IF EXISTS idx_designs_name;
    CREATE INDEX idx_designs_sort_name ON designs (sort_name)`);
}

interface OldEntry {
  place: number;
  name: string;
  tags: string;
  content_text: string;
  design_id: string;
}

/** Makes the search index, with what an older one holds. */
function foldSearchIndex(database: Database): void {
  const columns = database.all<{ name: string }>("SELECT name FROM pragma_table_info('designs_fts')");
  const isOld = columns.length > 0 && !columns.some(({ name }) => name === 'other_words');
  if (isOld) database.execute('ALTER TABLE designs_fts RENAME TO old_fts');
  database.execute(SEARCH_INDEX);
  if (!isOld) return;
  // Some at a time: the texts of a large library don't fit into memory.
  const next = 'SELECT rowid AS place, * FROM old_fts WHERE rowid > ? ORDER BY rowid LIMIT 500';
  let entries: OldEntry[];
  let last = -1;
  while ((entries = database.all<OldEntry>(next, last)).length > 0) {
    for (const { place, name, tags, content_text: text, design_id: id } of entries)
      database.run(addEntryAt('?'), place, ...indexedWords({ name, tags: [tags], text }), id);
    last = entries.at(-1)!.place;
  }
  database.execute('DROP TABLE old_fts');
}

/** Adds a column that an older library's table lacks; false when it is there. */
export function addColumn(database: Database, table: string, column: string, definition: string): boolean {
  const known = database.get('SELECT 1 FROM pragma_table_info(?) WHERE name = ?', table, column);
  if (!known) database.execute(`ALTER TABLE ${table} ADD COLUMN ${column} ${definition}`);
  return !known;
}
