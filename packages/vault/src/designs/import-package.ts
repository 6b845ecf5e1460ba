import fs from 'node:fs';
import { setImmediate } from 'node:timers/promises';
import { isManagedFont, positive, WORD_KEYS, type DesignDocument } from '@vantelle/design-format';
import { line, time } from '@vantelle/design-format/record-fields';
import {
  nameAssetsByContent,
  newDesignId,
  PACKAGE_ID,
  PACKAGE_LIMITS,
  PelluFormatError,
  readPackage,
  type DesignPackage,
  type PackageManifest,
} from '@vantelle/package-io';
import { pool } from '@vantelle/package-io/pool';
import { list } from '../arrivals/arrivals.ts';
import { nameInFont } from '../assets/compressed-fonts.ts';
import { addFontRow, markBought } from '../assets/document-fonts.ts';
import { isEndlessFont } from '../assets/endless-font.ts';
import { withOwnFontIds } from '../assets/font-ids.ts';
import { link, linkedHashes, linkNamedFiles, namedHashes } from '../assets/links.ts';
import { stageBytes, stagedPaths, type ReadyFile } from '../assets/stage-file.ts';
import { fileOf, hashOfRef, isHeld, storeFile } from '../assets/stored-files.ts';
import { readableText } from '../assets/unused-files.ts';
import { waitForUndo } from '../assets/waiting-files.ts';
import type { ChangingFiles } from '../database/file-changes.ts';
import { inSlices } from '../in-slices.ts';
import type { Library } from '../library.ts';
import { libraryFileIfAny } from '../library-file.ts';
import type { ImportOptions, ImportResult, InspectedPackage } from '../records.ts';
import { manifestFor, wholePixels } from './create-design.ts';
import {
  designFolder,
  licensePath,
  manifestPath,
  readableJson,
  storedVersion,
  writeDocument,
} from './design-files.ts';
import { hasDesign, putRow, readRow } from './design-rows.ts';
import { tagsOf } from './design-tags.ts';
import { keepHeldDocument } from './editing.ts';
import { makeDesigns } from './make-designs.ts';
import { withOwnOriginals } from './own-originals.ts';
import { addSearchEntry, putSearchEntry } from './search-entries.ts';
import { extractText } from './search-text.ts';

/** The longest side of a page, in pixels, that any window can still show. */
const MAX_SIDE = 100_000;

/** Reads a package and tells which design of the library it would replace, also one that another program has just brought. */
export async function inspectPackage(library: Library, bytes: Uint8Array): Promise<InspectedPackage> {
  const pkg = await readPackage(bytes);
  const { id } = pkg.manifest;
  const isUnlisted = PACKAGE_ID.test(id) && !hasDesign(library, id) && storedVersion(library, id) !== '';
  if (isUnlisted) list(library, [id], namedHashes(readableText(library, id) ?? ''));
  const row = readRow(library, id);
  const existing = row && {
    id,
    name: row.name,
    modifiedAt: row.modified_at,
    importedAt: row.imported_at,
  };
  return { id, name: nameOf(pkg), manifest: pkg.manifest, existing, package: pkg };
}

/** Puts a package into the library: as a new design, in place of the one of its id, or as a copy beside it. */
export async function importPackage(
  library: Library,
  source: Uint8Array | DesignPackage,
  options: ImportOptions,
): Promise<ImportResult> {
  const given = await nameAssetsByContent(source instanceof Uint8Array ? await readPackage(source) : source);
  const named = await withOwnOriginals(library, given);
  // First of all: it refuses what could not be opened.
  const words = extractText(named.document);
  // A small package may hold a long document: between any two walks through it, others get their turn.
  await setImmediate();
  const isCopy = options.mode === 'copy' && !options.id;
  const own = withOwnFacts(library, named, idFor(library, named, options), isCopy);
  const pkg = withOwnFontIds(library, options.originSource === 'quorrin' ? asBought(own) : own);
  const text = storedText(pkg.document);
  refuseCrowd(text);
  await setImmediate();
  const fontNames = await readFontNames(library, pkg);
  const assets = await stageAssets(library, pkg.assets);
  await setImmediate();
  library.carriedFonts = null;
  const ready = { pkg, text, words, assets, fontNames, originSource: options.originSource };
  const { id } = pkg.manifest;
  const store = (files: ChangingFiles): ImportResult => storePackage(library, files, ready);
  // What another program has brought there, and nobody can read yet, is no part of this import.
  const isNew = !hasDesign(library, id) && !fs.existsSync(library.absolute(designFolder(id)));
  if (isNew) return makeDesigns(library, [id], store, stagedPaths(assets));
  const license = libraryFileIfAny(library.root, licensePath(id));
  const terms = license && fs.readFileSync(license);
  const putTermsBack = (files: ChangingFiles): unknown =>
    terms ? files.write(licensePath(id), terms, true) : files.remove(licensePath(id));
  try {
    return library.files.run(store, stagedPaths(assets));
  } catch (failure) {
    if (storedVersion(library, id) !== '') keepHeldDocument(library, id, putTermsBack);
    throw failure;
  }
}

