// Deleted files lie here until the application ends: undo may have brought them back to a design by its next save.
import fs from 'node:fs';
import os from 'node:os';
import type { ChangingFiles } from '../database/file-changes.ts';
import type { Library } from '../library.ts';
import { libraryFile, libraryFileIfAny } from '../library-file.ts';
import type { AssetRow } from '../records.ts';
import { assetTags } from './asset-labels.ts';
import { namesIn } from './naming.ts';
import { assetPath, listFontsAgain, storedFile, type DeletedFont } from './stored-files.ts';
import { isAwaited, linkToWaiting, waitForDeleted } from './waiting-files.ts';

const BIN = '.bin';
const ABOUT = /^[0-9a-f]{64}\.about$/;
const EXTENSION = /^\w+$/;
/** No application stays open for longer, in milliseconds: what another computer has deleted is its own until then. */
const LONGEST_RUN = 30 * 24 * 60 * 60 * 1000;

/** A file in the bin, with all that the library knew of it. */
export interface DeletedFile {
  asset: Omit<AssetRow, 'path' | 'usedBy'> & { is_whole: number };
  tags: readonly string[];
  fonts: readonly DeletedFont[];
  /** Where it was deleted, and when; earlier versions haven't said. */
  computer?: string;
  deletedAt?: string;
}

const placeInBin = ({ hash, ext }: DeletedFile['asset']): string => `${BIN}/${hash}.${ext}`;
const aboutPlace = (hash: string): string => `${BIN}/${hash}.about`;

/** Moves a stored file into the bin; gives its size. */
export function moveToBin(library: Library, files: ChangingFiles, hash: string): number {
  const file = storedFile(library, hash);
  if (!file) return 0;
  const { database } = library;
  const asset = 'SELECT hash, kind, ext, bytes, source, name, is_whole FROM assets WHERE hash = ?';
  const fonts = 'SELECT family, name, source, added_at, bought FROM fonts WHERE hash = ?';
  const deleted: DeletedFile = {
    asset: database.get<DeletedFile['asset']>(asset, hash)!,
    tags: assetTags(library, hash),
    fonts: database.all(fonts, hash),
    computer: os.hostname(),
    deletedAt: library.now(),
  };
  forgetFile(library, hash);
  files.write(aboutPlace(hash), JSON.stringify(deleted));
  if (fs.existsSync(library.absolute(file.path))) files.putAside(file.path, placeInBin(deleted.asset));
  else files.remove(file.path);
  library.bin.set(hash, deleted);
  return file.bytes;
}

/** Takes a file out of the index, where only the designs that show it still wait for it. */
export function forgetFile(library: Library, hash: string): void {
  waitForDeleted(library, hash);
  library.carriedFonts = null;
  for (const table of ['design_assets', 'fonts', 'assets'])
    library.database.run(`DELETE FROM ${table} WHERE hash = ?`, hash);
}

/** The content of a deleted file, which windows may still show; null when it isn't to be had any more. */
export function deletedFile(library: Library, hash: string): string | null {
  const asset = library.bin.get(hash)?.asset;
  // Another program may have kept it in its place.
  const places = asset ? [placeInBin(asset), assetPath(hash, asset.ext)] : [];
  return places.map((place) => libraryFileIfAny(library.root, place)).find(Boolean) ?? null;
}

/** Takes those files out of the bin that a design's text names, with their fonts, names and tags; gives their number. */
export function takeFromBin(library: Library, text: string): number {
  return library.bin.size > 0 ? putBack(library, namedBy([text])) : 0;
}

/** Whether one of these texts names a deleted file, or a font in it. */
function namedBy(texts: readonly string[]): (deleted: DeletedFile) => boolean {
  const names = new Set(texts.flatMap((text) => [...namesIn(text)]));
  return ({ asset, fonts }) =>
    names.has(asset.hash) || fonts.some(({ family }) => names.has(family.toLowerCase()));
}

