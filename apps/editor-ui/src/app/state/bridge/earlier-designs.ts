import type { DesignStore, OpenDocument } from '../design-store.ts';
import type { PageHistory } from './page-history.ts';

interface Earlier {
  document: OpenDocument;
  /** The page that was open then, and its steps. */
  page: number;
  history: PageHistory;
  /** The page that was open after the change. */
  next: number;
  /** The store's edits before and after the change. */
  before: number;
  after: number;
}

/**
 * The design as it was before it changed as a whole, such as its size: people can return to that as long as nothing that
 * was done since is left, on whatever page they are.
 */
export class EarlierDesigns {
  readonly #store: DesignStore;
  readonly #left: Earlier[] = [];
  /** Those that were taken back. */
  readonly #taken: Earlier[] = [];

  constructor(store: DesignStore) {
    this.#store = store;
  }

  leave(history: PageHistory, change: () => void): void {
    this.#taken.length = 0;
    this.#keep(this.#left, history, change);
  }

  canTakeBack = (history: PageHistory): boolean => this.#isNext(this.#left, history);
  canTakeAgain = (history: PageHistory): boolean => this.#isNext(this.#taken, history);

  /** Answers the steps of the open page; null when another one was open then. */
  takeBack = (history: PageHistory): PageHistory | null => this.#swap(this.#left, this.#taken, history);
  takeAgain = (history: PageHistory): PageHistory | null => this.#swap(this.#taken, this.#left, history);

  /** The design has changed: nothing that was taken back comes again. */
  forgetTaken(): void {
    this.#taken.length = 0;
  }

  /** Lets go of what can't come back any more. */
  tidy(): void {
    for (const kept of [this.#left, this.#taken])
      if (kept.at(-1)?.after !== this.#store.edits) kept.length = 0;
  }

  /** A page's steps go on counting where those of the page before ended. */
  #isNext(kept: readonly Earlier[], { position }: PageHistory): boolean {
    const last = kept.at(-1);
    return last?.after === this.#store.edits && last.history.position === position;
  }

  #keep(kept: Earlier[], history: PageHistory, change: () => void): void {
    const [document, page, before] = [this.#store.document(), this.#store.pageIndex(), this.#store.edits];
    if (!document) return;
    change();
    const [next, after] = [this.#store.pageIndex(), this.#store.edits];
    if (after !== before) kept.push({ document, page, history: history.copy(), next, before, after });
  }

  #swap(from: Earlier[], to: Earlier[], history: PageHistory): PageHistory | null {
    const last = from.pop()!;
    const wasNext = to.at(-1)?.after === this.#store.edits;
    const open = this.#store.pageIndex();
    const page = open === last.next ? last.page : open;
    this.#keep(to, history, () => this.#store.putBack(last.document, page));
    if (!wasNext) to.splice(0, to.length - 1);
    const next = from.at(-1);
    if (next?.after === last.before) next!.after = this.#store.edits;
    return last.page === this.#store.pageIndex() ? last.history : null;
  }
}
