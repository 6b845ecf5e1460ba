import type { DesignVersion } from '@vantelle/host-bridge';
import type { DesignDocument } from '@vantelle/design-format';
import { done, inStore, keysOf, type Keys } from './browser-store.ts';
import { NO_CHANGES, type KeptDesign } from './kept-changes.ts';

/** An earlier state of a kept design, with the names of the files that it needs. */
export interface KeptVersion extends DesignVersion {
  files: string[];
}

const MOST = 20;
/** Milliseconds between versions that nobody asked for. */
const PAUSE = 120_000;

const BY_ITSELF = 'Saved automatically';
/** What a tab can't store, since another has begun anew. Whoever goes on typing there makes one with every pause. */
export const FROM_OTHER_TAB = 'From another tab';

/** As many as are kept. Of those before the newest, the oldest that nobody asked for goes first. */
function fitting(all: readonly KeptVersion[]): KeptVersion[] {
  const unasked = all.findLast(
    ({ label }, place) => place > 0 && [BY_ITSELF, FROM_OTHER_TAB].includes(label),
  );
  return all.filter((one) => all.length <= MOST || one !== unasked).slice(0, MOST);
}

const shown = (versions: readonly KeptVersion[]): DesignVersion[] =>
  versions.map(({ id, label, savedAt, pages }) => ({ id, label, savedAt, pages }));

/** Earlier states of the design that somebody edits, kept in this browser, the newest first. */
export class KeptVersions {
  readonly #keys: Keys;

  constructor(id: string) {
    this.#keys = keysOf(id);
  }

  async list(): Promise<DesignVersion[]> {
    return shown(await inStore('readonly', (store) => this.#read(store)));
  }

  /** Keeps the design as it is stored now, or another one, in the place of the last version when that holds the same. */
  async add(label: string, design?: KeptDesign): Promise<DesignVersion[]> {
    return shown(await inStore('readwrite', (store) => this.#add(store, label, true, design)));
  }

  /** The same after edits, when the last one was some time ago. */
  async addByItself(): Promise<void> {
    await inStore('readwrite', async (store) => {
      const [last] = await this.#read(store);
      if (!last || Date.now() - last.savedAt >= PAUSE) await this.#add(store, BY_ITSELF);
    });
  }

  /**
   * Makes a version the stored design, once the present one is kept as a version. Every tab hears of it when it looks. For
   * `isTaken` it is no longer in the list: the two change places.
   */
  async restore(version: string, isTaken = false): Promise<DesignVersion[]> {
    return shown(
      await inStore('readwrite', async (store) => {
        const design = (await done(store.get(this.#keys.version(version)))) as KeptDesign | undefined;
        if (!design) throw new Error('This version is no longer kept. Open the history again.');
        const present = (await done(store.get(this.#keys.design))) as KeptDesign | undefined;
        const versions = await this.#add(store, 'Before going back');
        // They have decided for it: nobody asks again whether it fits the link.
        this.#keep(store, { ...design, revision: present?.revision ?? design.revision });
        return isTaken ? this.#drop(store, versions, version) : versions;
      }),
    );
  }

  /** What is stored becomes a version, and the person begins anew with this version of the link. */
  async setAside(revision: number): Promise<void> {
    await inStore('readwrite', async (store) => {
      await this.#add(store, 'Before beginning again');
      this.#keep(store, { ...NO_CHANGES, revision });
    });
  }

  #keep(store: IDBObjectStore, design: KeptDesign): void {
    store.put(design, this.#keys.design);
    store.put(crypto.randomUUID(), this.#keys.mark);
  }

  #drop(store: IDBObjectStore, versions: readonly KeptVersion[], version: string): KeptVersion[] {
    const others = versions.filter(({ id }) => id !== version);
    store.delete(this.#keys.version(version));
    store.put(others, this.#keys.versions);
    return others;
  }

  async #read(store: IDBObjectStore): Promise<KeptVersion[]> {
    return ((await done(store.get(this.#keys.versions))) as KeptVersion[] | undefined) ?? [];
  }

  async #add(
    store: IDBObjectStore,
    label: string,
    isWished = false,
    given?: KeptDesign,
  ): Promise<KeptVersion[]> {
    const [versions, stored] = await Promise.all([
      this.#read(store),
      done(store.get(this.#keys.design)) as Promise<KeptDesign | undefined>,
    ]);
    const design = given ?? stored;
    if (!design?.text) return versions;
    const [last] = versions;
    const kept = last && ((await done(store.get(this.#keys.version(last.id)))) as KeptDesign | undefined);
    const isKept = kept?.text === design.text;
    if (isKept && !isWished) return versions;
    const version = await this.#describe(store, design, label);
    const all = [version, ...(isKept ? versions.slice(1) : versions)];
    const stays = new Set(fitting(all));
    for (const one of versions) if (!stays.has(one)) store.delete(this.#keys.version(one.id));
    store.put(design, this.#keys.version(version.id));
    store.put([...stays], this.#keys.versions);
    return [...stays];
  }

  async #describe(store: IDBObjectStore, design: KeptDesign, label: string): Promise<KeptVersion> {
    const text = JSON.stringify(design);
    const files = await done(store.getAllKeys(this.#keys.files));
    const names = files.map((key) => String(key).slice(this.#keys.file('').length));
    return {
      id: crypto.randomUUID(),
      label,
      savedAt: Date.now(),
      pages: (JSON.parse(design.text) as DesignDocument).pages.length,
      files: names.filter((name) => text.includes(name)),
    };
  }
}
