import { countPages } from '@vantelle/design-format';
import { inSlices } from '../in-slices.ts';
import type { Library } from '../library.ts';
import { readableDocument } from './design-files.ts';

/** Older versions counted a single page for every collage. */
export async function recountPages(library: Library): Promise<void> {
  const { database } = library;
  if (database.get("SELECT 1 FROM meta WHERE key = 'pages_counted'")) return;
  // Still older ones didn't note what a design is made with: that is found out only once it is listed.
  const wanted = "SELECT id FROM designs WHERE made_with = 'collage' OR made_with IS NULL";
  await inSlices(database.all<{ id: string }>(wanted), ({ id }) => {
    const document = readableDocument(library, id);
    if (document) database.run('UPDATE designs SET page_count = ? WHERE id = ?', countPages(document), id);
  });
  database.run("INSERT OR REPLACE INTO meta VALUES ('pages_counted', '1')");
}
