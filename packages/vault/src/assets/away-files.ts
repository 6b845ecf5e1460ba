import type { Library } from '../library.ts';
import type { DesignName } from '../records.ts';

const MOST_AWAY_MS = 30 * 24 * 60 * 60 * 1000;

/** Lets the files of a design that is about to leave the list count as used: its folder may come back. */
export function keepFiles(library: Library, id: string): void {
  library.database.run(
    `INSERT OR REPLACE INTO away_files (hash, design_id, name, since)
     SELECT hash, id, name, ? FROM design_assets JOIN designs ON id = design_id WHERE id = ?`,
    library.now(),
    id,
  );
}

/** For a design that has come back, and so has links again, or that the person deletes. */
export function forgetFiles({ database }: Library, id: string): void {
  database.run('DELETE FROM away_files WHERE design_id = ?', id);
}

/** Gives up waiting for designs that have been away for long. */
export function forgetLongAway({ database }: Library): void {
  database.run('DELETE FROM away_files WHERE since < ?', new Date(Date.now() - MOST_AWAY_MS).toISOString());
}

/** The designs that are away and used a stored file. */
export const awayUsing = ({ database }: Library, hash: string): DesignName[] =>
  database.all('SELECT design_id AS id, name FROM away_files WHERE hash = ? ORDER BY name', hash);
