import type { StudioKind } from '@vantelle/design-format';
import type { Library } from '../library.ts';
import type { LibraryStats, ListDesignsOptions, ListedDesign } from '../records.ts';
import { readableDocument } from './design-files.ts';
import { LISTED_COLUMNS, madeWithOf, printSizeOf } from './design-rows.ts';

// Each is an index from front to back, so that the last page costs hardly more than the first.
const ORDERS = {
  added: 'imported_at DESC, designs.rowid',
  edited: 'modified_at DESC, designs.rowid',
  name: 'sort_name, designs.rowid',
};

/** A row whose design an older version of the application stored may lack what its document tells. */
export type Unfinished<Row extends ListedDesign> = Omit<Row, 'print_size' | 'made_with'> & {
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

export function idsMadeWith(library: Library, kind: StudioKind): string[] {
  const { database } = library;
  completed(
    library,
    database.all<Unfinished<ListedDesign>>(`SELECT ${LISTED_COLUMNS} FROM designs WHERE made_with IS NULL`),
  );
  return database
    .all<{ id: string }>('SELECT id FROM designs WHERE made_with = ? ORDER BY imported_at DESC, rowid', kind)
    .map(({ id }) => id);
}

/** The rows with what only their documents tell; worked out once for each design. */
export function completed<Row extends ListedDesign>(library: Library, rows: Unfinished<Row>[]): Row[] {
  const found = new Map<string, Facts>();
  for (const { id, print_size, made_with } of rows)
    if (print_size === null || made_with === null) found.set(id, readFacts(library, id));
  if (found.size > 0) recordFacts(library, found);
  return rows.map((row) => ({ ...row, ...found.get(row.id) }) as Row);
}

type Facts = Pick<ListedDesign, 'print_size' | 'made_with'>;

function readFacts(library: Library, id: string): Facts {
  const document = readableDocument(library, id) ?? {};
  return { print_size: printSizeOf(document), made_with: madeWithOf(document) };
}

function recordFacts({ database }: Library, found: ReadonlyMap<string, Facts>): void {
  const change = 'UPDATE designs SET print_size = ?, made_with = ? WHERE id = ?';
  try {
    database.transaction(() => {
      for (const [id, facts] of found) database.run(change, facts.print_size, facts.made_with, id);
    });
  } catch {
    // A full disk is no reason to show nothing: they are worked out again next time.
  }
}

export function readStats({ database }: Library): LibraryStats {
  const stats = database.get<Omit<LibraryStats, 'dedupSaved'> & { linkedBytes: number }>(`
    SELECT (SELECT count(*) FROM designs) AS designs, count(*) AS assets, ifnull(sum(bytes), 0) AS assetBytes,
      (SELECT ifnull(sum(bytes), 0) FROM design_assets JOIN assets USING (hash)) AS linkedBytes
    FROM assets`)!;
  const { linkedBytes, ...counted } = stats;
  return { ...counted, dedupSaved: linkedBytes - stats.assetBytes };
}
