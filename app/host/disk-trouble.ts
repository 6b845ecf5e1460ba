import path from 'node:path';

const FULL = 'The disk is full. Free some space, then try again.';
const READ_ONLY = 'Your library can’t be written. Make its folder writable, then try again.';
const IN_THE_WAY =
  'A file has the name of your library’s folder, or of one that it lies in. Rename that file, then try again.';
const TOO_MANY = 'Too many files are open on this computer. Close some programs, then try again.';
const REPLACED =
  'Vantelle was updated while it was open. Save your work, then close Vantelle and start it again.';
const BUSY =
  'Another program is using your library, such as one that makes backups. Try again once that is done.';
const DAMAGED =
  'Your library’s database was damaged. Vantelle has made it anew from your designs: please try again.';

const ANYWHERE: Readonly<Record<string, string>> = {
  ENOSPC: FULL,
  EDQUOT: FULL,
  EMFILE: TOO_MANY,
  ENFILE: TOO_MANY,
  // A part that is loaded when it is first needed, and that the new version has under another name.
  ERR_MODULE_NOT_FOUND: REPLACED,
};
const IN_LIBRARY: Readonly<Record<string, string>> = {
  EACCES: READ_ONLY,
  EPERM: READ_ONLY,
  EROFS: READ_ONLY,
  ENOTDIR: IN_THE_WAY,
  EEXIST: IN_THE_WAY,
};

/** By the database's own numbers: a file that others hold, or that it may not write or open, a full disk, and one that makes no sense. */
const DATABASE: Readonly<Record<number, string>> = {
  5: BUSY,
  8: READ_ONLY,
  14: READ_ONLY,
  13: FULL,
  // No room for the file that it makes beside itself when it opens.
  4874: FULL,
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
  // The low byte is the kind of failure, the others say where it happened.
  const ofDatabase = DATABASE[errcode] ?? DATABASE[errcode & 0xff];
  const sentence = ANYWHERE[code] ?? (isInLibrary ? IN_LIBRARY[code] : undefined) ?? ofDatabase;
  return sentence ? new Error(sentence, { cause: failure }) : failure;
}
