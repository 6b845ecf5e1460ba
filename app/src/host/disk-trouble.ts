import path from 'node:path';

const FULL = 'The disk is full. Make some room on it, then try again.';
const READ_ONLY = 'Your library can’t be written. Make its folder writable, then try again.';
const DAMAGED =
  'Your library’s database is damaged. Put a copy of your library’s folder in its place, then try again.';

/** By the database's own numbers: a file that it may not write or open, a full disk, and a file that makes no sense. */
const DATABASE: Readonly<Record<number, string>> = {
  8: READ_ONLY,
  14: READ_ONLY,
  13: FULL,
  11: DAMAGED,
  26: DAMAGED,
};

/** The failure as a sentence for the person where the disk refused a change of the library; any other as it is. */
export function tellDiskTrouble(failure: unknown, library: string): unknown {
  const {
    code = '',
    errcode = 0,
    path: place = '',
  } = failure as NodeJS.ErrnoException & { errcode?: number };
  const isInLibrary = place.startsWith(library + path.sep);
  const isFull = code === 'ENOSPC' || code === 'EDQUOT';
  const isRefused = isInLibrary && ['EACCES', 'EPERM', 'EROFS'].includes(code);
  // The low byte is the kind of failure, the others say where it happened.
  const sentence = isFull ? FULL : isRefused ? READ_ONLY : DATABASE[errcode & 0xff];
  return sentence ? new Error(sentence, { cause: failure }) : failure;
}
