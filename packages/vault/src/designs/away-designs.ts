// What the index keeps of designs that have left the list: they may come back.
import { waitForDesign, waitForOtherVersion } from '../assets/waiting-files.ts';
import type { Library } from '../library.ts';
import { removeSearchEntry } from './search-entries.ts';

const tagsKey = (id: string): string => `tags of ${id}`;

/** Keeps the tags of a design that is about to leave the list, which its folder doesn't tell, and its files. */
export function keepOfDesign(library: Library, id: string, note?: string): void {
  library.database.run(
    `INSERT OR REPLACE INTO meta SELECT ?, json_group_array(tag) FROM tags WHERE design_id = ? HAVING count(*) > 0`,
    tagsKey(id),
    id,
  );
  waitForDesign(library, id, note);
}

/** Takes a design off the list whose folder has gone. */
export function dropDesign(library: Library, id: string): void {
  library.database.transaction(() => {
    keepOfDesign(library, id);
    removeSearchEntry(library, id);
    library.database.run('DELETE FROM designs WHERE id = ?', id);
  });
}

const IS_KEPT = `
  SELECT 1 FROM meta WHERE key = ? UNION ALL SELECT 1 FROM away_files WHERE design_id = ?`;

/** Gives a design that has just been listed the tags that were kept of it. */
export function returnToDesign(library: Library, id: string): void {
  const { database } = library;
  // Nearly all designs are new. Changes of several rows, even of none, would make the search index write out what it gathers.
  if (!database.get(IS_KEPT, tagsKey(id), id)) return;
  database.run(
    'INSERT INTO tags SELECT ?, tag.value FROM meta, json_each(meta.value) AS tag WHERE meta.key = ?',
    id,
    tagsKey(id),
  );
  database.run('DELETE FROM meta WHERE key = ?', tagsKey(id));
  waitForOtherVersion(library, id);
}
