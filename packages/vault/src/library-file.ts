import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';

const NAMED_BY_CONTENT = /^([0-9a-f]{64})\.\w+$/;
const PIECE_BYTES = 1024 * 1024;

/** Links in the places of files that are named after their content, as they were last, with whether they lead to it. */
const followedLinks = new Map<string, boolean>();

/**
 * The path of a file in a library's folder, for whoever is about to read it. Others may write in a folder that is shared: a link
 * could bring any file of this computer into what people pass on, and a pipe would be waited for without end. So only plain
 * files inside count, and copies of stored files, in whose places programs that save space put links. Fails for all others,
 * and as reading does where there is none.
 */
export function libraryFile(root: string, place: string): string {
  const file = path.resolve(root, place);
  const found = fs.statSync(file);
  if (found.isFile() && isOwn(path.resolve(root), file, found)) return file;
  throw new Error(
    `“${path.relative(root, file)}” in your library’s folder is a link that leads elsewhere, or no file at all. Put the file itself there, then try again.`,
  );
}

/** The same, or null where there is no such file. */
export function libraryFileIfAny(root: string, place: string): string | null {
  try {
    return libraryFile(root, place);
  } catch {
    return null;
  }
}

function isOwn(root: string, file: string, found: fs.Stats): boolean {
  const parts = path.relative(root, file).split(path.sep);
  if (!isWithin(root, file)) return false;
  // People keep whole folders of a library on other disks.
  const folder = parts.length > 1 ? path.join(root, parts.shift()!) : root;
  const isLink = (_part: string, at: number): boolean =>
    fs.lstatSync(path.join(folder, ...parts.slice(0, at + 1))).isSymbolicLink();
  if (!parts.some(isLink)) return true;
  const [, hash] = NAMED_BY_CONTENT.exec(path.basename(file)) ?? [];
  if (hash) return leadsTo(hash, file, found);
  const real = fs.realpathSync(file);
  return [root, folder].some((own) => isWithin(fs.realpathSync(own), real));
}

function isWithin(folder: string, file: string): boolean {
  const way = path.relative(folder, file);
  return way.split(path.sep)[0] !== '..' && !path.isAbsolute(way);
}

function leadsTo(hash: string, file: string, { ino, size, mtimeMs }: fs.Stats): boolean {
  const state = `${ino}:${size}:${mtimeMs}:${file}`;
  const known = followedLinks.get(state) ?? hasContent(file, hash);
  followedLinks.set(state, known);
  return known;
}

/** Whether a file's bytes have this hash. */
export function hasContent(file: string, hash: string): boolean {
  const digest = createHash('sha256');
  const piece = Buffer.allocUnsafe(PIECE_BYTES);
  const handle = fs.openSync(file, 'r');
  try {
    for (let read = fs.readSync(handle, piece); read > 0; read = fs.readSync(handle, piece))
      digest.update(piece.subarray(0, read));
  } finally {
    fs.closeSync(handle);
  }
  return digest.digest('hex') === hash;
}
