import fs from 'node:fs';
import path from 'node:path';
import type { ChangingFiles } from '../database/file-changes.ts';
import type { Library } from '../library.ts';
import { hasContent, libraryFileIfAny } from '../library-file.ts';
import type { AssetRow, AssetSource } from '../records.ts';
import { linkToWaiting } from './waiting-files.ts';

const CONTENT_HASH = /^[0-9a-f]{64}$/;
const NAMED_FILE = /([0-9a-f]{64})\.(\w*)/g;
const PACKAGE_PATH = /^assets\/(?:.*\/)?([0-9a-f]{64})\.[A-Za-z0-9]{1,10}$/;

type StoredFile = Pick<AssetRow, 'hash' | 'kind' | 'ext' | 'bytes' | 'path'>;

/** An extension as the library stores it: lower case, no dot, letters and digits only. */
export function cleanExtension(ext: string, fallback = 'bin'): string {
  const cleaned = ext.toLowerCase().replace(/^\./, '');
  return /^[a-z0-9]{1,10}$/.test(cleaned) ? cleaned : fallback;
}

/** Where a file of this content is stored, relative to the library folder. */
export function assetPath(hash: string, ext: string): string {
  if (!CONTENT_HASH.test(hash)) throw new Error('That is not the content hash of a file.');
  return `assets/${hash.slice(0, 2)}/${hash}.${cleanExtension(ext)}`;
}

export function storedFile({ database }: Library, hash: string): StoredFile | undefined {
  return database.get('SELECT hash, kind, ext, bytes, path FROM assets WHERE hash = ?', hash);
}

/** How a stored file came into the library; undefined for one that it doesn't hold. */
export const sourceOf = ({ database }: Library, hash: string): AssetSource | undefined =>
  database.get<{ source: AssetSource }>('SELECT source FROM assets WHERE hash = ?', hash)?.source;

/** The hash at the end of a package path, or null for any other text. */
export function hashOfRef(ref: unknown): string | null {
  return PACKAGE_PATH.exec(String(ref))?.[1] ?? null;
}

/** Whether a place in the library's folder is that of a stored file, and not of the library's own records. */
export const isStoredFile = (place: string): boolean => hashOfRef(place) !== null;

/** Whether pages may load what lies at a place in a library's folder: by themselves they get stored files only. */
export const mayShow = (root: string, place: string): boolean =>
  isStoredFile(place) && libraryFileIfAny(root, place) !== null;

export function packageRef({ kind, hash, ext }: Pick<StoredFile, 'kind' | 'hash' | 'ext'>): string {
  return `assets/${kind === 'font' ? 'fonts' : 'images'}/${hash}.${ext}`;
}

/** The package path of a stored file, or null when the library doesn't hold it. */
export function packageRefFor(library: Library, hash: string): string | null {
  const file = storedFile(library, hash);
  return file ? packageRef(file) : null;
}

/** The absolute path of a stored file, or null when the library doesn't know it or its file is gone. */
export function fileOf(library: Library, hash: string): string | null {
  const known = storedFile(library, hash);
  return known ? libraryFileIfAny(library.root, known.path) : null;
}

/** Whether a file is there, and as long as it was stored; one that had been found half copied may have come to its end. */
function hasLength(library: Library, hash: string): boolean {
  const file = fileOf(library, hash);
  if (file === null) return false;
  return fs.statSync(file).size === storedFile(library, hash)!.bytes || isHeld(library, hash);
}

/** Where those of the files would lie, by hash, that a document's text names and the library doesn't have in full. */
export function lostFiles(library: Library, named: Iterable<string>, text: string): string[] {
  const lost = new Set([...named].filter((hash) => !hasLength(library, hash)));
  if (lost.size === 0) return [];
  // One look through the text for all: a stranger's design may lack a hundred thousand.
  const endings = new Map(Array.from(text.matchAll(NAMED_FILE), ([, hash, ext]) => [hash!, ext!]));
  return [...lost].map((hash) => assetPath(hash, endings.get(hash) ?? ''));
}

/** The stored file that a package path names, or null. */
export function resolveRef(library: Library, ref: string): string | null {
  const hash = hashOfRef(ref);
  return hash === null ? null : fileOf(library, hash);
}

/**
 * Whether a file's content is there in full: its row alone doesn't tell. One that was only found under its name, half copied
 * perhaps, is compared with it once.
 */
export function isHeld(library: Library, hash: string): boolean {
  const known = library.database.get<{ path: string; bytes: number; is_whole: number }>(
    'SELECT path, bytes, is_whole FROM assets WHERE hash = ?',
    hash,
  );
  const file = known && libraryFileIfAny(library.root, known.path);
  if (!file) return false;
  const { size } = fs.statSync(file);
  if (known.is_whole && size === known.bytes) return true;
  if (!hasContent(file, hash)) return false;
  library.database.run('UPDATE assets SET bytes = ?, is_whole = 1 WHERE hash = ?', size, hash);
  return true;
}

/** Whether the bytes stored under a hash really have it. */
export function storedHashIs(library: Library, hash: string): boolean {
  const file = fileOf(library, hash);
  return file !== null && hasContent(file, hash);
}

/** What is to be stored under a hash. */
export interface NewFile extends Pick<AssetRow, 'hash' | 'kind' | 'ext' | 'bytes' | 'source' | 'name'> {
  /** The bytes, or the path of a staged file that holds them. */
  content: Uint8Array | string;
}

/** Stores a file that the library doesn't hold; one whose row has lost its content gets it back and keeps its row. */
export function storeFile(library: Library, files: ChangingFiles, file: NewFile): void {
  const known = storedFile(library, file.hash);
  const place = known?.path ?? assetPath(file.hash, file.ext);
  if (typeof file.content === 'string') files.move(file.content, place);
  else files.write(place, file.content);
  if (known)
    library.database.run('UPDATE assets SET bytes = ?, is_whole = 1 WHERE hash = ?', file.bytes, file.hash);
  else
    library.database.run(
      'INSERT INTO assets (hash, kind, ext, bytes, path, source, name, is_whole) VALUES (?, ?, ?, ?, ?, ?, ?, 1)',
      file.hash,
      file.kind,
      path.extname(place).slice(1),
      file.bytes,
      place,
      file.source,
      file.name,
    );
  listFontsAgain(library, file.hash, library.bin.get(file.hash)?.fonts ?? []);
  linkToWaiting(library, [file.hash]);
}

/** What the library knew of a font whose file was deleted. */
export type DeletedFont = Record<'family' | 'name' | 'source' | 'added_at', string> & { bought: number };

/** Lists the fonts of a file that is back, by the ids by which texts that undo brings back name them. */
export function listFontsAgain({ database }: Library, hash: string, fonts: readonly DeletedFont[]): void {
  for (const { family, name, source, added_at: addedAt, bought } of fonts)
    database.run(
      'INSERT OR IGNORE INTO fonts (family, hash, name, source, added_at, bought) VALUES (?, ?, ?, ?, ?, ?)',
      ...[family, hash, name, source, addedAt, bought],
    );
}
