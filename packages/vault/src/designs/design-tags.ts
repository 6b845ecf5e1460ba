import type { Library } from '../library.ts';
import type { TagCount } from '../records.ts';
import { setEntryTags } from './search-entries.ts';

const MAX_TAGS = 40;

export function tagsOf({ database }: Library, id: string): string[] {
  const rows = database.all<{ tag: string }>('SELECT tag FROM tags WHERE design_id = ? ORDER BY tag', id);
  return rows.map(({ tag }) => tag);
}

/** Replaces a design's tags; gives them as stored. */
export function setTags(library: Library, id: string, tags: unknown[]): string[] {
  const cleaned = tags.map((tag) =>
    String(tag ?? '')
      .trim()
      .toLowerCase(),
  );
  const stored = [...new Set(cleaned)].filter(Boolean).slice(0, MAX_TAGS);
  const { database } = library;
  database.transaction(() => {
    database.run('DELETE FROM tags WHERE design_id = ?', id);
    for (const tag of stored) database.run('INSERT INTO tags VALUES (?, ?)', id, tag);
    setEntryTags(library, id, stored);
  });
  return stored;
}

/** The tags of all designs, each with the number of designs that carry it. */
export function tagCounts({ database }: Library): TagCount[] {
  return database.all('SELECT tag, count(*) AS count FROM tags GROUP BY tag ORDER BY tag');
}
