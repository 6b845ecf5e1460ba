import type { SharedFont } from '@vantelle/design-format/share/share-design';
import { done, inStore, keysOf, type Keys } from './browser-store.ts';
import type { KeptVersion } from './kept-versions.ts';
import { storedDesign } from './shown-design.ts';

/** A design as somebody left it in this browser. */
export interface KeptDesign {
  /** The version of the link that they worked on. */
  revision: number;
  /** The design, with names in place of its files' addresses. */
  text: string;
  fonts: readonly SharedFont[];
}

/** What a page has, and what is stored once other tabs' changes are put to it. */
export interface Stored {
  mine: KeptDesign;
  joined: KeptDesign;
}

/** What a page had no time to store when it ended. */
export interface LeftChanges {
  /** What the page had when it last heard that something was stored. */
  before: KeptDesign;
  /** What it was storing when it ended. */
  tried?: Stored;
  design: KeptDesign;
}

/** So long a new file stays that nothing names: the page that it was added to may not have stored the design yet. */
const HOLD_MS = 86_400_000;

/** They have begun anew with this version of the link. */
export const NO_CHANGES: Omit<KeptDesign, 'revision'> = { text: '', fonts: [] };

/** Designs were once kept with remains of addresses before the names of their files. */
const withNames = (kept: KeptDesign): KeptDesign => ({
  ...kept,
  text: kept.text && storedDesign(kept.text),
});

/** What people have made of a design, kept in their browser with every file that it needs. */
export class KeptChanges {
  readonly #keys: Keys;
  /** Tabs tell each other when one of them has kept something. */
  readonly #tabs: BroadcastChannel;
  /** Names what this page leaves. */
  readonly #leftHere: string;
  /** What this page has read or written last. */
  #mark: unknown;

  constructor(id: string) {
    this.#keys = keysOf(id);
    this.#leftHere = this.#keys.left(crypto.randomUUID());
    this.#tabs = new BroadcastChannel(`shared-designs/${id}`);
  }

  /** Null when nothing is kept, or when this browser keeps nothing for pages. */
  async read(): Promise<KeptDesign | null> {
    try {
      return await inStore('readonly', async (store) => {
        const [mark, design] = await Promise.all([
          done(store.get(this.#keys.mark)),
          done(store.get(this.#keys.design)),
        ]);
        this.#mark = mark;
        return design ? withNames(design as KeptDesign) : null;
      });
    } catch {
      return null;
    }
  }

  /** Whether another tab has kept something since. */
  async hasNews(): Promise<boolean> {
    try {
      return await inStore(
        'readonly',
        async (store) => (await done(store.get(this.#keys.mark))) !== this.#mark,
      );
    } catch {
      return false;
    }
  }

  /** Hears at once when another tab has kept something. */
  onNews(listener: () => void): void {
    this.#tabs.addEventListener('message', listener);
  }

  /** The files that the kept design and its versions need, by name. */
  files(): Promise<Map<string, Blob>> {
    return inStore('readonly', async (store) => {
      const [keys, files] = await Promise.all([
        done(store.getAllKeys(this.#keys.files)),
        done(store.getAll(this.#keys.files)),
      ]);
      const start = this.#keys.file('').length;
      return new Map(keys.map((key, index) => [String(key).slice(start), files[index] as Blob]));
    });
  }

  /**
   * Keeps a design; files that nothing needs any more go. False when another tab has kept something that this one hasn't
   * read: that stays.
   */
  async write(design: KeptDesign): Promise<boolean> {
    const mark = crypto.randomUUID();
    const isWritten = await inStore('readwrite', async (store) => {
      if ((await done(store.get(this.#keys.mark))) !== this.#mark) return false;
      store.put(mark, this.#keys.mark);
      store.put(design, this.#keys.design);
      await this.#dropFiles(store, design);
      return true;
    });
    if (!isWritten) return false;
    this.#mark = mark;
    this.tellOthers();
    return true;
  }

  /** Keeps those of the files that a design names, as many as there is room for; false when some of them aren't kept. */
  async keepFiles({ text }: KeptDesign, files: ReadonlyMap<string, Blob>): Promise<boolean> {
    const known = new Set(await inStore('readonly', (store) => done(store.getAllKeys(this.#keys.files))));
    const missing = [...files].filter(([name]) => text.includes(name) && !known.has(this.#keys.file(name)));
    let isWhole = true;
    for (const [name, file] of missing)
      await inStore('readwrite', (store) => done(store.put(file, this.#keys.file(name)))).catch(
        () => (isWhole = false),
      );
    return isWhole;
  }

  /** Keeps changes while the page ends. Only this place takes something without being waited for. */
  leave(changes: LeftChanges): void {
    localStorage.setItem(this.#leftHere, JSON.stringify(changes));
  }

  /** What ended pages have left, each under its name. */
  left(): [name: string, changes: LeftChanges][] {
    const names = Object.keys(localStorage).filter((name) => name.startsWith(this.#keys.left('')));
    return names.map((name) => [name, JSON.parse(localStorage.getItem(name)!) as LeftChanges]);
  }

  /** What was left is stored, or its page goes on after all. */
  forgetLeft(name = this.#leftHere): void {
    localStorage.removeItem(name);
  }

  /**
   * Keeps a file that has come only now: the person's own, and where a design is kept also the link's, whose next version
   * may no longer have it.
   */
  async addFile(name: string, file: Blob): Promise<void> {
    await inStore('readwrite', async (store) => {
      const isKept = name.startsWith('o-') || (await done(store.getKey(this.#keys.design)));
      if (isKept) store.put(new File([file], name, { type: file.type }), this.#keys.file(name));
    });
  }

  /** Lets other tabs look at what is kept now. */
  tellOthers(): void {
    this.#tabs.postMessage(this.#mark);
  }

  async #dropFiles(store: IDBObjectStore, design: KeptDesign): Promise<void> {
    const [keys, versions] = await Promise.all([
      done(store.getAllKeys(this.#keys.files)),
      done(store.get(this.#keys.versions)) as Promise<KeptVersion[] | undefined>,
    ]);
    const text = JSON.stringify([design, this.left()]);
    const older = new Set(versions?.flatMap((version) => version.files));
    for (const key of keys) {
      const name = String(key).slice(this.#keys.file('').length);
      if (older.has(name) || text.includes(name)) continue;
      const { lastModified = 0 } = (await done(store.get(key))) as Partial<File>;
      if (Date.now() - lastModified > HOLD_MS) store.delete(key);
    }
  }
}
