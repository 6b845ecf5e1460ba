import { DOCUMENT, inject, Injectable, signal } from '@angular/core';
import { refused, type CollectionSummary, type LibraryScope } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { ChosenScope, type NamedCollection } from './chosen-scope.ts';

/** The library's side bar and search box, and how they tell the library screen of wishes. */
@Injectable({ providedIn: 'root' })
export class LibraryNav {
  readonly #host = inject(PLATFORM_BRIDGE);
  readonly #scope = inject(ChosenScope);
  readonly #collections = signal<readonly CollectionSummary[]>([]);
  readonly #allCount = signal(0);
  readonly #uncollectedCount = signal(0);
  readonly #changed = signal(0);
  readonly #query = signal('');
  readonly #searchers = new Set<() => void>();

  /** Collections are offered at all. */
  readonly on = Boolean(this.#host.collections);
  readonly collections = this.#collections.asReadonly();
  readonly allCount = this.#allCount.asReadonly();
  readonly uncollectedCount = this.#uncollectedCount.asReadonly();
  /** What is typed into the search box of the home. */
  readonly query = this.#query.asReadonly();
  /** The design that was opened last, how many were listed then and where its card was: the library comes back to it. */
  readonly opened = signal<{ id: string; listed: number; top: number } | null>(null);
  /** Counts the wishes for a new collection. Whoever hears them acts when the count moves, never on what it was. */
  readonly askNew = signal(0);
  /** Counts the wishes to go on at the first design listed, in the same way. */
  readonly askFirst = signal(0);
  /** Counts how often another part of the library was chosen, in the same way. */
  readonly changed = this.#changed.asReadonly();

  constructor() {
    this.#host.onDesignsChanged?.(() => void this.reload().catch(() => {}));
    const { tellFocused } = this.#host;
    if (tellFocused) inject(DOCUMENT).defaultView!.addEventListener('focus', () => tellFocused());
  }

  /** The collection showing, with its counts. */
  current(): CollectionSummary | null {
    const id = this.#scope.collection()?.id;
    return this.#collections().find((collection) => collection.id === id) ?? null;
  }

  /** Looks for other words in the library. */
  search(words: string): void {
    if (words === this.#query()) return;
    this.#query.set(words);
    for (const hear of this.#searchers) hear();
  }
  /** Empties the search box for something else that the list is to show. */
  endSearch(): void {
    this.#query.set('');
  }
  /**
   * Hears of every search at once; returns how to stop that. An effect would only hear of it with the next frame, and
   * the host be asked that much later.
   */
  onSearch(hear: () => void): () => void {
    this.#searchers.add(hear);
    return () => this.#searchers.delete(hear);
  }

  chooseAll(): void {
    this.#scope.showAll();
    this.#tell();
  }
  chooseUncollected(): void {
    this.#scope.showUncollected();
    this.#tell();
  }
  choose(collection: NamedCollection): void {
    this.#scope.showCollection(collection);
    this.#tell();
  }

  /** Reads the counts and the collections again. */
  async reload(): Promise<void> {
    await this.#readCounts();
    const answer = await this.#host.collections?.list?.();
    if (!answer || refused(answer)) return;
    this.#collections.set(answer);
    if (this.#scope.collection() && !this.current()) this.chooseAll();
  }

  async #readCounts(): Promise<void> {
    const { countDesigns } = this.#host;
    if (!countDesigns) return;
    const count = (part?: LibraryScope): Promise<number> => countDesigns('', part).catch(() => 0);
    const [all, uncollected] = await Promise.all([count(), count({ uncollected: true })]);
    this.#allCount.set(all);
    this.#uncollectedCount.set(uncollected);
  }

  #tell(): void {
    this.#changed.update((times) => times + 1);
  }
}
