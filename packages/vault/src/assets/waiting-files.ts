// Files that no listed design links, though somebody may still need them. Nothing deletes them while they wait.
import type { Library } from '../library.ts';
import type { DesignName } from '../records.ts';

const LONGEST_WAIT_MS = 30 * 24 * 60 * 60 * 1000;

/** Stands in place of a design's id for what windows may bring back in this run: by undo, or from their clipboards. */
const UNDO = 'undo of ';

/** Stands before the id of a design that came back, for what other versions of it may use. */
const OTHER_VERSION = 'other version of ';

/** Lets files wait for somebody; a name says for whom. */
function wait(library: Library, hashes: readonly string[], { id, name }: DesignName): void {
  if (hashes.length === 0) return;
  library.database.run(
    'INSERT OR REPLACE INTO away_files (hash, design_id, name, since) SELECT value, ?, ?, ? FROM json_each(?)',
    id,
    name,
    library.now(),
    JSON.stringify(hashes),
  );
}

/** A design may still be open that was deleted. */
const NAME = `
  SELECT name FROM designs WHERE id = ?1 UNION ALL SELECT name FROM away_files WHERE design_id = ?1 LIMIT 1`;

const nameOf = ({ database }: Library, id: string): string =>
  database.get<{ name: string }>(NAME, id)?.name ?? id;

/** Lets the files of a design that is about to leave the list wait for it: it may come back, or have been copied elsewhere. */
export function waitForDesign(library: Library, id: string, note = ''): void {
  const used = 'SELECT hash FROM design_assets WHERE design_id = ?';
  const hashes = library.database.all<{ hash: string }>(used, id).map(({ hash }) => hash);
  // The empty one stands for the design itself, whatever it uses.
  wait(library, ['', ...hashes], { id, name: nameOf(library, id) + note });
}

/** Lets the files of a design that has come back wait on: an older copy may have come first, and the newest one follow. */
export function waitForOtherVersion({ database }: Library, id: string): void {
  database.run(
    `UPDATE OR REPLACE away_files SET design_id = ? WHERE design_id = ? AND hash <> ''`,
    OTHER_VERSION + id,
    id,
  );
  database.run('DELETE FROM away_files WHERE design_id = ?', id);
}

/** Whether a design has left the list a short while ago. */
export const isWaitedFor = ({ database }: Library, id: string): boolean =>
  database.get('SELECT 1 FROM away_files WHERE design_id = ?', id) !== undefined;

/** Lets files that a design has just lost wait until the library is closed. */
export const waitForUndo = (library: Library, id: string, hashes: readonly string[]): void =>
  wait(library, hashes, { id: UNDO + id, name: nameOf(library, id) });

/** Lets files that have come by themselves wait for the designs that they were made for. */
export const waitForOwner = (library: Library, hashes: readonly string[]): void =>
  wait(library, hashes, {
    id: 'from elsewhere',
    name: 'perhaps one that is still on its way from another computer',
  });

/** Notes which files a listed design names and the library lacks, and that it has the others. */
export function waitForFiles(library: Library, id: string, named: ReadonlySet<string>): void {
  const { database } = library;
  const all = JSON.stringify([...named]);
  database.run('DELETE FROM away_files WHERE design_id = ?', id);
  database.run(
    'DELETE FROM away_files WHERE design_id IN (?, ?) AND hash IN (SELECT value FROM json_each(?))',
    UNDO + id,
    OTHER_VERSION + id,
    all,
  );
  const lacking = 'SELECT value AS hash FROM json_each(?) WHERE value NOT IN (SELECT hash FROM assets)';
  const missing = database.all<{ hash: string }>(lacking, all).map(({ hash }) => hash);
  wait(library, missing, { id, name: nameOf(library, id) });
}

/** Lets the designs that show a file wait for it, which is about to be deleted all the same: it may be added again. */
export function waitForDeleted(library: Library, hash: string): void {
  library.database.run(
    `INSERT OR REPLACE INTO away_files (hash, design_id, name, since)
     SELECT hash, id, name, ? FROM design_assets JOIN designs ON id = design_id WHERE hash = ?`,
    library.now(),
    hash,
  );
}

/** Links files that have just come to the listed designs that name them. */
export function linkToWaiting({ database }: Library, hashes: readonly string[]): void {
  const come = 'hash IN (SELECT value FROM json_each(?)) AND design_id IN (SELECT id FROM designs)';
  database.run(
    `INSERT OR IGNORE INTO design_assets (hash, design_id) SELECT hash, design_id FROM away_files WHERE ${come}`,
    JSON.stringify(hashes),
  );
  database.run(`DELETE FROM away_files WHERE ${come}`, JSON.stringify(hashes));
}

/** Gives up waiting for designs that left long ago. What a clipboard may still hold of them stays until the next start. */
export function endLongWaits({ database }: Library): void {
  database.run(
    `UPDATE OR REPLACE away_files SET design_id = ? || design_id
     WHERE since < ? AND design_id NOT LIKE ? AND design_id NOT IN (SELECT id FROM designs)`,
    UNDO,
    new Date(Date.now() - LONGEST_WAIT_MS).toISOString(),
    `${UNDO}%`,
  );
}

/** No window remembers anything of an earlier run. */
export function forgetUndo({ database }: Library): void {
  if (database.get('SELECT 1 FROM away_files WHERE design_id LIKE ?', `${UNDO}%`))
    database.run('DELETE FROM away_files WHERE design_id LIKE ?', `${UNDO}%`);
}

/** Who waits for a stored file, or lets it wait. */
export const waitingFor = ({ database }: Library, hash: string): DesignName[] =>
  database.all('SELECT design_id AS id, name FROM away_files WHERE hash = ? ORDER BY name', hash);

/** Whether somebody waits only for what undo or a clipboard may bring back: that also comes back from the bin. */
export const isForUndo = ({ id }: DesignName): boolean => id.startsWith(UNDO);

/** Whether a listed design names a file that the library lacks. */
export const isAwaited = ({ database }: Library, hash: string): boolean =>
  database.get('SELECT 1 FROM away_files JOIN designs ON id = design_id WHERE hash = ?', hash) !== undefined;
