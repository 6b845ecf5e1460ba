import { DOCUMENT } from '@angular/common';
import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { PLATFORM_BRIDGE } from '../host/platform.ts';
import { DesignStore } from './design-store.ts';
import { namedFiles } from './named-files.ts';
import { shareHost } from '../host/share-host.ts';
import { WindowState, type View } from '../window/window-state.ts';

/** Work that the window isn't closed over before the person has said what becomes of unsaved changes. */
export interface UnsavedWork {
  /** Where it shows. */
  view: View;
  /** Closing the window now would lose changes. */
  isUnsaved(): boolean;
  /** Brings to an end what the person is making, so that it counts as a change. */
  finish?(): void;
  /** Keeps unsaved changes for the next start. */
  keepCopy?(): unknown;
  /** Closes all of it; false as soon as the person keeps something open. */
  close(): Promise<boolean>;
}

/** A view in which documents lie open for work: the editor with its tabs, or a studio. */
export interface WorkPlace extends UnsavedWork {
  /** The document that is being worked on, by its id in the library; null while none is open. */
  openId(): string | null;
  /** The name of the document that is being worked on; null while none is open. */
  openName(): string | null;
  keepCopy(): unknown;
  save(): unknown;
  /**
   * Lets whoever reads the document from the library find it as it is now; false when that failed. The editor holds
   * several, and takes the id of any.
   */
  bringUpToDate(id?: string): Promise<boolean>;
  undo(): unknown;
  redo(): unknown;
  /** What documents have and undo may bring back, by their ids: also those that were closed. */
  remembered(): Iterable<readonly [id: string, content: unknown]>;
  /** Waits for a file and uses it, unless the person has gone on to something else by then. */
  whenHere<File, Result>(wait: Promise<File>, use: (file: File) => Result): Promise<Result | undefined>;
  /** Shows a page of the open document, counted from 0. */
  showPage?(index: number): void;
  /** Names all files and fonts that the document uses, and is another record after each change; the board has its own ways. */
  record?(): object | null;
}

/** All work that lies open in the window, which stays open until the person has said what becomes of unsaved changes. */
@Injectable({ providedIn: 'root' })
export class OpenWorks {
  readonly #window = inject(DOCUMENT).defaultView!;
  readonly #state = inject(WindowState);
  readonly #board = inject(DesignStore);
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #places = signal<readonly WorkPlace[]>([]);
  readonly #others: UnsavedWork[] = [];
  #asking = false;

  /** The place that the window shows: what saves, takes back and repeats means this one. */
  readonly current = computed(() => this.#places().find(({ view }) => view === this.#state.view()) ?? null);
  readonly currentName = computed(() => this.current()?.openName() ?? null);
  /** The document that files are linked to, and that is exported. Behind the home a design waits on the board. */
  readonly currentId = computed(() => {
    const place = this.current();
    return place ? place.openId() : (this.#board.document()?.id ?? null);
  });

  constructor() {
    const closing = (event: Event): void => this.#hold(event);
    this.#window.addEventListener('beforeunload', closing);
    inject(DestroyRef).onDestroy(() => this.#window.removeEventListener('beforeunload', closing));
    // Phones end a page that isn't seen any more without a word.
    if (shareHost) document.addEventListener('visibilitychange', () => document.hidden && this.#keepAll());
  }

  add(place: WorkPlace): void {
    this.#places.update((places) => [...places, place]);
  }

  /** Asks about other work before the window closes; it has no documents, so nothing else here means it. */
  askAbout(work: UnsavedWork): void {
    this.#others.push(work);
  }

  /** Lets whoever reads the open document from the library find it as it is now; false when that failed. */
  async bringUpToDate(): Promise<boolean> {
    const place = this.current() ?? this.#editor();
    return (await place?.bringUpToDate()) ?? true;
  }

  /** The same for one design, whether it is open or not. */
  async bringDesignUpToDate(id: string): Promise<boolean> {
    return (await this.#editor()?.bringUpToDate(id)) ?? true;
  }

  /** Tells the library which files unsaved changes and steps of undo name. Whoever lets it delete some does this first. */
  async holdFiles(): Promise<void> {
    for (const place of this.#places()) {
      await place.keepCopy();
      for (const [id, content] of place.remembered()) {
        const names = namedFiles(content);
        if (names.length) await this.#platform.holdFiles?.(id, names);
      }
    }
  }

  #editor(): WorkPlace | undefined {
    return this.#places().find(({ view }) => view === 'editor');
  }

  /** Shows a document where it lies open, at one of its pages; false when no place but the board's tabs can have it. */
  show(id: string, page?: number): boolean {
    const place = this.#places().find(({ view, openId }) => view !== 'editor' && openId() === id);
    if (place) this.#state.show(place.view);
    if (page !== undefined) place?.showPage?.(page);
    return !!place;
  }

  /** Whether the window can close now; the person says what becomes of unsaved changes, and may keep it open. */
  async mayClose(): Promise<boolean> {
    const unsaved = this.#unsaved();
    return unsaved.length === 0 || this.#ask(unsaved);
  }

  #hold(event: Event): void {
    const unsaved = this.#unsaved();
    if (!unsaved.length) return;
    event.preventDefault();
    // A browser asks by itself; while it does, the changes are kept.
    if (shareHost) return this.#keepAll(unsaved);
    void this.#ask(unsaved).then((mayClose) => mayClose && this.#window.close());
  }

  /** What is on screen comes first, and over a document what isn't a part of it. */
  #all(): UnsavedWork[] {
    const isHidden = ({ view }: UnsavedWork): number => Number(view !== this.#state.view());
    return [...this.#others, ...this.#places()].sort((one, other) => isHidden(one) - isHidden(other));
  }

  #unsaved(): UnsavedWork[] {
    const all = this.#all();
    for (const work of all) work.finish?.();
    return all.filter((work) => work.isUnsaved());
  }

  #keepAll(unsaved: readonly UnsavedWork[] = this.#unsaved()): void {
    for (const work of unsaved) void work.keepCopy?.();
  }

  async #ask(unsaved: readonly UnsavedWork[]): Promise<boolean> {
    // Whoever closes the window all the same finds the changes in the recovery offer.
    this.#keepAll(unsaved);
    if (this.#asking) return false;
    this.#asking = true;
    return this.#closeAll().finally(() => (this.#asking = false));
  }

  /** What is on screen is asked about first; whatever the person keeps shows. */
  async #closeAll(): Promise<boolean> {
    for (const work of this.#all()) {
      if (await work.close()) continue;
      this.#state.show(work.view);
      return false;
    }
    return true;
  }
}
