import fs from 'node:fs';
import path from 'node:path';
import { DatabaseSync, type SQLInputValue, type StatementSync } from 'node:sqlite';
import {
  beginnings,
  changesIn,
  confirmWhole,
  contentMark,
  copyWhole,
  endsWith,
  hasLog,
  isDamage,
  isSameFile,
  lastChange,
  noteBeginning,
  numberChange,
  placeMark,
  putAside,
  removeLog,
  writeLog,
} from './database-file.ts';
import { libraryIsAway } from './library-folder.ts';

export type Value = SQLInputValue;

/** Ranking looks up a row for each match: larger pages make that fewer steps. Only a new library takes them. */
const PAGE_BYTES = 8192;
/** Keeps what searches read again and again; the rest of a library of any size stays on disk. */
const CACHE_KIBIBYTES = 32_000;
/** After so long a rest, all changes lie in the file itself: programs that keep folders in step know nothing of its log. */
const REST_MS = 1000;

/**
 * A database whose statements are prepared once and used again. Other programs may damage its file or put another one in
 * its place, as those do that keep folders in step: it looks for that before each change, and puts its own back.
 */
export class Database {
  readonly #file: string;
  /** Where a whole copy is made that is to take its place. */
  readonly #copy: string;
  readonly #takeFolder: () => boolean;
  #folder: string;
  /** The folders in which the file lay before this one. */
  readonly #earlier = new Set<string>();
  readonly #statements = new Map<string, StatementSync>();
  #database!: DatabaseSync;
  #prepareTables = (): void => {};
  /** The file as the last change left it; null while it is being opened. */
  #mark: string | null = null;
  /** The number of the last change, which tells a copy of the file from an older one. */
  #lastChange = 0;
  /** The change that the file ended with when it was opened; 0 once that is noted in it. */
  #began = 0;
  #resting: NodeJS.Timeout | undefined;
  /** The last file that came in the place of this one, and the last change of one that knew nothing of those here. */
  #looked = '';
  #stranger = 0;

  /** `takeFolder` is asked when another folder has come in the place of the file's: true when work goes on in that one. */
  constructor(file: string, takeFolder: () => boolean) {
    this.#file = file;
    this.#copy = `${file}.${process.pid}.tmp`;
    this.#takeFolder = takeFolder;
    this.#folder = placeMark(path.dirname(file));
  }

  /**
   * Opens the file, and makes one that is missing or damaged anew. `prepareTables` gives it what it lacks, now and
   * whenever it had to be put back in its place.
   */
  open(prepareTables: () => void): void {
    this.#prepareTables = prepareTables;
    // An earlier try may have failed halfway.
    this.close();
    try {
      this.#connect();
    } catch (error) {
      if (!isDamage(error)) throw error;
      this.#putAside('damaged');
      this.#connect();
    }
  }

  /** Runs statements that take no values and give no rows. */
  execute(sql: string): void {
    this.#database.exec(sql);
  }

  /** The first row, or undefined. */
  get<Row>(sql: string, ...values: Value[]): Row | undefined {
    return this.#read(() => this.#prepare(sql).get(...values) as Row | undefined);
  }

  all<Row>(sql: string, ...values: Value[]): Row[] {
    return this.#read(() => this.#prepare(sql).all(...values) as Row[]);
  }

