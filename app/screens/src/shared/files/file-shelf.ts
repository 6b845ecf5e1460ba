import { computed, DestroyRef, inject, linkedSignal, signal, type WritableSignal } from '@angular/core';
import { ipcMessage, type StoredFile } from '@vantelle/host-bridge';
import { OpenWorks } from '../../services/open-work/open-works.ts';
import { EditorPrefs } from '../../services/preferences/editor-prefs.ts';
import { OnBoard } from '../../services/open-work/on-board.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { bestFirst } from '@vantelle/design-format/words/best-first';
import type { AssetChange } from './asset-actions/asset-entry.ts';
import { DesignUse } from './design-use.ts';
import { FILE_ORDERS, finder, type FileFilter, type FileOrder, type ShelfFile } from './file-filters.ts';
import type { FileWord } from './file-words.ts';

/** Files often come several at once; the list is read after the last of them. */
const SETTLED_MS = 150;

/** What makes the list of one kind of file its own. */
export interface ShelfFace<File> {
  kind: FileWord;
  /** Left out by a host that has no such files. */
  read: (() => Promise<File[]>) | undefined;
  /** The first one shows everything. */
  filters: readonly FileFilter[];
  /** The list can be put in other orders. */
  sorts?: boolean;
  /** What an empty library says. */
  empty: string;
}

/** A sentence about something that was done for the open document. */
const newsOf = ({ currentId }: OpenWorks): WritableSignal<string> =>
  linkedSignal({ source: currentId, computation: () => '' });

/** Stored files of one kind beside the board, to be found and used. Make it where services can be injected. */
export class FileShelf<File extends ShelfFile> {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #works = inject(OpenWorks);
  readonly #board = inject(OnBoard);
  readonly #prefs = inject(EditorPrefs);
  readonly #use = inject(DesignUse);
  readonly #files = signal<readonly File[]>([]);
  readonly #loading = signal(true);
  readonly #adding = signal<string | null>(null);
  #reads = 0;

  readonly face: ShelfFace<File>;
  readonly orders: readonly FileOrder[];
  readonly query = signal('');
  readonly filter = signal('all');
  readonly order = signal('library');
  /** The last failure, and what the last action did. Another document begins without. */
  readonly error = newsOf(this.#works);
  readonly note = newsOf(this.#works);
  readonly files = this.#files.asReadonly();
  readonly loading = this.#loading.asReadonly();
  /** The hash of the file that is being used now. */
  readonly adding = this.#adding.asReadonly();

  readonly #finder = computed(() => finder(this.#files()));
  readonly #sorted = computed(() => {
    const { compare } = FILE_ORDERS.find(({ value }) => value === this.order())!;
    return compare ? this.#files().toSorted(compare) : this.#files();
  });
  readonly #chosen = computed(
    () => this.face.filters.find(({ value }) => value === this.filter()) ?? this.face.filters[0]!,
  );
  readonly #kept = computed(() => {
    const { value, keeps } = this.#chosen();
    const recent = this.#prefs.recentOf(this.face.kind);
    const known = {
      recent,
      isUsed: (hash: string) => this.#use.now().hashes.has(hash),
      isFavourite: (hash: string) => this.#prefs.isFavourite(this.face.kind, hash),
    };
    const kept = this.#sorted().filter((file) => keeps(file, known));
    const place = ({ hash }: File): number => recent.indexOf(hash);
    return value === 'recent' ? kept.toSorted((one, other) => place(one) - place(other)) : kept;
  });
  readonly shown = computed(() => {
    const fitOf = this.#finder()(this.query());
    // An order that was asked for stays.
    const isOrdered = this.order() !== 'library' || this.filter() === 'recent';
    return isOrdered ? this.#kept().filter(fitOf) : bestFirst(this.#kept(), fitOf);
  });

  /** Another filter or order than the usual is in force, and its words. */
  readonly narrowed = computed(() => this.filter() !== 'all' || this.order() !== 'library');
  readonly summary = computed(() => {
    const order = this.orders.find(({ value }) => value === this.order())?.label;
    const isSorted = this.order() !== 'library' && this.filter() !== 'recent';
    return [this.filter() !== 'all' && this.#chosen().hint, isSorted && order].filter(Boolean).join(', ');
  });
  /** Why the list is empty. */
  readonly nothing = computed(() => {
    if (!this.#files().length) return this.face.empty;
    return (!this.query().trim() && this.#chosen().none) || 'Nothing matches.';
  });

  constructor(face: ShelfFace<File>) {
    this.face = face;
    this.orders = face.sorts ? FILE_ORDERS : [];
    void this.reload();
    let news: ReturnType<typeof setTimeout> | undefined;
    const off = this.#platform.onFilesChanged?.(() => {
      clearTimeout(news);
      news = setTimeout(() => void this.reload(), SETTLED_MS);
    });
    inject(DestroyRef).onDestroy(() => {
      off?.();
      clearTimeout(news);
    });
  }

  readonly showEverything = (): void => {
    this.filter.set('all');
    this.order.set('library');
  };

  /** Reads the list again; of several reads the last one counts. */
  async reload(note = this.note()): Promise<void> {
    const number = ++this.#reads;
    this.note.set(note);
    try {
      const files = (await this.face.read?.()) ?? [];
      if (number === this.#reads) this.#files.set(files);
    } catch (failure) {
      if (number === this.#reads) this.error.set(`Could not read the library: ${ipcMessage(failure)}`);
    }
    if (number === this.#reads) this.#loading.set(false);
  }

  /** Takes what the menu of a file has done. */
  afterChange({ note, reload }: AssetChange): void {
    this.error.set('');
    if (reload) void this.reload(note);
    else this.note.set(note);
  }

  /** Links a file to the open document and uses it there; on the board, on the page that shows now. */
  async take(
    { hash }: File,
    failed: string,
    put: (linked: Pick<StoredFile, 'url' | 'mime'>) => unknown,
  ): Promise<void> {
    const designId = this.#works.currentId();
    const { usePicture } = this.#platform;
    if (!designId || !usePicture) return;
    this.#adding.set(hash);
    await this.attempt(failed, async () => {
      const place = this.#works.current() ?? this.#board.page;
      await place?.whenHere(usePicture(designId, hash), async (linked) => {
        if ((await put(linked)) !== false) this.#prefs.markRecent(this.face.kind, hash);
      });
    });
    if (this.#adding() === hash) this.#adding.set(null);
  }

  /** Does something whose failure shows under the list. */
  async attempt(failed: string, work: () => Promise<void>): Promise<void> {
    this.error.set('');
    this.note.set('');
    try {
      await work();
    } catch (failure) {
      this.error.set(`${failed}: ${ipcMessage(failure)}`);
    }
  }
}
