import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import { recordFont } from '../assets/document-fonts.ts';
import { includedFamily } from '../assets/font-ids.ts';
import { fileOf, isHeld, packageRef, storedFile } from '../assets/stored-files.ts';
import { linkToWaiting, waitForOwner } from '../assets/waiting-files.ts';
import type { Library } from '../library.ts';
import { libraryFile } from '../library-file.ts';

const STORED = /^([0-9a-f]{64})\.([a-z0-9]{1,10})$/;
const FONTS = new Set(['ttf', 'otf', 'woff', 'woff2']);

/**
 * Lists the stored files that the index doesn't know, or those of them that are wanted, in the order in which they were stored;
 * gives their hashes.
 */
export function indexFiles(library: Library, wanted?: ReadonlySet<string>): string[] {
  const { database } = library;
  const known = new Set(database.all<{ hash: string }>('SELECT hash FROM assets').map(({ hash }) => hash));
  const found = storedPlaces(library)
    .map((place) => ({ place, hash: STORED.exec(path.basename(place))?.[1] ?? '' }))
    .filter(({ hash }) => hash && !known.has(hash) && (wanted?.has(hash) ?? true))
    .flatMap((file) => {
      // Another program may have taken it away since, or made a folder or a link that leads nowhere of it.
      const stored = fs.statSync(library.absolute(file.place), { throwIfNoEntry: false });
      return stored?.isFile() ? [{ ...file, stored }] : [];
    })
    .toSorted((one, other) => one.stored.mtimeMs - other.stored.mtimeMs);
  for (const { hash, place, stored } of found) {
    const ext = path.extname(place).slice(1);
    const insert = 'INSERT OR IGNORE INTO assets (hash, kind, ext, bytes, path) VALUES (?, ?, ?, ?, ?)';
    database.run(insert, hash, FONTS.has(ext) ? 'font' : 'image', ext, stored.size, place);
  }
  const hashes = found.map(({ hash }) => hash);
  if (hashes.length > 0) library.carriedFonts = null;
  linkToWaiting(library, hashes);
  return hashes;
}

/** Everything in the folders of stored files, relative to the library's folder. */
function storedPlaces(library: Library): string[] {
  const folders = fs.readdirSync(library.absolute('assets'), { withFileTypes: true });
  return folders
    .filter((folder) => folder.isDirectory())
    .flatMap(({ name }) =>
      fs.readdirSync(library.absolute('assets', name)).map((file) => `assets/${name}/${file}`),
    );
}

export const placesByHash = (library: Library): Map<string, string> =>
  new Map(storedPlaces(library).map((place) => [STORED.exec(path.basename(place))?.[1] ?? place, place]));

/** Whether a stored file has come to its end, which its name tells. */
export async function isWhole(library: Library, hash: string, place: string | undefined): Promise<boolean> {
  if (isHeld(library, hash)) return true;
  if (!place) return false;
  const digest = createHash('sha256');
  try {
    const file = libraryFile(library.root, place);
    for await (const piece of fs.createReadStream(file)) digest.update(piece as Buffer);
  } catch {
    return false;
  }
  return digest.digest('hex') === hash;
}

/**
 * Files that no design uses can only be the person's own: they stay in the lists, fonts too. The designs that they are for may
 * still be on their way, or away when the index was lost. Those that are `labelled` have their source.
 */
export function claimUnused(
  library: Library,
  hashes: readonly string[],
  labelled: ReadonlySet<string>,
): void {
  const { database } = library;
  const isUsed = 'SELECT 1 FROM design_assets WHERE hash = ?';
  const unused = hashes.filter((hash) => !database.get(isUsed, hash));
  waitForOwner(library, unused);
  for (const hash of unused) {
    if (labelled.has(hash)) continue;
    database.run(`UPDATE assets SET source = 'upload' WHERE hash = ?`, hash);
    const file = storedFile(library, hash)!;
    if (file.kind !== 'font') continue;
    const place = fileOf(library, hash);
    if (place) recordFont(library, includedFamily(hash), packageRef(file), fs.readFileSync(place), 'upload');
  }
}
