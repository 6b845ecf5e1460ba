import type { Library } from '../library.ts';
import { waitForFiles, waitForUndo } from './waiting-files.ts';

const HASH_LENGTH = 64;

function isHexadecimal(text: string, at: number): boolean {
  const code = text.charCodeAt(at);
  return (code >= 48 && code <= 57) || (code >= 97 && code <= 102);
}

/** The content hashes of the files that a document's text names: 64 hexadecimal digits and a dot. Ends after one more than `most`. */
export function namedHashes(text: string, most = Infinity): Set<string> {
  const found = new Set<string>();
  // No hash hides between two places that are its length apart, so that hardly any of a long text is looked at.
  for (let at = HASH_LENGTH - 1; at < text.length && found.size <= most; at += HASH_LENGTH) {
    if (!isHexadecimal(text, at)) continue;
    let start = at;
    while (isHexadecimal(text, start - 1)) start--;
    while (isHexadecimal(text, at)) at++;
    if (at - start >= HASH_LENGTH && text[at] === '.') found.add(text.slice(at - HASH_LENGTH, at));
  }
  return found;
}

/** Records that a design uses a file; one that the library doesn't hold is passed over. */
export function link({ database }: Library, designId: string, hash: string): void {
  database.run(
    'INSERT OR IGNORE INTO design_assets SELECT ?, hash FROM assets WHERE hash = ?',
    designId,
    hash,
  );
}

/** The files that a design uses. */
export function linkedHashes({ database }: Library, designId: string): string[] {
  return database
    .all<{ hash: string }>('SELECT hash FROM design_assets WHERE design_id = ?', designId)
    .map(({ hash }) => hash);
}

/** Links a design to every file that its document's text names, wherever it names it; those that are yet to come as they do. */
export function linkNamedFiles(library: Library, designId: string, text: string): Set<string> {
  const named = namedHashes(text);
  library.database.run(
    `INSERT OR IGNORE INTO design_assets
     SELECT ?, hash FROM assets WHERE hash IN (SELECT value FROM json_each(?))`,
    designId,
    JSON.stringify([...named]),
  );
  waitForFiles(library, designId, named);
  return named;
}

/**
 * The files that a design's text names. Its links alone don't tell: some files were only tried on it, and another program may have
 * put a version with others in its place.
 */
export function filesNamedIn(library: Library, designId: string, text: string): string[] {
  const named = namedHashes(text);
  const linked = linkedHashes(library, designId).filter((hash) => named.has(hash) || text.includes(hash));
  return [...new Set([...linked, ...named])];
}

/** Drops the links of a design to files whose hash occurs nowhere in its document's text; gives their number. */
export function unlinkUnnamedFiles(
  library: Library,
  designId: string,
  text: string,
  named?: ReadonlySet<string>,
): number {
  const unnamed = linkedHashes(library, designId).filter((hash) => !named?.has(hash) && !text.includes(hash));
  waitForUndo(library, designId, unnamed);
  for (const hash of unnamed)
    library.database.run('DELETE FROM design_assets WHERE design_id = ? AND hash = ?', designId, hash);
  return unnamed.length;
}
