import type { Page } from '@vantelle/design-format';
import type { DesignStore } from '../design-store.ts';
import type { PageHistory } from './page-history.ts';

interface AddedPage {
  /** The store's token of the page, as long as it is open. */
  token: string | null;
  /** The same of the page that was open before. */
  from: string | null;
  /** What stood on that page: it finds the page again. */
  elements: Page['elements'];
  /** The steps of that page. */
  history: PageHistory;
}

interface TakenPage {
  page: Page;
  history: PageHistory;
  /** The token that the page had, and that of the page that is open in its place. */
  token: string | null;
  on: string | null;
  at: number;
}

/**
 * Pages that were added and can be taken back, as long as they are open and nothing that was done on them is left. Each
 * change answers the steps of the page that it opens.
 */
export class AddedPages {
  readonly #store: DesignStore;
  readonly #added: AddedPage[] = [];
  readonly #taken: TakenPage[] = [];

  constructor(store: DesignStore) {
    this.#store = store;
  }

  add(history: PageHistory, add: (store: DesignStore) => void): void {
    const [from, before] = [this.#store.pageToken(), this.#store.page()];
    if (!before) return;
    add(this.#store);
    const token = this.#store.pageToken();
    this.#added.push({ token, from, elements: before.elements, history: history.copy() });
  }

  canTakeBack({ position }: PageHistory): boolean {
    const last = this.#added.at(-1);
    return last !== undefined && last.token === this.#store.pageToken() && position <= last.history.position;
  }

  takeBack(history: PageHistory): PageHistory | null {
    if (!this.canTakeBack(history)) return null;
    const last = this.#added.pop()!;
    const page = this.#store.takeOpenPage(({ elements }) => elements === last.elements);
    if (!page) return null;
    const on = this.#store.pageToken();
    this.#taken.push({ page, history, token: last.token, on, at: last.history.position });
    const before = this.#added.at(-1);
    if (before?.token === last.from) before!.token = on;
    return last.history;
  }

  canAddAgain({ position }: PageHistory): boolean {
    const last = this.#taken.at(-1);
    return last !== undefined && last.on === this.#store.pageToken() && position === last.at;
  }

  addAgain(history: PageHistory): PageHistory | null {
    if (!this.canAddAgain(history)) return null;
    const last = this.#taken.pop()!;
    this.add(history, (store) => store.insertPage(last.page));
    const next = this.#taken.at(-1);
    if (next?.on === last.token) next!.on = this.#store.pageToken();
    return last.history;
  }

  /** The design has changed: nothing that was taken back comes again. */
  forgetTaken(): void {
    this.#taken.length = 0;
  }

  /** Another page has been opened: what was added before stays. */
  opened(token: string | null): void {
    if (this.#added.at(-1)?.token !== token) this.#added.length = 0;
    if (this.#taken.at(-1)?.on !== token) this.#taken.length = 0;
  }
}
