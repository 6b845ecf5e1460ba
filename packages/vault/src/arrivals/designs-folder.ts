import fs from 'node:fs';
import { setImmediate } from 'node:timers/promises';
import { PACKAGE_ID } from '@vantelle/package-io';
import { namedHashes } from '../assets/links.ts';
import { dropDesign } from '../designs/away-designs.ts';
import { designFolder, readDocumentText, readManifest } from '../designs/design-files.ts';
import { setTags, tagsOf } from '../designs/design-tags.ts';
import type { Library } from '../library.ts';
import type { FolderNews } from '../records.ts';
import { list, unknownDesigns } from './arrivals.ts';
import { isWhole, placesByHash } from './index-files.ts';

/**
 * What other programs do to the designs' folders while the library is open. They bring a design file by file, and may take one
 * away only to put it back: what counts is what two looks have found alike.
 */
export class DesignsFolder {
  readonly #library: Library;
  /** The folders of designs that are still to be listed, as the last look has found them. */
  #coming = new Map<string, string>();
  /** The listed designs whose folders the last look has missed, and those of them that are open. */
  #missing = new Set<string>();
  #missingOpen = new Set<string>();

  constructor(library: Library) {
    this.#library = library;
  }

  /**
   * Lists the designs that have come, and drops those that have gone. `isOpen` designs stay: saving them brings their folders
   * back. `takesAll`: also designs that have been waiting for some of their files.
   */
  async look(isOpen: (id: string) => boolean, takesAll = false): Promise<FolderNews> {
    const names = await fs.promises.readdir(this.#library.absolute('designs'));
    // Systems leave notes of their own in a folder.
    const folders = new Set(names.filter((name) => PACKAGE_ID.test(name)));
    const coming = this.#coming;
    const missing = this.#missing;
    this.#coming = new Map(unknownDesigns(this.#library, folders).map((id) => [id, this.#stateOf(id)]));
    const missingNow = this.#missingFrom(folders);
    this.#missing = new Set(missingNow.filter((id) => !isOpen(id)));
    const lost = missingNow.filter((id) => isOpen(id));
    const hasLost = lost.some((id) => !this.#missingOpen.has(id));
    this.#missingOpen = new Set(lost);
    const settled = [...this.#coming].filter(([id, state]) => state && coming.get(id) === state);
    const come = await this.#takeIn(
      settled.map(([id]) => id),
      takesAll,
    );
    const gone = [...this.#missing].filter((id) => missing.has(id) && !this.#isThere(id) && !isOpen(id));
    for (const id of gone) {
      // Its stored files stay: whoever has deleted it decides about them, too.
      dropDesign(this.#library, id);
      this.#missing.delete(id);
    }
    return {
      isChanged: hasLost || come + gone.length > 0,
      isMoving: this.#coming.size + this.#missing.size > 0,
    };
  }

  /** Tells one state of a design's files from another; empty while there are none. */
  #stateOf(id: string): string {
    const folder = this.#library.absolute(designFolder(id));
    try {
      const files = fs.readdirSync(folder).map((name) => {
        const { size, mtimeMs } = fs.statSync(`${folder}/${name}`);
        return `${name}:${size}:${mtimeMs}`;
      });
      return files.join('/');
    } catch {
      return '';
    }
  }

  #missingFrom(folders: ReadonlySet<string>): string[] {
    // A folder that has lost everything at once is a disk or an account that isn't connected.
    if (folders.size === 0) return [];
    const known = this.#library.database.all<{ id: string }>('SELECT id FROM designs');
    // One that was made a moment ago isn't among the folders yet.
    return known.map(({ id }) => id).filter((id) => !folders.has(id) && !this.#isThere(id));
  }

  #isThere(id: string): boolean {
    return fs.existsSync(this.#library.absolute(designFolder(id)));
  }

  async #takeIn(ids: readonly string[], takesAll: boolean): Promise<number> {
    if (ids.length === 0) return 0;
    const places = placesByHash(this.#library);
    let count = 0;
    for (const id of ids) {
      await setImmediate();
      const named = this.#namedBy(id);
      if (!named) continue;
      const whole = new Set<string>();
      for (const hash of named) if (await isWhole(this.#library, hash, places.get(hash))) whole.add(hash);
      if (whole.size < named.size && !takesAll) continue;
      if (this.#list(id, whole)) count++;
    }
    return count;
  }

  /** The files that a design's document names; null while that can't be read. */
  #namedBy(id: string): Set<string> | null {
    try {
      const text = readDocumentText(this.#library, id);
      JSON.parse(text);
      return namedHashes(text);
    } catch {
      return null;
    }
  }

  #list(id: string, files: ReadonlySet<string>): boolean {
    if (list(this.#library, [id], files).length === 0) return false;
    this.#coming.delete(id);
    const before = this.#nameBefore(id);
    // Only the index knows the tags of a design whose folder was renamed.
    if (this.#missing.has(before)) setTags(this.#library, id, tagsOf(this.#library, before));
    return true;
  }

  /** The id that a design had when its manifest was written. */
  #nameBefore(id: string): string {
    try {
      return String(readManifest(this.#library, id).id);
    } catch {
      return id;
    }
  }
}
