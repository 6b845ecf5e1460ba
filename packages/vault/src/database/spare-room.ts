import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import type { Library } from '../library.ts';
import { isAway } from './library-folder.ts';

/** Some times what the database writes beside itself when it is opened and a design is deleted. */
const BYTES = 512 * 1024;

/** The database's numbers for a full disk, also where there is no room for the file that it makes beside itself. */
const FULL: readonly unknown[] = [13, 4874, 'ENOSPC', 'EDQUOT'];

const spareFile = ({ root }: Library): string => path.join(root, '.spare');

/** Zeros would take no room on some disks. It is the same on every computer whose copy of the folder is kept in step. */
const makeNoise = (): Buffer => createHash('shake256', { outputLength: BYTES }).update('spare room').digest();

/** Keeps some of the disk for the time when it is full; what is left of it where it is so already. */
export function keepSpareRoom(library: Library): void {
  if (isAway(library.root)) return;
  try {
    // A link would lead into a file of the person's, and a pipe be waited for.
    if (fs.lstatSync(spareFile(library), { throwIfNoEntry: false })?.isFile() === false) return;
    const file = fs.openSync(spareFile(library), 'a');
    try {
      // The disk may take a part.
      for (let { size } = fs.fstatSync(file); size < BYTES;) size += fs.writeSync(file, makeNoise(), size);
    } finally {
      fs.closeSync(file);
    }
  } catch {
    // The disk has no more.
  }
}

/** Runs work that frees room, or lets the person do so: a full disk has some left for that. */
export function withSpareRoom<Result>(library: Library, work: () => Result): Result {
  try {
    return work();
  } catch (failure) {
    const { code, errcode } = failure as NodeJS.ErrnoException & { errcode?: number };
    if (!FULL.includes(code) && !FULL.includes(errcode)) throw failure;
    fs.rmSync(spareFile(library), { force: true });
    library.database.reuseLog();
    return work();
  }
}
