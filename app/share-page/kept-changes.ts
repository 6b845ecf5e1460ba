import type { SharedFont } from '@vantelle/design-format/share/share-design';

/** A design as somebody left it in this browser. */
export interface KeptDesign {
  /** The version of the link that they worked on. */
  revision: number;
  /** The design, with names in place of its files' addresses. */
  text: string;
  fonts: readonly SharedFont[];
}

const STORE = 'changes';

const done = <Result>(request: IDBRequest<Result>): Promise<Result> =>
  new Promise((resolve, reject) => {
    request.addEventListener('success', () => resolve(request.result));
    request.addEventListener('error', () => reject(request.error!));
  });

/** Changes with every change that is kept, whichever tab has made it. */
const markKey = (shareId: string): string => `${shareId}/mark`;
const designKey = (shareId: string): string => `${shareId}/design`;
const fileKey = (shareId: string, name: string): string => `${shareId}/file/${name}`;
const filesOf = (shareId: string): IDBKeyRange =>
  IDBKeyRange.bound(fileKey(shareId, ''), fileKey(shareId, '~'));

/** What people have made of shared designs, kept in their browser with every file that it needs. */
export class KeptChanges {
  readonly #shareId: string;
  #opening?: Promise<IDBDatabase>;
  /** What this page has read or written last. */
  #mark: unknown;

  constructor(shareId: string) {
    this.#shareId = shareId;
  }

  /** Null when nothing is kept, or when this browser keeps nothing for pages. */
  async read(): Promise<KeptDesign | null> {
    try {
      const store = await this.#store('readonly');
      const [mark, design] = await Promise.all([
        done(store.get(markKey(this.#shareId))),
        done(store.get(designKey(this.#shareId))),
      ]);
      this.#mark = mark;
      return (design as KeptDesign | undefined) ?? null;
    } catch {
      return null;
    }
  }

  /** Whether another tab has kept something since. */
  async hasNews(): Promise<boolean> {
    try {
      const store = await this.#store('readonly');
      return (await done(store.get(markKey(this.#shareId)))) !== this.#mark;
    } catch {
      return false;
    }
  }

  /** The files that the kept design needs, by name. */
  async files(): Promise<Map<string, Blob>> {
    const store = await this.#store('readonly');
    const [keys, files] = await Promise.all([
      done(store.getAllKeys(filesOf(this.#shareId))),
      done(store.getAll(filesOf(this.#shareId))),
    ]);
    const start = fileKey(this.#shareId, '').length;
    return new Map(keys.map((key, index) => [String(key).slice(start), files[index] as Blob]));
  }

  /** Keeps a design with the files that it names; those of earlier versions go. */
  async write(design: KeptDesign, files: ReadonlyMap<string, Blob>): Promise<void> {
    const store = await this.#store('readwrite');
    const finished = new Promise<void>((resolve, reject) => {
      store.transaction.addEventListener('complete', () => resolve());
      store.transaction.addEventListener('abort', () => reject(store.transaction.error!));
    });
    const mark = crypto.randomUUID();
    store.put(mark, markKey(this.#shareId));
    store.put(design, designKey(this.#shareId));
    const known = new Set((await done(store.getAllKeys(filesOf(this.#shareId)))).map(String));
    for (const [name, file] of files) {
      const key = fileKey(this.#shareId, name);
      if (!known.delete(key)) store.put(file, key);
    }
    for (const key of known) store.delete(key);
    await finished;
    this.#mark = mark;
  }

  /** Gives up what is kept, in every tab. */
  async clear(): Promise<void> {
    const store = await this.#store('readwrite');
    store.delete(designKey(this.#shareId));
    store.delete(filesOf(this.#shareId));
    await done(store.put((this.#mark = crypto.randomUUID()), markKey(this.#shareId)));
  }

  async #store(mode: IDBTransactionMode): Promise<IDBObjectStore> {
    const database = await (this.#opening ??= this.#open());
    return database.transaction(STORE, mode).objectStore(STORE);
  }

  #open(): Promise<IDBDatabase> {
    const request = indexedDB.open('shared-designs', 1);
    request.addEventListener('upgradeneeded', () => void request.result.createObjectStore(STORE));
    return done(request);
  }
}