/**
 * The document as it is stored. Addresses of the program's own scheme would lead to other files of this library, and no
 * saved design may hold one but in words: they become paths of files that the package lacks.
 */
function storedText(document: DesignDocument): string {
  const text = JSON.stringify(document);
  if (!text.includes('pellu://')) return text;
  return JSON.stringify(document, (key, value: unknown) =>
    typeof value === 'string' && !WORD_KEYS.has(key) ? value.replaceAll('pellu://', 'assets/') : value,
  );
}

/** Every file that a design names has its row in the index, whether a package brings it or not. */
function refuseCrowd(text: string): void {
  const { entries } = PACKAGE_LIMITS;
  if (namedHashes(text, entries).size > entries)
    throw new PelluFormatError('refused: the design names more files than a package can hold');
}

function idFor(library: Library, pkg: DesignPackage, { id, mode }: ImportOptions): string {
  const wanted = id ?? (mode === 'copy' ? newDesignId() : pkg.manifest.id);
  if (!PACKAGE_ID.test(wanted)) throw new PelluFormatError(`${wanted} can't be the id of a design`);
  // Where letter case doesn't tell folders apart, a design of nearly the same id would lose its files to this one.
  const isTaken = !hasDesign(library, wanted) && fs.existsSync(library.absolute(designFolder(wanted)));
  const twin = isTaken && library.database.get('SELECT 1 FROM designs WHERE id = ? COLLATE NOCASE', wanted);
  return twin ? newDesignId() : wanted;
}

function nameOf({ document, manifest }: DesignPackage): string {
  const names = [document.name, manifest.name].map((name) => line(name, 200));
  return names.find(Boolean) ?? 'Untitled';
}

/** The package as the library keeps it: its manifest says what its document says, and which listing the design has here. */
function withOwnFacts(library: Library, pkg: DesignPackage, id: string, isCopy: boolean): DesignPackage {
  const name = isCopy ? `${nameOf(pkg)} copy` : nameOf(pkg);
  const document = { ...pkg.document, name };
  const now = library.now();
  const { etsy: _foreign, ...given } = pkg.manifest;
  const known = hasDesign(library, id) && manifestFor(library, id, document).etsy;
  const manifest: PackageManifest = {
    ...given,
    ...(known && { etsy: known }),
    id,
    name,
    width: readSide(document.width ?? pkg.manifest.width),
    height: readSide(document.height ?? pkg.manifest.height),
    pageCount: document.pages.length,
    createdAt: time(pkg.manifest.createdAt, now),
    modifiedAt: time(pkg.manifest.modifiedAt, now),
  };
  return { ...pkg, document, manifest };
}

/** A package that notes itself where it was bought: the database may be lost. */
const asBought = ({ manifest, ...pkg }: DesignPackage): DesignPackage => ({
  ...pkg,
  manifest: { ...manifest, origin: { ...manifest.origin, source: 'quorrin' } },
});

function readSide(value: unknown): number {
  const side = value == null ? 1 : positive(value);
  if (side === null || side > MAX_SIDE)
    throw new PelluFormatError(
      "the package's page size is not one Vantelle can use. Export the design again with sides of 1 to 100,000 pixels.",
    );
  return wholePixels(side);
}

/** A file of a package, ready to be stored. */
interface ReadyAsset extends ReadyFile {
  entry: string;
}

/** Writes the files that the library lacks beside those that it holds; each once, whatever the package names it. */
async function stageAssets(library: Library, assets: DesignPackage['assets']): Promise<ReadyAsset[]> {
  const byHash = new Map([...assets].map(([entry, bytes]) => [hashOfRef(entry)!, { entry, bytes }]));
  // Side by side, because each waits for the disk.
  const outcomes = await pool([...byHash], 32, async ([hash, { entry, bytes }]) => ({
    entry,
    ...(await stageBytes(library, hash, bytes)),
  }));
  const ready = outcomes.flatMap((outcome) => ('value' in outcome ? outcome.value : []));
  const failure = outcomes.find((outcome) => 'error' in outcome);
  if (!failure) return ready;
  for (const file of stagedPaths(ready)) fs.rmSync(file, { force: true });
  throw failure.error;
}

