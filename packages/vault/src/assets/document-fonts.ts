import fs from 'node:fs';
import { collectFontIds, type DesignDocument } from '@vantelle/design-format';
import { readableDocument } from '../designs/design-files.ts';
import type { Library } from '../library.ts';
import type { FontSource } from '../records.ts';
import { nameInFont } from './compressed-fonts.ts';
import { fileOfFont, includedByFile, includedById, mayBeCalled } from './font-ids.ts';
import { link } from './links.ts';
import { hashOfRef, packageRefFor, resolveRef, storedFile } from './stored-files.ts';

/** Lists a font that a design carries, unless its id is listed already. */
export function recordFont(
  library: Library,
  family: string,
  ref: string,
  bytes: Uint8Array,
  source: FontSource,
): void {
  library.carriedFonts = null;
  const hash = hashOfRef(ref);
  if (hash === null || !storedFile(library, hash) || !mayBeCalled(library, family, hash)) return;
  addFontRow(library, { family, hash, name: nameInFont(bytes) ?? family, source });
}

/** One that comes with the application is listed as such, whatever brings it. */
export function addFontRow(
  library: Library,
  { family, hash, name, source }: { family: string; hash: string; name: string; source: FontSource },
): void {
  const included = includedByFile(library, hash);
  library.database.run(
    'INSERT OR IGNORE INTO fonts (family, hash, name, source, added_at) VALUES (?, ?, ?, ?, ?)',
    family,
    hash,
    included?.name ?? name,
    included ? 'included' : source,
    library.now(),
  );
}

/** Notes that the web shop sold a design's fonts for this buyer only; those that the person has added stay theirs. */
export function markBought({ database }: Library, designId: string): void {
  const linked = 'SELECT hash FROM design_assets WHERE design_id = ?';
  database.run(`UPDATE fonts SET bought = 1 WHERE source = 'design' AND hash IN (${linked})`, designId);
}

/** Lists the fonts that the designs of a library from before the font list carry. */
export function backfillFonts(library: Library): void {
  const { database } = library;
  const isListed = database.get('SELECT 1 FROM fonts') !== undefined;
  if (isListed || !database.get("SELECT 1 FROM assets WHERE kind = 'font'")) return;
  database.transaction(() => {
    for (const { id } of designIds(library)) listFontsOf(library, readableDocument(library, id));
  });
}

/** Lists the fonts that a document names and the library holds. */
export function listFontsOf(library: Library, document: DesignDocument | null): void {
  for (const [family, ref] of Object.entries(document?.fonts ?? {})) {
    if (library.database.get('SELECT 1 FROM fonts WHERE family = ?', family)) continue;
    const file = resolveRef(library, ref);
    if (file !== null) recordFont(library, family, ref, fs.readFileSync(file), 'design');
  }
}

function designIds({ database }: Library): { id: string }[] {
  return database.all('SELECT id FROM designs ORDER BY rowid');
}

/** What the library calls a font, or null where it knows only the font's id. */
export function fontNameOf({ database }: Library, family: string): string | null {
  const row = database.get<{ name: string }>('SELECT name FROM fonts WHERE family = ?', family);
  return row && row.name !== family ? row.name : null;
}

/** The package path of a font's file, wherever the library holds it, or null. */
export function findFontRef(library: Library, family: string): string | null {
  const hash = fileOfFont(library, family);
  const listed = hash && packageRefFor(library, hash);
  if (listed && resolveRef(library, listed) !== null) return listed;
  if (includedById(library, family)) return null;
  library.carriedFonts ??= findCarriedFonts(library);
  return library.carriedFonts.get(family) ?? null;
}

/** Reads every design once, however many fonts a stranger's names that nobody has. */
function findCarriedFonts(library: Library): Map<string, string> {
  const found = new Map<string, string>();
  for (const { id } of designIds(library))
    for (const [family, ref] of Object.entries(readableDocument(library, id)?.fonts ?? {}))
      if (!found.has(family) && typeof ref === 'string' && resolveRef(library, ref) !== null)
        found.set(family, ref);
  return found;
}

/** The document with an entry for every library font that it uses. */
export function withFonts(library: Library, document: DesignDocument): DesignDocument {
  const fonts = { ...document.fonts };
  for (const family of collectFontIds(document)) {
    const ref = fonts[family] ?? findFontRef(library, family);
    if (ref !== null) fonts[family] = ref;
  }
  return { ...document, fonts };
}

/**
 * The same, with each font linked to the design. A text can take a font that arrived with another design: without its own link
 * the file would go when that design goes.
 */
export function linkFonts(library: Library, designId: string, document: DesignDocument): DesignDocument {
  const named = withFonts(library, document);
  for (const ref of Object.values(named.fonts ?? {})) {
    const hash = hashOfRef(ref);
    if (hash !== null) link(library, designId, hash);
  }
  return named;
}
