import { inject, Injectable } from '@angular/core';
import { OpenPage } from '../page/open-page.ts';

const LIMIT = 15_000;

/** Waits for pages that are on their way to the board. */
@Injectable({ providedIn: 'root' })
export class StandingPage {
  readonly #page = inject(OpenPage);
  #next = Promise.withResolvers<void>();

  constructor() {
    this.#page.onPageShown(() => {
      this.#next.resolve();
      this.#next = Promise.withResolvers();
    });
  }

  /** Settles when the open page stands on the board. */
  async ready(): Promise<void> {
    const late = Promise.withResolvers<never>();
    const refuse = (): void =>
      late.reject(new Error('The page is still being drawn; try again in a moment.'));
    const timer = setTimeout(refuse, LIMIT);
    try {
      await this.#page.afterUndo();
      while (!this.#page.shownPage) {
        await Promise.race([this.#next.promise, late.promise]);
        await this.#page.afterUndo();
      }
    } finally {
      clearTimeout(timer);
    }
  }
}
