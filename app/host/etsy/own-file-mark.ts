import { createHash } from 'node:crypto';
import fs from 'node:fs';

/** So much of a file's beginning and of its end is read, in bytes. */
const PART = 1024 * 1024;

/**
 * Tells one's own photos and films apart, which may be large and keep their names when they are made anew. Whatever changes
 * inside one changes its end or its beginning, too: checksums, and the table of a film's frames.
 */
export function ownFileMark(file: string): string {
  const opened = fs.openSync(file, 'r');
  try {
    const { size } = fs.fstatSync(opened);
    const hash = createHash('sha256');
    for (const from of size > PART ? [0, Math.max(PART, size - PART)] : [0]) {
      const part = Buffer.alloc(Math.min(PART, size - from));
      hash.update(part.subarray(0, fs.readSync(opened, part, 0, part.length, from)));
    }
    return `${size} ${hash.digest('hex')}`;
  } finally {
    fs.closeSync(opened);
  }
}

/**
 * Whether two marks stand for the same. Of two halves the second decides; earlier versions have noted only the first: the
 * size of one's own files, or the mark of the whole design.
 */
export function isSameMark(one: string, other: string): boolean {
  const [[size, content], [otherSize, otherContent]] = [one.split(' '), other.split(' ')];
  return content && otherContent ? content === otherContent : size === otherSize;
}
