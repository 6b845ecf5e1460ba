import { setImmediate } from 'node:timers/promises';
import type { Library } from '../library.ts';
import { readableDocument } from './design-files.ts';
import { hasDesign } from './design-rows.ts';
import { tagsOf } from './design-tags.ts';
import { putSearchEntry, searchEntryOf } from './search-entries.ts';

/**
 * Entries of older versions have words and names in one, so that a search would show the latter, and lack the words of films and
 * collages. Between two designs others get their turn.
 */
export async function renewSearchEntries(library: Library): Promise<void> {
  const { database } = library;
  if (database.get("SELECT 1 FROM meta WHERE key = 'all_words'")) return;
  const old = database.all<{ id: string }>(
    `SELECT design_id AS id FROM designs_fts WHERE (content_text <> '' AND instr(content_text, char(0x2064)) = 0)
      OR design_id IN (SELECT id FROM designs WHERE made_with <> '')`,
  );
  for (const { id } of old) {
    await setImmediate();
    const document = readableDocument(library, id);
    if (!document || !hasDesign(library, id)) continue;
    database.transaction(() => putSearchEntry(library, id, searchEntryOf(document, tagsOf(library, id))));
  }
  database.run("INSERT OR REPLACE INTO meta VALUES ('all_words', '1')");
}
