/*
 * Reads, replaces and counts the tags of designs, one table row for each tag of a design. A change
 * also goes to the search entry, in the same transaction, so that searches and the table agree.
 * Lists are sorted here with `compareNames`, not by the database.
 */
import { compareNames } from '@vantelle/design-format/words/fold-text';
import { storedTags } from '../assets/asset-labels.ts';
import type { Library } from '../library.ts';
import type { TagCount } from '../records.ts';
import { setEntryTags } from './search-entries.ts';

const MAX_TAGS = 40;

export function tagsOf({ database }: Library, id: string): string[] {
  const rows = database.all<{ tag: string }>('SELECT tag FROM tags WHERE design_id = ?', id);
  return rows.map(({ tag }) => tag).toSorted(compareNames);
}

/** Replaces a design's tags; gives them as stored. */
export function setTags(library: Library, id: string, tags: unknown[]): string[] {
  const { database } = library;
  const typed = tags.map((tag) => String(tag ?? '').trim());
  const stored = storedTags(library, typed).slice(0, MAX_TAGS);
  database.transaction(() => {
    database.run('DELETE FROM tags WHERE design_id = ?', id);
    // The table's key is design and tag together, so a tag twice in `stored` would fail here. An
    // empty list just clears the tags.
    for (const tag of stored) database.run('INSERT INTO tags VALUES (?, ?)', id, tag);
    setEntryTags(library, id, stored);
  });
  return stored;
}

/** The tags of all designs, each with the number of designs that carry it. */
export function tagCounts({ database }: Library): TagCount[] {
  const counts = database.all<TagCount>('SELECT tag, count(*) AS count FROM tags GROUP BY tag');
  return counts.toSorted((one, other) => compareNames(one.tag, other.tag));
}