  /** Runs a change; gives the number of rows changed. */
  run(sql: string, ...values: Value[]): number {
    const change = (): number => Number(this.#prepare(sql).run(...values).changes);
    return this.#database.isTransaction ? change() : this.transaction(change);
  }

  /** Runs the work with all its changes or none. */
  transaction<Result>(work: () => Result): Result {
    return this.#change(() => {
      this.#database.exec('BEGIN IMMEDIATE');
      try {
        const before = this.#changes();
        const result = work();
        const hasChanged = this.#changes() !== before;
        if (hasChanged && this.#began) noteBeginning(this.#database, this.#began);
        const last = hasChanged ? numberChange(this.#database) : this.#lastChange;
        this.#database.exec('COMMIT');
        this.#lastChange = last;
        if (hasChanged) this.#rest();
        return result;
      } catch (error) {
        // Some failures, a full disk among them, have ended the transaction already.
        if (this.#database.isTransaction) this.#database.exec('ROLLBACK');
        throw error;
      }
    });
  }

  /** Lets the next changes take the room of those in the log, as far as a full disk lets it write these into the file. */
  reuseLog(): void {
    if (!this.#database?.isOpen) return;
    try {
      this.#change(() => this.#database.exec('PRAGMA wal_checkpoint(RESTART)'));
    } catch {
      // The log goes on growing.
    }
  }

  /** Goes on with what another program has put in the place of the file; false when nothing new has come. */
  follow(): boolean {
    const found = contentMark(this.#file);
    const isKnown = [this.#mark, this.#looked, ''].includes(found);
    if (isKnown || placeMark(path.dirname(this.#file)) !== this.#folder) return false;
    this.#looked = found;
    // To put this one's back for the same again would go on between two computers without end.
    if (this.#arrived().at(-1) === this.#stranger) return false;
    this.#putBack();
    return true;
  }

  /** Whether this database has all that another one had when it was last changed. */
  includes(file: string): boolean {
    return beginnings(this.#database).includes(changesIn(file).at(-1)!);
  }

  /** All that another database tells is in this one by now: who has that may go on in this one. */
  include(file: string): void {
    const last = changesIn(file).at(-1);
    if (last) this.transaction(() => noteBeginning(this.#database, last));
  }

  close(): void {
    clearTimeout(this.#resting);
    this.#statements.clear();
    if (this.#database?.isOpen) this.#database.close();
  }

  /** Writes the changes into the file as soon as no more come. */
  #rest(): void {
    this.#began = 0;
    clearTimeout(this.#resting);
    const write = (): void => {
      try {
        this.#change(() => this.#database.exec('PRAGMA wal_checkpoint(TRUNCATE)'));
      } catch {
        // The disk is full, or away: the changes stay in the log.
      }
    };
    this.#resting = setTimeout(write, REST_MS).unref();
  }

  #connect(): void {
    const wasInterrupted = hasLog(this.#file);
    this.#mark = null;
    this.#database = new DatabaseSync(this.#file, { timeout: 5000 });
    this.#database.exec(`
      PRAGMA page_size = ${PAGE_BYTES};
      PRAGMA journal_mode = WAL;
      PRAGMA synchronous = FULL;
      PRAGMA foreign_keys = ON;
      PRAGMA cache_size = -${CACHE_KIBIBYTES};
    `);
    // The changes that were left may belong to another file than the one that lies here now.
    if (wasInterrupted) confirmWhole(this.#database);
    this.#began = lastChange(this.#database);
    this.#prepareTables();
    this.#lastChange = this.#findLastChange();
    this.#mark = contentMark(this.#file);
  }

  /** Earlier versions gave changes no number. Without one, the library wouldn't be known again when its disk is put on anew. */
  #findLastChange(): number {
    try {
      return lastChange(this.#database) || numberChange(this.#database);
    } catch {
      // On a full disk the first change that finds room gets one.
      return 0;
    }
  }

  /** How many rows this connection has changed so far. */
  #changes(): number {
    return this.#prepare('SELECT total_changes() AS count').get()!['count'] as number;
  }

  /** Work on a file that nobody else has touched; the steps of a transaction need no look of their own. */
  #change<Result>(work: () => Result): Result {
    if (this.#mark === null || this.#database.isTransaction) return work();
    if (contentMark(this.#file) !== this.#mark) this.#putBack();
    try {
      return work();
    } catch (error) {
      if (isDamage(error)) this.#putBack();
      throw error;
    } finally {
      const now = contentMark(this.#file);
      // Another file that has come meanwhile is noticed before the next change.
      if (isSameFile(now, this.#mark)) this.#mark = now;
    }
  }

  #read<Result>(work: () => Result): Result {
    try {
      return work();
    } catch (error) {
      if (this.#mark === null || this.#database.isTransaction || !isDamage(error)) throw error;
      this.#putBack();
      return work();
    }
  }

  /** The changes that the file at this one's place has gone on from. A copy is read: the log of this one lies beside it. */
  #arrived(): number[] {
    if (!fs.existsSync(this.#file)) return [];
    fs.copyFileSync(this.#file, this.#copy);
    const changes = changesIn(this.#copy);
    fs.rmSync(this.#copy);
    return changes;
  }

  /**
   * Goes on in a file that another computer has gone on with from the last change here, as after a start. Else it puts what this
   * connection still knows back in its place; where that makes no sense either, a new database.
   */
  #putBack(): void {
    const folder = placeMark(path.dirname(this.#file));
    if (folder !== this.#folder) return this.#moveTo(folder);
    const copy = this.#copy;
    const changes = this.#arrived();
    if (changes.includes(this.#lastChange)) {
      fs.copyFileSync(this.#file, copy);
      this.close();
      removeLog(this.#file);
      fs.renameSync(copy, this.#file);
      return this.open(this.#prepareTables);
    }
    this.#stranger = changes.at(-1) ?? 0;
    const isWhole = copyWhole(this.#database, copy);
    // Its changes are in the copy: beside the other file they would be taken for that one's.
    removeLog(this.#file);
    this.#putAside(isWhole ? 'replaced' : 'damaged');
    if (isWhole) fs.renameSync(copy, this.#file);
    this.#connect();
  }

  /**
   * Opens the file of another folder as a start would: this connection's may lie on a disk that is gone. It has to end with the
   * last change, or to be one of our own: an older copy lacks what has been added since.
   */
  #moveTo(folder: string): void {
    const isOurs = this.#earlier.has(folder) || endsWith(this.#file, this.#lastChange);
    if (!isOurs) throw libraryIsAway();
    // The connection may remove the log at its file's place when it is closed: that is the other one's by now. A disk that is full
    // refuses this, so it comes before the folder is taken, which can't be done twice.
    writeLog(this.#file);
    if (!this.#takeFolder()) throw libraryIsAway();
    this.close();
    this.#earlier.add(this.#folder);
    this.#folder = folder;
    this.open(this.#prepareTables);
  }

  /** Leaves the file's place free. What lay there stays beside it, since it may know what no design's folder tells. */
  #putAside(why: 'replaced' | 'damaged'): void {
    putAside(this.#file, why);
    this.close();
    fs.rmSync(this.#file, { force: true });
    removeLog(this.#file);
  }

  #prepare(sql: string): StatementSync {
    const known = this.#statements.get(sql);
    if (known) return known;
    const statement = this.#database.prepare(sql);
    this.#statements.set(sql, statement);
    return statement;
  }
}
