import type { DesignStore, OpenDocument } from '../design-store.ts';
import type { PageHistory } from './page-history.ts';

interface OtherSize {
  document: OpenDocument;
  /** The page that was open at that size, and its steps. */
  page: number;
  history: PageHistory;
  /** The store's edits before and after the design left this size. */
  before: number;
  after: number;
}

/**
 * The sizes that the design had before, with all that was on its pages: people can return to them as long as nothing
 * that was done since is left, on whatever page they are.
 */
export class EarlierSizes {
  readonly #store: DesignStore;
  readonly #left: OtherSize[] = [];
  /** Those that were taken back. */
  readonly #taken: OtherSize[] = [];

  constructor(store: DesignStore) {
    this.#store = store;
  }

  leave(history: PageHistory, resize: () => void): void {
    this.#taken.length = 0;
    this.#keep(this.#left, history, resize);
  }

  canTakeBack = (history: PageHistory): boolean => this.#isNext(this.#left, history);
  canTakeAgain = (history: PageHistory): boolean => this.#isNext(this.#taken, history);

  /** Answers the steps of the open page; null when another one was open at that size. */
  takeBack = (history: PageHistory): PageHistory | null => this.#swap(this.#left, this.#taken, history);
  takeAgain = (history: PageHistory): PageHistory | null => this.#swap(this.#taken, this.#left, history);

  /** The design has changed: no size that was taken back comes again. */
  forgetTaken(): void {
    this.#taken.length = 0;
  }

  /** Lets go of what can't come back any more. */
  tidy(): void {
    for (const sizes of [this.#left, this.#taken])
      if (sizes.at(-1)?.after !== this.#store.edits) sizes.length = 0;
  }

  /** A page's steps go on counting where those of the page before ended. */
  #isNext(sizes: readonly OtherSize[], { position }: PageHistory): boolean {
    const last = sizes.at(-1);
    return last?.after === this.#store.edits && last.history.position === position;
  }

  #keep(sizes: OtherSize[], history: PageHistory, change: () => void): void {
    const [document, page, before] = [this.#store.document(), this.#store.pageIndex(), this.#store.edits];
    if (!document) return;
    change();
    sizes.push({ document, page, history: history.copy(), before, after: this.#store.edits });
  }

  #swap(from: OtherSize[], to: OtherSize[], history: PageHistory): PageHistory | null {
    const last = from.pop()!;
    const wasNext = to.at(-1)?.after === this.#store.edits;
    this.#keep(to, history, () => this.#store.putBack(last.document));
    if (!wasNext) to.splice(0, to.length - 1);
    const next = from.at(-1);
    if (next?.after === last.before) next!.after = this.#store.edits;
    return last.page === this.#store.pageIndex() ? last.history : null;
  }
}
