import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import {
  ipcMessage,
  type LibraryRow,
  type LibraryScope,
  type LibrarySort,
  type TagCount,
} from '@vantelle/host-bridge';
import { preference } from '../../services/preferences/preferences.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { type CountedRows, FirstDesigns, PAGE } from './first-designs.ts';
import type { FilterChoice, FilterName } from './library-filters.table.ts';
import { LIBRARY_LOOK } from './library-look.ts';
import { LibraryNav } from './library-nav.ts';
import { ChosenScope } from './chosen-scope.ts';
import { showNewCovers } from '../../shared/recent-designs/new-covers.ts';

/** The host answers no more rows at a time. */
const MOST = 500;

type Chosen = Readonly<Partial<Record<FilterName, FilterChoice | null>>>;

/** What holds beside words that people type: they take the place of a choice that looks for words. */
const besideWords = (chosen: Chosen): Chosen =>
  Object.fromEntries(Object.entries(chosen).filter(([, choice]) => !choice?.words));

/** The designs that the library screen lists: a search or a part of the library, read a page at a time. */
@Injectable()
export class LibraryList {
  readonly #host = inject(PLATFORM_BRIDGE);
  readonly #scope = inject(ChosenScope);
  readonly #nav = inject(LibraryNav);
  readonly #first = inject(FirstDesigns);
  readonly #look = preference(LIBRARY_LOOK);
  readonly #designs = signal<readonly LibraryRow[]>([]);
  readonly #total = signal(0);
  readonly #loading = signal(false);
  readonly #loadingMore = signal(false);
  readonly #error = signal<string | null>(null);
  readonly #ready = signal(false);
  readonly #chosen = signal<Chosen>({});
  readonly #tags = signal<readonly TagCount[]>([]);
  /** Counts the reads: what an older one answers is dropped. */
  #read = 0;

  readonly designs = this.#designs.asReadonly();
  /** How many designs there are, shown or not. */
  readonly total = this.#total.asReadonly();
  readonly loading = this.#loading.asReadonly();
  readonly loadingMore = this.#loadingMore.asReadonly();
  readonly error = this.#error.asReadonly();
  /** The library has answered once. */
  readonly ready = this.#ready.asReadonly();
  readonly tags = this.#tags.asReadonly();
  /** What is chosen of each filter. */
  readonly chosen = this.#chosen.asReadonly();
  /** The same as a list, in the order of choosing. */
  readonly choices = computed(() => Object.values(this.#chosen()).filter((choice) => choice !== null));
  /** The list shows only what some filter lets through. */
  readonly narrowed = computed(() => this.choices().length > 0);
  readonly filterWords = computed(() =>
    this.choices()
      .map(({ label }) => label)
      .join(' · '),
  );
  /** How many designs are left to show. */
  readonly more = computed(() => Math.max(0, this.#total() - this.#designs().length));

  constructor() {
    showNewCovers(this.#designs);
    const deaf = this.#host.onDesignsChanged?.(() => void Promise.all([this.refresh(), this.loadTags()]));
    if (deaf) inject(DestroyRef).onDestroy(deaf);
  }

  /** Lists another part of the library, from its beginning. */
  async load(count = PAGE): Promise<void> {
    this.#designs.set([]);
    await this.#readFirst(Math.max(PAGE, count));
  }

  /** Searches for what is typed now. The designs shown stay until the new ones are there. */
  async onSearch(): Promise<void> {
    if (this.#nav.query()) this.#chosen.update(besideWords);
    await this.#readFirst(PAGE);
  }

  /** Reads again what is shown, after a change. */
  async refresh(): Promise<void> {
    await this.#readFirst(Math.max(PAGE, this.#designs().length));
  }

  async showMore(): Promise<void> {
    if (this.#loading() || this.#loadingMore() || !this.more()) return;
    const read = this.#read;
    this.#loadingMore.set(true);
    try {
      const next = await this.#rows(this.#designs().length, PAGE);
      if (read !== this.#read) return;
      // A design that was stored meanwhile pushes one that is shown into this page.
      const shown = new Set(this.#designs().map(({ id }) => id));
      this.#designs.update((designs) => [...designs, ...next.filter(({ id }) => !shown.has(id))]);
    } catch (failure) {
      if (read === this.#read) this.#error.set(ipcMessage(failure));
    } finally {
      if (read === this.#read) this.#loadingMore.set(false);
    }
  }

  /** The ids of all that is listed, also of designs that aren't shown yet. */
  async allIds(): Promise<string[]> {
    const read = this.#read;
    const left = this.more();
    const rest = left ? await this.#rows(this.#designs().length, left).catch(this.#tell) : [];
    // Another list may show by now.
    const listed = read === this.#read ? [...this.#designs(), ...rest] : this.#designs();
    return [...new Set(listed.map(({ id }) => id))];
  }

  readonly #tell = (failure: unknown): LibraryRow[] => {
    this.#error.set(ipcMessage(failure));
    return [];
  };

  async loadTags(): Promise<void> {
    this.#tags.set((await this.#host.listTags?.().catch(() => [])) ?? []);
  }

  /** Narrows the list to a choice of a filter, or takes the filter back. */
  async choose(filter: FilterName, choice: FilterChoice | null): Promise<void> {
    if (choice?.words) this.#nav.endSearch();
    this.#chosen.update((chosen) => ({ ...chosen, [filter]: choice }));
    await this.load();
  }

  async showEverything(): Promise<void> {
    this.#chosen.set({});
    await this.load();
  }

  async sortBy(sort: LibrarySort): Promise<void> {
    this.#look.set({ ...this.#look(), sort });
    await this.load();
  }

  async #readFirst(count: number): Promise<void> {
    const read = ++this.#read;
    this.#loading.set(true);
    this.#loadingMore.set(false);
    this.#error.set(null);
    try {
      const [designs = [], total] = await this.#countedRows(count);
      if (read !== this.#read) return;
      this.#designs.set(designs);
      this.#total.set(total ?? designs.length);
    } catch (failure) {
      if (read === this.#read) this.#error.set(ipcMessage(failure));
    } finally {
      if (read === this.#read) {
        this.#loading.set(false);
        this.#ready.set(true);
      }
    }
  }

  #countedRows(count: number): Promise<CountedRows> {
    // Taken even if it isn't of use: for a later list it would be out of date.
    const first = this.#first.take(this.#look().sort);
    const isFirst = count === PAGE && !this.#words() && !Object.keys(this.#within()).length;
    return (isFirst && first) || Promise.all([this.#rows(0, count), this.#count()]);
  }

  async #rows(offset: number, count: number): Promise<LibraryRow[]> {
    const limit = Math.min(count, MOST);
    const options = { limit, offset, sort: this.#look().sort, ...this.#within() };
    const rows = (await this.#host.listDesigns?.(this.#words(), options)) ?? [];
    if (rows.length < limit || limit === count) return rows;
    return [...rows, ...(await this.#rows(offset + limit, count - limit))];
  }

  async #count(): Promise<number | undefined> {
    return this.#host.countDesigns?.(this.#words(), this.#within());
  }

  #words(): string {
    return this.choices().find(({ words }) => words)?.words ?? this.#nav.query();
  }

  #within(): LibraryScope {
    const collectionId = this.#scope.collection()?.id;
    return Object.assign(
      {},
      collectionId && { collectionId },
      this.#scope.uncollected() && { uncollected: true },
      ...this.choices().map(({ within }) => within),
    );
  }
}
