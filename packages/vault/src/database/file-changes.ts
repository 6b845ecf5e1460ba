import fs from 'node:fs';
import path from 'node:path';
import type { Database } from './database.ts';
import { isRunning } from './is-running.ts';
import { makeFolderIn } from './library-folder.ts';

const STAGING = '.staged';
/** Tells this process's files from those that an earlier one of the same id left behind. */
const PROCESS = `${process.pid}-${Date.now().toString(36)}`;

/** A file or folder that a committed change moves into its place, or deletes when nothing is to come there. */
interface FileChange {
  path: string;
  /** Where lies what is to come; relative to the library's folder, too. */
  staged: string | null;
  /** Tells what goes from its place there from whatever comes to lie in it. */
  mark: string | null;
  /** Whether the change is done without it, while another program holds what lies in its place. */
  mayFollow?: boolean;
}

/** What a change may do to the library's files; paths are relative to the library folder. */
export interface ChangingFiles {
  /**
   * Gives what tells this version of the file from any other, as `versionOf` does once it lies there. One that `mayFollow` comes
   * into its place later while another program holds that, and the change is done all the same.
   */
  write(place: string, content: string | Uint8Array, mayFollow?: boolean): string;
  /** Moves a file that `newStagedFile` gave into place. */
  move(staged: string, place: string): void;
  /** Moves a file of the library out of its place; one that another program holds on to stays. */
  putAside(place: string, aside: string): void;
  /** Moves a file that was put aside into place. */
  putBack(aside: string, place: string): void;
  /** Deletes a file, or a folder with everything in it. */
  remove(place: string): void;
}

/** What tells one version of a file from another; empty when there is none. */
export function versionOf(file: string): string {
  const found = fs.statSync(file, { bigint: true, throwIfNoEntry: false });
  return found ? `${found.size}:${found.mtimeNs}` : '';
}

/**
 * What tells a file or folder from whatever comes to lie in its place, be it a copy with the same dates or the same one, moved
 * away and back: that changes a time which no program can set.
 */
function markOf(place: string): string | null {
  const found = fs.lstatSync(place, { bigint: true, throwIfNoEntry: false });
  return found ? `${found.ino}:${found.ctimeNs}` : null;
}

/**
 * Changes files together with the rows of the database, whatever interrupts it. New content is written to a folder of
 * its own first. The transaction that changes the rows also notes which file takes which place and which one goes; only
 * after the commit do they move, and what a crash leaves undone is done when the library opens again.
 */
export class FileChanges {
  readonly #root: string;
  readonly #database: Database;
  /** Committed moves that the disk has refused so far, by place; each change tries them again. */
  readonly #refused = new Map<string, FileChange>();
  /** Folders whose entries changed since the notes were last cleared. */
  readonly #changedFolders = new Set<string>();
  #count = 0;

  constructor(root: string, database: Database) {
    this.#root = root;
    this.#database = database;
  }

