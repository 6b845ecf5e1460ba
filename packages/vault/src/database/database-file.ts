import { randomInt } from 'node:crypto';
import fs from 'node:fs';
import { DatabaseSync } from 'node:sqlite';

/** Numbers of the database engine for files that make no sense: damaged, no database at all, shorter than it says. */
const DAMAGE = new Set([11, 26, 522]);
const DAMAGED = 11;

const codeOf = (error: unknown): number => (error as { errcode?: number }).errcode ?? 0;

/** Whether a database failed because its file makes no sense. */
export const isDamage = (error: unknown): boolean =>
  DAMAGE.has(codeOf(error)) || DAMAGE.has(codeOf(error) & 0xff);

/** Which file or folder lies at a place; empty when there is none. */
export function placeMark(place: string): string {
  const found = fs.statSync(place, { bigint: true, throwIfNoEntry: false });
  return found ? `${found.dev}:${found.ino}` : '';
}

/** As `placeMark`; it changes with the file's content, too. */
export function contentMark(file: string): string {
  const found = fs.statSync(file, { bigint: true, throwIfNoEntry: false });
  return found ? `${found.dev}:${found.ino} ${found.size}:${found.mtimeNs}` : '';
}

/** Whether two marks of content tell of one file, whatever it holds. */
export const isSameFile = (one: string, other: string): boolean => one.split(' ')[0] === other.split(' ')[0];

/** Whether a database is there in full, with the change of this number as its last; nobody can tell where that has none. */
export function endsWith(file: string, change: number): boolean {
  if (change === 0) return false;
  try {
    const database = new DatabaseSync(file, { readOnly: true });
    try {
      if (lastChange(database) !== change) return false;
      confirmWhole(database);
      return true;
    } finally {
      database.close();
    }
  } catch {
    return false;
  }
}

/** The number of the last change; 0 while none has one. */
export const lastChange = (database: DatabaseSync): number =>
  Number(database.prepare('PRAGMA application_id').get()!['application_id']);

/** Gives a change a number that no other has. It stands in the head of the file, so that it goes wherever that is copied. */
export function numberChange(database: DatabaseSync): number {
  const number = randomInt(1, 2 ** 31);
  database.exec(`PRAGMA application_id = ${number}`);
  return number;
}

const BEGAN = 'runs began from';
const MOST_BEGINNINGS = 1000;

/** The numbers of the changes from which a database has gone on, on all computers, the oldest first. */
export function beginnings(database: DatabaseSync): number[] {
  const found = database.prepare('SELECT value FROM meta WHERE key = ?').get(BEGAN);
  return found ? (JSON.parse(String(found['value'])) as number[]) : [];
}

/** Notes in a database that it has all that there was after a change. */
export function noteBeginning(database: DatabaseSync, change: number): void {
  const all = JSON.stringify([...beginnings(database), change].slice(-MOST_BEGINNINGS));
  database.prepare('INSERT OR REPLACE INTO meta VALUES (?, ?)').run(BEGAN, all);
}

/** The changes that a database has gone on from, and its last one; none where it isn't there in full. */
export function changesIn(file: string): number[] {
  try {
    const database = new DatabaseSync(file);
    try {
      confirmWhole(database);
      return [...beginnings(database), lastChange(database)];
    } finally {
      database.close();
    }
  } catch {
    return [];
  }
}

/** Writes the changes that lie in its log into a database. */
export function writeLog(file: string): void {
  const database = new DatabaseSync(file);
  try {
    database.exec('PRAGMA wal_checkpoint(TRUNCATE)');
  } finally {
    database.close();
  }
}

/** Whether a run that didn't end well has left changes that are yet to be written into the database. */
export const hasLog = (file: string): boolean =>
  (fs.statSync(`${file}-wal`, { throwIfNoEntry: false })?.size ?? 0) > 0;

/** Fails as a damaged database does, also where only a part that nobody has read yet makes no sense. */
export function confirmWhole(database: DatabaseSync): void {
  const [first] = Object.values(database.prepare('PRAGMA integrity_check(1)').get() ?? {});
  if (first !== 'ok')
    throw Object.assign(new Error(`The database is damaged: ${first}`), { errcode: DAMAGED });
}

/** Writes all that a connection knows into a new file; false when that makes no sense. */
export function copyWhole(database: DatabaseSync, file: string): boolean {
  fs.rmSync(file, { force: true });
  try {
    database.prepare('VACUUM INTO ?').run(file);
    const copy = new DatabaseSync(file);
    try {
      confirmWhole(copy);
    } finally {
      copy.close();
    }
    return true;
  } catch (error) {
    fs.rmSync(file, { force: true });
    if (isDamage(error)) return false;
    throw error;
  }
}

/**
 * Moves a database out of the way, with the changes that are yet to be written into it. Every damaged one is kept, and
 * the last of those that another program has put here: that may happen many times a day.
 */
export function putAside(file: string, why: 'replaced' | 'damaged'): void {
  const time =
    why === 'damaged' ? `-${new Date().toISOString().replace(/\..*/, '').replaceAll(':', '-')}` : '';
  const aside = file.replace(/\.db$/, `-${why}${time}.db`);
  for (const ending of ['', '-wal']) {
    fs.rmSync(aside + ending, { force: true });
    if (fs.existsSync(file + ending)) move(file + ending, aside + ending);
  }
}

function move(from: string, to: string): void {
  try {
    fs.renameSync(from, to);
  } catch {
    // Some systems move no open file.
    fs.copyFileSync(from, to);
  }
}

/** Removes what a database that is no longer at its place has left there: it would be taken for the next one's. */
export function removeLog(file: string): void {
  for (const ending of ['-wal', '-shm']) fs.rmSync(file + ending, { force: true });
}
