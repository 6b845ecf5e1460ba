import fs from 'node:fs';
import path from 'node:path';
import { placeMark } from './database-file.ts';

/** Which folder lay at each place when a library was opened there. */
const opened = new Map<string, string>();

/** Whether a library's folder has left its place. A disk that is taken off leaves another one there, without designs. */
export function isAway(root: string): boolean {
  const [now, before] = [placeMark(root), opened.get(path.resolve(root))];
  return !now || (before !== undefined && now !== before && !fs.existsSync(path.join(root, 'designs')));
}

/** Refuses a change of a library whose folder is no longer at its place. */
export const libraryIsAway = (): Error =>
  new Error(
    'Your library’s folder is no longer at its place, or an older copy of it is there. Put it back, then try again. If you can’t, start Vantelle again: it keeps your changes and offers them when you open their designs.',
  );

/** Makes a folder inside the library's, which must be there: one that was moved away would come to be anew at its old place. */
export function makeFolderIn(root: string, ...place: string[]): string {
  if (isAway(root)) throw libraryIsAway();
  const folder = path.join(root, ...place);
  fs.mkdirSync(folder, { recursive: true });
  return folder;
}

/** Makes the library's folder, or keeps it to its owner when it is there: designs are nobody else's. */
export function makeLibraryFolder(root: string): void {
  fs.mkdirSync(root, { recursive: true, mode: 0o700 });
  opened.set(path.resolve(root), placeMark(root));
  const { uid, mode } = fs.statSync(root);
  if (uid === process.getuid?.() && (mode & 0o077) !== 0) {
    try {
      fs.chmodSync(root, mode & 0o700);
    } catch {
      // Some disks know no rights.
    }
  }
}