interface ReadyPackage {
  pkg: DesignPackage;
  /** The document as it is stored, and the words that a search finds it by. */
  text: string;
  words: string;
  assets: ReadyAsset[];
  fontNames: FontNames;
  originSource?: string;
}

function storePackage(library: Library, files: ChangingFiles, ready: ReadyPackage): ImportResult {
  const { text, words, originSource } = ready;
  const { document, manifest, license, assets } = ready.pkg;
  const { id, name } = manifest;
  const replaced = hasDesign(library, id);
  files.write(manifestPath(id), readableJson(manifest), replaced);
  if (license) files.write(licensePath(id), readableJson(license));
  else if (replaced) files.remove(licensePath(id));
  putRow(library, {
    document,
    manifest,
    license,
    documentLength: text.length,
    assetBytes: [...assets.values()].reduce((sum, bytes) => sum + bytes.length, 0),
    importedAt: library.now(),
    originSource,
  });
  writeDocument(library, files, id, text);
  // The cover shows what was there before.
  if (replaced) library.database.run('UPDATE designs SET cover_path = NULL WHERE id = ?', id);
  const before = linkedHashes(library, id);
  library.database.run('DELETE FROM design_assets WHERE design_id = ?', id);
  const stored = storeAssets(library, files, id, ready.assets);
  linkNamedFiles(library, id, text);
  const now = new Set(linkedHashes(library, id));
  waitForUndo(
    library,
    id,
    before.filter((hash) => !now.has(hash)),
  );
  recordFonts(library, document, ready.fontNames);
  if (manifest.origin?.source === 'quorrin') markBought(library, id);
  const entry = { name, tags: tagsOf(library, id), text: words };
  if (replaced) putSearchEntry(library, id, entry);
  else addSearchEntry(library, id, entry);
  return { id, name, ...stored, replaced };
}

function storeAssets(
  library: Library,
  files: ChangingFiles,
  id: string,
  ready: ReadyAsset[],
): Pick<ImportResult, 'assetsAdded' | 'assetsShared' | 'bytesSaved'> {
  const result = { assetsAdded: 0, assetsShared: 0, bytesSaved: 0 };
  for (const { entry, ...file } of ready) {
    if (isHeld(library, file.hash)) {
      result.assetsShared++;
      result.bytesSaved += file.bytes;
    } else {
      const kind = entry.startsWith('assets/fonts/') ? 'font' : 'image';
      const ext = entry.slice(entry.lastIndexOf('.') + 1);
      storeFile(library, files, { ...file, kind, ext, source: 'design', name: null });
      result.assetsAdded++;
    }
    link(library, id, file.hash);
  }
  return result;
}

/** What font files call themselves, by their hashes: null where that can't be read, undefined where the file is missing. */
type FontNames = ReadonlyMap<string, string | null | undefined>;

const fontFiles = ({ fonts }: DesignDocument): [family: string, hash: string][] =>
  Object.entries(fonts ?? {}).flatMap(([family, ref]) => {
    const hash = isManagedFont(family) ? hashOfRef(ref) : null;
    return hash === null ? [] : [[family, hash]];
  });

/** Reads the names of the fonts that a package lists. Unpacking one takes a moment, and there may be thousands. */
async function readFontNames(library: Library, { document, assets }: DesignPackage): Promise<FontNames> {
  const carried = new Map([...assets].map(([entry, bytes]) => [hashOfRef(entry), bytes]));
  const names = new Map<string, string | null | undefined>();
  await inSlices(new Set(fontFiles(document).map(([, hash]) => hash)), (hash) =>
    names.set(hash, fontNameIn(carried.get(hash) ?? heldBytes(library, hash))),
  );
  return names;
}

/** Lists the fonts that a package names. */
function recordFonts(library: Library, document: DesignDocument, names: FontNames): void {
  for (const [family, hash] of fontFiles(document)) {
    const name = names.get(hash);
    if (name !== undefined) addFontRow(library, { family, hash, name: name ?? family, source: 'design' });
  }
}

function fontNameIn(bytes: Uint8Array | undefined): string | null | undefined {
  if (bytes && isEndlessFont(bytes))
    throw new PelluFormatError('refused: a font inside the package has letters that take too long to draw');
  return bytes && nameInFont(bytes);
}

function heldBytes(library: Library, hash: string): Uint8Array | undefined {
  const file = fileOf(library, hash);
  return file === null ? undefined : fs.readFileSync(file);
}