  /** Does what a crash left undone and clears away what it left behind. */
  recover(): void {
    const undone = this.#database.all<FileChange>(
      'SELECT path, staged, mark FROM file_changes ORDER BY rowid',
    );
    // Whatever isn't the very thing that was to go has been put there since, and somebody wants it.
    const isLeft = ({ path: place, staged, mark }: FileChange): boolean =>
      mark === null ? staged !== null : mark === markOf(this.#absolute(staged ?? place));
    this.#carryOut(undone.filter(isLeft));
    if (undone.length > 0) this.#settleIfPossible();
    const staging = path.join(this.#root, STAGING);
    // What the disk still refuses to move has to wait where it is.
    if (this.#refused.size > 0 || !fs.existsSync(staging)) return;
    for (const owner of fs.readdirSync(staging)) {
      if (owner !== PROCESS && !isRunning(Number.parseInt(owner, 10)))
        fs.rmSync(path.join(staging, owner), { recursive: true, force: true });
    }
  }

  /** Leaves no notes and no empty folders behind. */
  close(): void {
    this.#settleIfPossible();
    for (const folder of [path.join(STAGING, PROCESS), STAGING]) {
      try {
        fs.rmdirSync(path.join(this.#root, folder));
      } catch {
        // Never made, or in use by another process.
      }
    }
  }

  /** A path for content that is to move into the library. */
  newStagedFile(): string {
    const folder = makeFolderIn(this.#root, STAGING, PROCESS);
    return path.join(folder, `${this.#count++}-${Math.random().toString(36).slice(2)}`);
  }

  /** Gives up new content that the disk has kept from its place so far; false when none waits. */
  giveUp(place: string): boolean {
    const staged = this.#refused.get(place)?.staged;
    if (!staged) return false;
    this.#refused.delete(place);
    fs.rmSync(this.#absolute(staged), { force: true });
    return true;
  }

  /** Runs a change of rows and files: all of it becomes true, or none. `staged` are files that it may move, or not. */
  run<Result>(work: (files: ChangingFiles) => Result, staged: string[] = []): Result {
    const changes: FileChange[] = [];
    const made: string[] = [];
    const giveUp = (files: string[]): void => {
      for (const file of files) fs.rmSync(file, { force: true });
    };
    let result: Result;
    try {
      result = this.#database.transaction(() => {
        this.#settle();
        return work(this.#collecting(changes, made));
      });
    } catch (error) {
      giveUp(made);
      giveUp(staged);
      throw error;
    }
    const refusals = this.#carryOut(changes, true);
    const moved = new Set(changes.map((change) => change.staged && this.#absolute(change.staged)));
    giveUp(staged.filter((file) => !moved.has(file)));
    // The change will still come true; until then, whoever asked for it must not take it for done.
    if (refusals.length > 0) throw refusals[0];
    return result;
  }

  /** `made` gets the files that were only made for these changes. */
  #collecting(changes: FileChange[], made: string[]): ChangingFiles {
    const note = (place: string, staged: string | null, goes?: string, mayFollow = false): void => {
      const mark = goes === undefined ? null : markOf(this.#absolute(goes));
      changes.push({ path: place, staged, mark, mayFollow });
      const insert = 'INSERT OR REPLACE INTO file_changes (path, staged, mark) VALUES (?, ?, ?)';
      this.#database.run(insert, place, staged, mark);
    };
    const move = (staged: string, place: string, mayFollow?: boolean): void => {
      made.push(staged);
      note(place, path.relative(this.#root, staged), undefined, mayFollow);
    };
    return {
      write: (place, content, mayFollow) => {
        const staged = this.newStagedFile();
        move(staged, place, mayFollow);
        fs.writeFileSync(staged, content, { flush: true });
        return versionOf(staged);
      },
      move: (staged, place) => move(staged, place),
      putAside: (place, aside) => note(aside, place, place),
      putBack: (aside, place) => note(place, aside),
      remove: (place) => note(place, null, place),
    };
  }

  /** Clears the notes of earlier changes, once the disk holds these for good. */
  #settle(): void {
    this.#carryOut([...this.#refused.values()]);
    for (const folder of this.#changedFolders) flushFolder(folder);
    this.#changedFolders.clear();
    this.#database.run(
      'DELETE FROM file_changes WHERE path NOT IN (SELECT value FROM json_each(?))',
      JSON.stringify([...this.#refused.keys()]),
    );
  }

  /** As `#settle`, unless the disk is full, say: then the notes wait for the next change, and no harm is done. */
  #settleIfPossible(): void {
    try {
      this.#database.transaction(() => this.#settle());
    } catch {
      // Looking at the library and leaving it must work all the same.
    }
  }

  /**
   * Does committed changes, which does no harm when done twice; gives the errors of moves that the disk refuses. Only
   * what is new has to be there still: another program may have cleared it away.
   */
  #carryOut(changes: FileChange[], isNew = false): unknown[] {
    return changes.flatMap((change) => {
      this.#refused.delete(change.path);
      try {
        this.#carryOutOne(change, isNew);
        return [];
      } catch (error) {
        // What another program keeps in its place is no part of the library any more: it may stay.
        if (change.staged === null || change.mark !== null) return [];
        this.#refused.set(change.path, change);
        return change.mayFollow ? [] : [error];
      }
    });
  }

  #carryOutOne({ path: place, staged, mark }: FileChange, isNew: boolean): void {
    const target = this.#absolute(place);
    const folder = path.dirname(target);
    if (staged === null) this.#delete(target);
    else if (isNew || fs.existsSync(this.#absolute(staged))) {
      makeFolderIn(this.#root, path.dirname(place));
      fs.renameSync(this.#absolute(staged), target);
      if (mark !== null) this.#changedFolders.add(path.dirname(this.#absolute(staged)));
    }
    this.#changedFolders.add(folder);
  }

  /** It goes as a whole: a folder that is half deleted when the process ends would look like one that is still arriving. */
  #delete(target: string): void {
    try {
      const aside = this.newStagedFile();
      fs.renameSync(target, aside);
      fs.rmSync(aside, { recursive: true, force: true });
    } catch {
      // Not there, on a full disk, or in use by another program, which may let go of parts of it.
      fs.rmSync(target, { recursive: true, force: true });
    }
  }

  #absolute(place: string): string {
    return path.join(this.#root, place);
  }
}

/** Waits until the disk holds a folder's entries; not every system can do that. */
function flushFolder(folder: string): void {
  try {
    const handle = fs.openSync(folder, 'r');
    try {
      fs.fsyncSync(handle);
    } finally {
      fs.closeSync(handle);
    }
  } catch {
    // Windows keeps a journal of its own; a folder that is gone needs nothing.
  }
}
