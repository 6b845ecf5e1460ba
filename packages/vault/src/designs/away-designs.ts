// What the index keeps of designs whose folders have gone: they may come back.
import type { Library } from '../library.ts';
import type { DesignName } from '../records.ts';

const MOST_AWAY_MS = 30 * 24 * 60 * 60 * 1000;

const tagsKey = (id: string): string => `tags of ${id}`;

/** Keeps the tags of a design that is about to leave the list, which its folder doesn't tell, and lets its files count as used. */
export function keepOfDesign(library: Library, id: string): void {
  const { database } = library;
  database.run(
    `INSERT OR REPLACE INTO meta SELECT ?, json_group_array(tag) FROM tags WHERE design_id = ? HAVING count(*) > 0`,
    tagsKey(id),
    id,
  );
  database.run(
    `INSERT OR REPLACE INTO away_files (hash, design_id, name, since)
     SELECT hash, id, name, ? FROM design_assets JOIN designs ON id = design_id WHERE id = ?`,
    library.now(),
    id,
  );
}

/** Gives a design that has just been listed the tags that were kept of it. Its files have links again. */
export function returnToDesign({ database }: Library, id: string): void {
  database.run(
    'INSERT INTO tags SELECT ?, tag.value FROM meta, json_each(meta.value) AS tag WHERE meta.key = ?',
    id,
    tagsKey(id),
  );
  database.run('DELETE FROM meta WHERE key = ?', tagsKey(id));
  database.run('DELETE FROM away_files WHERE design_id = ?', id);
}

/** Gives up waiting for the files of designs that have been away for long. */
export function forgetLongAway({ database }: Library): void {
  database.run('DELETE FROM away_files WHERE since < ?', new Date(Date.now() - MOST_AWAY_MS).toISOString());
}

/** The designs that are away and used a stored file. */
export const awayUsing = ({ database }: Library, hash: string): DesignName[] =>
  database.all('SELECT design_id AS id, name FROM away_files WHERE hash = ? ORDER BY name', hash);
