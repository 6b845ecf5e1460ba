import { randomBytes } from 'node:crypto';
import { isDeepStrictEqual } from 'node:util';
import { collectFontIds, isManagedFont, rewriteFontIds, type DesignDocument } from '@vantelle/design-format';
import type { DesignPackage } from '@vantelle/package-io';
import type { Library } from '../library.ts';
import type { FontSource, IncludedFont } from '../records.ts';
import { hashOfRef, isHeld } from './stored-files.ts';

/** The id of a font that comes with the application. It follows from the file, so that it is the same in every library. */
export const includedFamily = (hash: string): string => `qtvFont${hash.slice(0, 24)}`;

export const familyOfIncluded = ({ hash, original = hash }: IncludedFont): string => includedFamily(original);

export const newFontId = (): string => `qtvFont${randomBytes(12).toString('hex')}`;

/** Browsers don't tell families apart by the case of their letters. */
const keyOf = (family: string): string => family.toLowerCase();

/** The font of the application that has this id, whether the library holds it yet or not. */
export const includedById = ({ includedFonts }: Library, family: string): IncludedFont | undefined =>
  includedFonts.get(keyOf(family));

/** The font of the application that is this file. */
export const includedByFile = ({ includedFonts }: Library, hash: string): IncludedFont | undefined =>
  includedFonts.values().find((font) => font.hash === hash);

/** Whether a file is the one of which the application's font of this id was made. */
const isOriginal = (library: Library, family: string, hash: string | null): boolean =>
  hash !== null && includedById(library, family)?.original === hash;

/**
 * Whether a file may go by an id: those of the application's fonts are for their own files alone. What such a file was made
 * of serves until the library has it.
 */
export function mayBeCalled(library: Library, family: string, hash: string | null): boolean {
  const included = includedById(library, family);
  if (!included || included.hash === hash) return true;
  return isOriginal(library, family, hash) && !isHeld(library, included.hash);
}

/** The file that a font id stands for in this library, by its hash; null for an id that nobody has. */
export function fileOfFont(library: Library, family: string): string | null {
  const included = includedById(library, family);
  if (included) {
    const { hash, original = hash } = included;
    return isHeld(library, hash) || !isHeld(library, original) ? hash : original;
  }
  const listed = 'SELECT hash FROM fonts WHERE family = ? COLLATE NOCASE';
  return library.database.get<{ hash: string }>(listed, family)?.hash ?? null;
}

/** An id for a file that can't have the one that it came with. */
function otherId(library: Library, hash: string): string {
  const own = includedFamily(hash);
  return [null, hash].includes(fileOfFont(library, own)) ? own : newFontId();
}

function idInLibrary(library: Library, hash: string): string {
  const listed = 'SELECT family FROM fonts WHERE hash = ? ORDER BY added_at, rowid';
  return library.database.get<{ family: string }>(listed, hash)?.family ?? otherId(library, hash);
}

/**
 * A package whose fonts leave those of the library alone. Anybody can give a font file the id of another one, and all
 * texts in that would be drawn with it: such a file gets an id of its own.
 */
export function withOwnFontIds(library: Library, pkg: DesignPackage): DesignPackage {
  const fonts: Record<string, string> = {};
  const renamed = new Map<string, string>();
  for (const [family, ref] of Object.entries(pkg.document.fonts ?? {})) {
    const hash = isManagedFont(family) ? hashOfRef(ref) : null;
    const held = fileOfFont(library, family);
    const isRight = held === null || held === hash || includedById(library, family)?.hash === hash;
    if (hash === null || isRight) fonts[family] = ref;
    else if (isOriginal(library, family, hash)) {
      // The library has what was made of it, or gets it.
      if (mayBeCalled(library, family, hash)) fonts[family] = ref;
    } else if (pkg.assets.has(ref) || isHeld(library, hash)) {
      const id = idInLibrary(library, hash);
      fonts[id] = ref;
      renamed.set(keyOf(family), id);
    }
    // Where the file is missing, the library's font of that id serves.
  }
  if (isDeepStrictEqual(fonts, pkg.document.fonts ?? {})) return pkg;
  const document = { ...structuredClone(pkg.document), fonts };
  const newId = (family: string): string => renamed.get(keyOf(family)) ?? family;
  rewriteFontIds(document, new Map(collectFontIds(document).map((family) => [family, newId(family)])));
  const { license } = pkg;
  if (!license?.fontRedistribution) return { ...pkg, document };
  const rights = Object.entries(license.fontRedistribution).map(([family, right]) => [newId(family), right]);
  return { ...pkg, document, license: { ...license, fontRedistribution: Object.fromEntries(rights) } };
}

/** A stored document without files that it calls by the id of a font of the application: that font takes their place. */
export function withTrueFonts(library: Library, document: DesignDocument): DesignDocument {
  const fonts = Object.entries(document.fonts ?? {});
  const own = fonts.filter(([family, ref]) => mayBeCalled(library, family, hashOfRef(ref)));
  return own.length === fonts.length ? document : { ...document, fonts: Object.fromEntries(own) };
}

interface FoundRow {
  family: string;
  hash: string;
  name: string;
  source: FontSource;
  bought: number;
  /** What the person calls the file, if they have named it. */
  given: string | null;
}

/**
 * Tells the library which fonts come with the application, and puts right what it has wrong of them: one that first came
 * with a design is called by its own name, may be passed on, and has its id for itself.
 */
export function knowIncludedFonts(library: Library, fonts: readonly IncludedFont[]): void {
  const { database, includedFonts } = library;
  for (const { hash, name, original } of fonts) {
    const font = { hash, name, ...(original && { original }) };
    const key = keyOf(familyOfIncluded(font));
    if (!includedFonts.has(key)) includedFonts.set(key, font);
  }
  const rows = database.all<FoundRow>(`
    SELECT family, hash, fonts.name, fonts.source, bought, nullif(assets.name, '') AS given
    FROM fonts JOIN assets USING (hash)`);
  const changes = rows.flatMap((row) => changeOf(library, row) ?? []);
  if (changes.length) database.transaction(() => changes.forEach((change) => change()));
}

function changeOf(library: Library, row: FoundRow): (() => void) | null {
  const { database } = library;
  const { family, hash, given } = row;
  if (!mayBeCalled(library, family, hash))
    return () => {
      if (!isOriginal(library, family, hash))
        database.run(
          'UPDATE OR IGNORE fonts SET family = ? WHERE family = ?',
          otherId(library, hash),
          family,
        );
      // The file may be listed under the other id already.
      database.run('DELETE FROM fonts WHERE family = ?', family);
    };
  const included = includedByFile(library, hash);
  if (!included) return null;
  const name = given ?? included.name;
  if (row.name === name && row.source === 'included' && !row.bought) return null;
  const set = "UPDATE fonts SET name = ?, source = 'included', bought = 0 WHERE family = ?";
  return () => void database.run(set, name, family);
}
