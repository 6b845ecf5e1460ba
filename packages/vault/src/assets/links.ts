import type { Library } from '../library.ts';

const NAMED_FILE = /[0-9a-f]{64}(?=\.[A-Za-z0-9]{1,10})/g;

/** Records that a design uses a file; one that the library doesn't hold is passed over. */
export function link({ database }: Library, designId: string, hash: string): void {
  database.run(
    'INSERT OR IGNORE INTO design_assets SELECT ?, hash FROM assets WHERE hash = ?',
    designId,
    hash,
  );
}

/** Links a design to every file of the library that its document's text names, wherever it names it. */
export function linkNamedFiles({ database }: Library, designId: string, text: string): Set<string> {
  const named = new Set(text.match(NAMED_FILE));
  database.run(
    `INSERT OR IGNORE INTO design_assets
     SELECT ?, hash FROM assets WHERE hash IN (SELECT value FROM json_each(?))`,
    designId,
    JSON.stringify([...named]),
  );
  return named;
}

/** Drops the links of a design to files whose hash occurs nowhere in its document's text; gives their number. */
export function unlinkUnnamedFiles(
  { database }: Library,
  designId: string,
  text: string,
  named?: ReadonlySet<string>,
): number {
  const linked = database.all<{ hash: string }>(
    'SELECT hash FROM design_assets WHERE design_id = ?',
    designId,
  );
  const unnamed = linked.filter(({ hash }) => !named?.has(hash) && !text.includes(hash));
  for (const { hash } of unnamed)
    database.run('DELETE FROM design_assets WHERE design_id = ? AND hash = ?', designId, hash);
  return unnamed.length;
}
