import type { DesignDocument } from '@vantelle/design-format';
import type { Library } from '../library.ts';
import { addEntryAt, extractText, indexed, indexedWords, type SearchEntry } from './search-text.ts';

export type { SearchEntry };

export function searchEntryOf(document: DesignDocument, tags: string[]): SearchEntry {
  return { name: String(document.name ?? ''), tags, text: extractText(document) };
}

/** Replaces a design's entry in the index. */
export function putSearchEntry(library: Library, id: string, entry: SearchEntry): void {
  removeSearchEntry(library, id);
  addSearchEntry(library, id, entry);
}

// The entry takes its design's row number, by which it is found again at once.
const ADD_BESIDE_DESIGN = addEntryAt('(SELECT rowid FROM designs WHERE id = ?)');

/** Adds the entry of a design that has none yet. */
export function addSearchEntry({ database }: Library, id: string, entry: SearchEntry): void {
  const words = indexedWords(entry);
  try {
    database.run(ADD_BESIDE_DESIGN, id, ...words, id);
  } catch {
    // Taken by another design's entry: older versions numbered entries otherwise.
    database.run(addEntryAt('NULL'), ...words, id);
  }
}

/** Takes a design, whose row is still there, out of the index. */
export function removeSearchEntry(library: Library, id: string): void {
  changeEntry(library, id, 'DELETE FROM designs_fts');
}

export function setEntryTags(library: Library, id: string, tags: string[]): void {
  changeEntry(library, id, 'UPDATE designs_fts SET tags = ?', indexed(tags.join(' ')));
}

function changeEntry({ database }: Library, id: string, change: string, ...values: string[]): void {
  const atItsPlace = `${change} WHERE design_id = ? AND rowid = (SELECT rowid FROM designs WHERE id = ?)`;
  if (database.run(atItsPlace, ...values, id, id) > 0) return;
  // Older versions numbered their entries otherwise: such an entry is found by reading through the index.
  database.run(`${change} WHERE design_id = ?`, ...values, id);
}
