import fs from 'node:fs';
import {
  collectFontIds,
  readFontName,
  type DesignDocument,
  type ElementRecord,
} from '@vantelle/design-format';
import { pool } from '@vantelle/package-io/pool';
import type { Library } from '../library.ts';
import type { AddedFont, FontRow, IncludedFont, ListedFont } from '../records.ts';
import { addFontRow, findFontRef, recordFont } from './document-fonts.ts';
import { isEndlessFont } from './endless-font.ts';
import { familyOfIncluded, includedByFile, knowIncludedFonts, newFontId } from './font-ids.ts';
import { stageBytes, stagedPaths, stageFile } from './stage-file.ts';
import { cleanExtension, isHeld, packageRef, packageRefFor, resolveRef, storeFile } from './stored-files.ts';

/** Fonts that are written side by side, because each waits for the disk. */
const AT_ONCE = 32;

/** The fonts of the library, by name. */
export function listFonts({ database }: Library): ListedFont[] {
  const rows = database.all<
    Omit<ListedFont, 'ref' | 'bought'> & { kind: 'image' | 'font'; ext: string; bought: number }
  >(`
    SELECT family, fonts.name, fonts.source, hash, kind, ext, bought,
      (SELECT count(*) FROM design_assets WHERE design_assets.hash = fonts.hash) AS usedBy
    FROM fonts JOIN assets USING (hash) ORDER BY fonts.name COLLATE NOCASE`);
  return rows.map(({ kind, ext, bought, ...font }) => ({
    ...font,
    bought: bought === 1,
    ref: packageRef({ kind, ext, hash: font.hash }),
  }));
}

/** One font of each font file: the one that was listed first. */
export function fontsByHash({ database }: Library): Map<string, FontRow> {
  const rows = database.all<FontRow & { hash: string }>(
    'SELECT hash, family, name, source FROM fonts ORDER BY added_at DESC, rowid DESC',
  );
  return new Map(rows.map(({ hash, ...font }) => [hash, font]));
}

/** Adds a font of the person's own; the same file twice is one font, whose id doesn't change. */
export async function addFont(
  library: Library,
  bytes: Uint8Array,
  ext: string,
  fallbackName: string,
): Promise<AddedFont> {
  if (isEndlessFont(bytes)) throw new Error(`${fallbackName} has letters that take too long to draw`);
  const ready = await stageFile(library, bytes);
  library.carriedFonts = null;
  return library.files.run(
    (files) => {
      const { hash } = ready;
      if (!isHeld(library, hash)) storeFile(library, files, { ...ready, ...fontFile(ext) });
      const ref = packageRefFor(library, hash)!;
      const known = fontsByHash(library).get(hash);
      if (known) {
        const isOwn =
          "UPDATE fonts SET source = 'upload', bought = 0 WHERE hash = ? AND source <> 'included'";
        library.database.run(isOwn, hash);
        return { family: known.family, name: known.name, shared: true, ref };
      }
      const included = includedByFile(library, hash);
      const family = included ? familyOfIncluded(included) : newFontId();
      const name = included?.name ?? readFontName(bytes) ?? fallbackName;
      addFontRow(library, { family, hash, name, source: 'upload' });
      return { family, name, shared: false, ref };
    },
    stagedPaths([ready]),
  );
}

const fontFile = (ext: string) =>
  ({ kind: 'font', ext: cleanExtension(ext, 'ttf'), source: 'design', name: null }) as const;

/** The fonts that the library has of these files, by hash. */
export function includedFonts(
  library: Library,
  hashes: string[],
): Map<string, { family: string; ref: string }> {
  const known = fontsByHash(library);
  const found = new Map<string, { family: string; ref: string }>();
  for (const hash of hashes) {
    const font = known.get(hash);
    const ref = packageRefFor(library, hash);
    if (font && ref) found.set(hash, { family: font.family, ref });
  }
  return found;
}

export interface NewIncludedFont extends IncludedFont {
  bytes: Uint8Array;
  ext: string;
}

/** What the person calls a file, and its tags, go on to the one that was made of it. */
function keepLabels({ database }: Library, from: string, to: string): void {
  database.run(
    `UPDATE assets SET name = (SELECT name FROM assets WHERE hash = ?) WHERE hash = ? AND coalesce(name, '') = ''`,
    from,
    to,
  );
  database.run(
    'INSERT OR IGNORE INTO asset_tags (hash, tag) SELECT ?, tag FROM asset_tags WHERE hash = ?',
    to,
    from,
  );
}

/** Adds fonts that come with the application, all in one change: a slow disk takes its time for each. */
export async function addIncludedFonts(library: Library, fonts: NewIncludedFont[]): Promise<void> {
  knowIncludedFonts(library, fonts);
  const outcomes = await pool(fonts, AT_ONCE, async ({ bytes, ext, ...font }) => ({
    font,
    file: { ...(await stageBytes(library, font.hash, bytes)), ...fontFile(ext) },
  }));
  const ready = outcomes.flatMap((outcome) => ('value' in outcome ? outcome.value : []));
  library.carriedFonts = null;
  library.files.run(
    (files) => {
      for (const { font, file } of ready) {
        const { hash, name, original = null } = font;
        const family = familyOfIncluded(font);
        if (!isHeld(library, hash)) storeFile(library, files, file);
        if (original) keepLabels(library, original, hash);
        library.database.run('DELETE FROM fonts WHERE family = ? AND hash = ?', family, original);
        if (!library.database.get('SELECT 1 FROM fonts WHERE hash = ?', hash))
          addFontRow(library, { family, hash, name, source: 'included' });
      }
    },
    stagedPaths(ready.map(({ file }) => file)),
  );
  // By now they may have names that the person gave them.
  knowIncludedFonts(library, []);
  const failure = outcomes.find((outcome) => 'error' in outcome);
  if (failure) throw failure.error;
}

/** The library fonts that elements name. */
export const fontsIn = (elements: ElementRecord[]): string[] =>
  collectFontIds({ pages: [{ elements }] } as DesignDocument);

/** Makes the fonts of elements the library's own, as if their files had been added: they stay when their designs go. */
export function keepFonts(library: Library, elements: ElementRecord[]): void {
  for (const family of fontsIn(elements)) {
    const listed = library.database.get<FontRow>('SELECT source FROM fonts WHERE family = ?', family);
    if (listed && listed.source !== 'design') continue;
    const ref = findFontRef(library, family);
    const file = ref && resolveRef(library, ref);
    if (!file) continue;
    recordFont(library, family, ref, fs.readFileSync(file), 'upload');
    library.database.run("UPDATE fonts SET source = 'upload' WHERE family = ? AND source = 'design'", family);
  }
}
