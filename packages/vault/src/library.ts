import fs from 'node:fs';
import path from 'node:path';
import { takeInArrivals } from './arrivals/arrivals.ts';
import { takeInTags } from './arrivals/earlier-databases.ts';
import { emptyBin, settleBin, type DeletedFile } from './assets/bin.ts';
import { forgetUndo } from './assets/waiting-files.ts';
import { Database } from './database/database.ts';
import { FileChanges } from './database/file-changes.ts';
import { makeLibraryFolder } from './database/library-folder.ts';
import { lockLibrary } from './database/library-lock.ts';
import { migrate } from './database/schema.ts';
import { keepSpareRoom, withSpareRoom } from './database/spare-room.ts';
import { storedVersion } from './designs/design-files.ts';
import type { IncludedFont, VaultHooks } from './records.ts';
import { removeParts } from './stores/json-files.ts';

/** What designs are made of; their files have ways of their own to stay whole. */
const FOLDERS = ['designs', 'assets', 'thumbnails'];

/** The version of a document that its editor began from, and the hash of what that says; null where nobody has read it. */
interface EditedVersion {
  version: string;
  content: string | null;
}

/** What every topic of the library works on: its folder, its database and its changing files. */
export class Library {
  readonly root: string;
  readonly hooks: VaultHooks;
  readonly database: Database;
  readonly files: FileChanges;
  /** The package paths of all fonts that designs carry, by their ids; null until one is searched for, and after any change. */
  carriedFonts: ReadonlyMap<string, string> | null = null;
  /** The fonts that come with the application, by their ids in lower case. */
  readonly includedFonts = new Map<string, IncludedFont>();
  /** What each editor began from, by the design's id. */
  readonly editedVersions = new Map<string, EditedVersion>();
  /** The files that have been deleted since the library was opened, by their hashes. */
  readonly bin = new Map<string, DeletedFile>();
  #unlock: () => void;
  #latest = 0;

  constructor(root: string, hooks: VaultHooks) {
    makeLibraryFolder(root);
    this.#unlock = lockLibrary(root);
    for (const folder of FOLDERS) fs.mkdirSync(path.join(root, folder), { recursive: true });
    for (const folder of recordFolders(root)) removeParts(folder);
    this.root = root;
    this.hooks = hooks;
    this.database = new Database(path.join(root, 'vault.db'), () => this.#takeFolder());
    this.files = new FileChanges(root, this.database);
    try {
      withSpareRoom(this, () =>
        this.database.open(() => {
          migrate(this.database);
          this.files.recover();
          takeInArrivals(this);
          ifPossible(() => takeInTags(this));
        }),
      );
      keepSpareRoom(this);
      ifPossible(() => forgetUndo(this));
      settleBin(this);
    } catch (error) {
      this.database.close();
      this.#unlock();
      throw error;
    }
  }

  close(): void {
    try {
      emptyBin(this);
    } catch {
      // The next start does.
    }
    this.files.close();
    this.database.close();
    keepSpareRoom(this);
    this.#unlock();
  }

  /** The time now in ISO 8601, later each time, so that lists by time never leave an order open. */
  now(): string {
    this.#latest = Math.max(Date.now(), this.#latest + 1);
    return new Date(this.#latest).toISOString();
  }

  /** The absolute path of something in the library folder. */
  absolute(...place: string[]): string {
    return path.join(this.root, ...place);
  }

  /**
   * Takes the folder that has come in the library's place for the library: its disk may have been put on again, or a copy put
   * back. Not before the designs that are edited are in it: a copy that is still on its way would go over what is saved.
   */
  #takeFolder(): boolean {
    if (!FOLDERS.every((folder) => fs.existsSync(this.absolute(folder)))) return false;
    if ([...this.editedVersions.keys()].some((id) => storedVersion(this, id) === '')) return false;
    const unlockOld = this.#unlock;
    this.#unlock = lockLibrary(this.root);
    unlockOld();
    return true;
  }
}

/** For work that the next start can do as well: a library opens on a full disk, too. */
function ifPossible(work: () => void): void {
  try {
    work();
  } catch (failure) {
    console.warn('This waits for the next start:', failure);
  }
}

/** The library's folder and those in it that hold records, one small file each. */
function recordFolders(root: string): string[] {
  const inside = fs.readdirSync(root, { withFileTypes: true });
  const folders = inside.filter((entry) => entry.isDirectory() && !FOLDERS.includes(entry.name));
  return [root, ...folders.map(({ name }) => path.join(root, name))];
}