function putBack(library: Library, isWanted: (deleted: DeletedFile) => boolean): number {
  const wanted = [...library.bin.values()].filter(
    // It may have been added again, or lost to another program.
    (deleted) =>
      isWanted(deleted) &&
      !storedFile(library, deleted.asset.hash) &&
      deletedFile(library, deleted.asset.hash),
  );
  if (wanted.length === 0) return 0;
  library.files.run((files) => wanted.forEach((deleted) => listAgain(library, files, deleted)));
  for (const { asset } of wanted) library.bin.delete(asset.hash);
  return wanted.length;
}

function listAgain(library: Library, files: ChangingFiles, { asset, tags, fonts }: DeletedFile): void {
  const { database } = library;
  const { hash, kind, ext, bytes, source, name, is_whole: isWhole } = asset;
  const place = assetPath(hash, ext);
  database.run(
    `INSERT INTO assets (hash, kind, ext, bytes, path, source, name, is_whole) VALUES (?, ?, ?, ?, ?, ?, ?, ?)`,
    ...[hash, kind, ext, bytes, place, source, name, isWhole],
  );
  for (const tag of tags) database.run('INSERT INTO asset_tags (hash, tag) VALUES (?, ?)', hash, tag);
  listFontsAgain(library, hash, fonts);
  linkToWaiting(library, [hash]);
  library.carriedFonts = null;
  if (fs.existsSync(library.absolute(placeInBin(asset)))) files.putBack(placeInBin(asset), place);
  files.remove(aboutPlace(hash));
}

/** Whether a window on another computer may still bring it back: programs keep libraries in step between several. */
const isElsewhere = ({ computer = os.hostname(), deletedAt = '' }: DeletedFile): boolean =>
  computer !== os.hostname() && Date.now() - Date.parse(deletedAt) < LONGEST_RUN;

/**
 * Takes over the bin that an earlier run has left, which was interrupted or kept unsaved changes: what these or a design name is
 * put back, and the rest goes, but for what is another computer's. While the disk refuses that, all of it stays for the next start.
 */
export function settleBin(library: Library): void {
  const folder = library.absolute(BIN);
  if (!fs.existsSync(folder)) return;
  for (const name of fs.readdirSync(folder).filter((name) => ABOUT.test(name))) {
    const deleted = readDeleted(library, name);
    if (deleted) library.bin.set(deleted.asset.hash, deleted);
  }
  const isUnsaved = namedBy(unsavedTexts(library));
  try {
    putBack(library, (deleted) => isUnsaved(deleted) || isAwaited(library, deleted.asset.hash));
    for (const deleted of library.bin.values())
      if (isElsewhere(deleted)) library.bin.delete(deleted.asset.hash);
    emptyBin(library);
  } catch (failure) {
    console.warn('Deleted files wait for the next start:', failure);
  }
  library.bin.clear();
}

/** Others may write in a folder that is shared: a note tells of the file beside it and of no other. */
function readDeleted(library: Library, name: string): DeletedFile | null {
  try {
    const file = libraryFile(library.root, `${BIN}/${name}`);
    const deleted = JSON.parse(fs.readFileSync(file, 'utf8')) as DeletedFile;
    const { hash, ext } = deleted.asset;
    return `${hash}.about` === name && EXTENSION.test(ext) ? deleted : null;
  } catch {
    return null;
  }
}

const unsavedTexts = ({ hooks }: Library): string[] => (hooks.unsaved?.() ?? []).map(({ text }) => text);

/** Deletes for good what this run has deleted, but for what unsaved changes name: the next start offers these. */
export function emptyBin(library: Library): void {
  const folder = library.absolute(BIN);
  if (!fs.existsSync(folder)) return;
  const isUnsaved = namedBy(unsavedTexts(library));
  for (const deleted of library.bin.values()) {
    if (isUnsaved(deleted)) continue;
    for (const place of [placeInBin(deleted.asset), aboutPlace(deleted.asset.hash)])
      fs.rmSync(library.absolute(place), { force: true });
  }
  if (fs.readdirSync(folder).length === 0) fs.rmdirSync(folder);
}
