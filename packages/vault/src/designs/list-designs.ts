import type { Library } from '../library.ts';
import type { FoundDesign, LibraryStats, ListDesignsOptions, ListedDesign } from '../records.ts';
import { readableDocument } from './design-files.ts';
import { LISTED_COLUMNS, madeWithOf, printSizeOf } from './design-rows.ts';
import { toMatchQuery } from './search-text.ts';

const ORDERS = {
  added: 'imported_at DESC, designs.rowid DESC',
  edited: 'modified_at DESC, designs.rowid DESC',
  name: 'name COLLATE NOCASE, designs.rowid',
};

/** A row whose design an older version of the application stored may lack what its document tells. */
type Unfinished<Row extends ListedDesign> = Omit<Row, 'print_size' | 'made_with'> & {
  print_size: string | null;
  made_with: Row['made_with'] | null;
};

export function listDesigns(
  library: Library,
  { sort = 'added', ids, limit = 50, offset = 0 }: ListDesignsOptions,
): ListedDesign[] {
  const order = Object.hasOwn(ORDERS, sort) ? ORDERS[sort as keyof typeof ORDERS] : ORDERS.added;
  // The page is found in an index alone; only its own rows are read.
  const rows = library.database.all<Unfinished<ListedDesign>>(
    `SELECT ${LISTED_COLUMNS} FROM designs WHERE rowid IN (
       SELECT rowid FROM designs ${ids ? 'WHERE id IN (SELECT value FROM json_each(?))' : ''}
       ORDER BY ${order} LIMIT ? OFFSET ?
     ) ORDER BY ${order}`,
    ...(ids ? [JSON.stringify(ids)] : []),
    limit,
    offset,
  );
  return completed(library, rows);
}

export function searchDesigns(
  library: Library,
  typed: string,
  limit: number,
  offset: number,
  ids?: string[],
): FoundDesign[] {
  const query = toMatchQuery(typed);
  if (query === null) return [];
  const rows = library.database.all<Unfinished<FoundDesign>>(
    `SELECT ${LISTED_COLUMNS}, snippet(designs_fts, 2, '[', ']', '…', 8) AS snippet
     FROM designs_fts JOIN designs ON designs.id = designs_fts.design_id
     WHERE designs_fts MATCH ? AND rank MATCH 'bm25(10.0, 5.0, 1.0)' ${ids ? WITHIN : ''}
     ORDER BY rank LIMIT ? OFFSET ?`,
    query,
    ...(ids ? [JSON.stringify(ids)] : []),
    limit,
    offset,
  );
  return completed(library, rows);
}

const WITHIN = 'AND designs_fts.design_id IN (SELECT value FROM json_each(?))';

export function countDesigns({ database }: Library, typed?: string | null, ids?: string[]): number {
  const scope = ids ? [JSON.stringify(ids)] : [];
  const count = (sql: string, ...values: string[]): number => database.get<{ n: number }>(sql, ...values)!.n;
  if (!typed) {
    const within = ids ? 'WHERE id IN (SELECT value FROM json_each(?))' : '';
    return count(`SELECT count(*) AS n FROM designs ${within}`, ...scope);
  }
  const query = toMatchQuery(typed);
  if (query === null) return 0;
  return count(
    `SELECT count(*) AS n FROM designs_fts WHERE designs_fts MATCH ? ${ids ? WITHIN : ''}`,
    query,
    ...scope,
  );
}

export function idsMadeWith(library: Library, kind: string): string[] {
  const { database } = library;
  completed(
    library,
    database.all<Unfinished<ListedDesign>>(`SELECT ${LISTED_COLUMNS} FROM designs WHERE made_with IS NULL`),
  );
  return database
    .all<{ id: string }>(
      'SELECT id FROM designs WHERE made_with = ? ORDER BY imported_at DESC, rowid DESC',
      kind,
    )
    .map(({ id }) => id);
}

/** The rows with what only their documents tell; worked out once for each design. */
function completed<Row extends ListedDesign>(library: Library, rows: Unfinished<Row>[]): Row[] {
  if (rows.every((row) => row.print_size !== null && row.made_with !== null)) return rows as Row[];
  return library.database.transaction(() =>
    rows.map((row) => ({ ...row, ...recordFacts(library, row.id) }) as Row),
  );
}

function recordFacts(library: Library, id: string): Pick<ListedDesign, 'print_size' | 'made_with'> {
  const document = readableDocument(library, id) ?? {};
  const facts = { print_size: printSizeOf(document), made_with: madeWithOf(document) };
  const change = 'UPDATE designs SET print_size = ?, made_with = ? WHERE id = ?';
  library.database.run(change, facts.print_size, facts.made_with, id);
  return facts;
}

export function readStats({ database }: Library): LibraryStats {
  const stats = database.get<Omit<LibraryStats, 'dedupSaved'> & { linkedBytes: number }>(`
    SELECT (SELECT count(*) FROM designs) AS designs, count(*) AS assets, ifnull(sum(bytes), 0) AS assetBytes,
      (SELECT ifnull(sum(bytes), 0) FROM design_assets JOIN assets USING (hash)) AS linkedBytes
    FROM assets`)!;
  const { linkedBytes, ...counted } = stats;
  return { ...counted, dedupSaved: linkedBytes - stats.assetBytes };
}
