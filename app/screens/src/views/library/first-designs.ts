import { effect, inject, Injectable } from '@angular/core';
import type { LibraryRow } from '@vantelle/host-bridge';
import { preference } from '../../services/preferences/preferences.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { WindowState } from '../../services/window/window-state.ts';
import { LIBRARY_LOOK, type LibrarySort } from './library-look.ts';

/** Fills a large screen at once. `app/bridge/ask-ahead.ts` asks the host for as many, before the screens are loaded. */
export const PAGE = 200;

/** Designs, and how many there are in all. */
export type CountedRows = [rows: LibraryRow[] | undefined, total: number | undefined];

interface Asked {
  sort: LibrarySort;
  answer: Promise<CountedRows>;
}

/**
 * Asks for the designs that the library begins with while the window still prepares itself. Asked by the library's screen,
 * the answer would wait until the browser has painted that without them.
 */
@Injectable({ providedIn: 'root' })
export class FirstDesigns {
  readonly #host = inject(PLATFORM_BRIDGE);
  readonly #look = preference(LIBRARY_LOOK);
  #asked?: Asked;
  #deaf: (() => void)[] = [];

  constructor() {
    const { view } = inject(WindowState);
    // What is done in other views may change the library.
    effect(() => {
      if (view() !== 'library') this.#forget();
    });
  }

  ask(): void {
    const { sort } = this.#look();
    const answer = Promise.all([
      this.#host.listDesigns?.('', { limit: PAGE, offset: 0, sort }),
      this.#host.countDesigns?.('', {}),
    ]);
    // Whoever takes the answer hears of a failure.
    answer.catch(() => {});
    this.#asked = { sort, answer };
    const forget = (): void => this.#forget();
    // While somebody still types their name, covers are drawn that the answer lacks.
    const deaf = [this.#host.onDesignsChanged?.(forget), this.#host.onCoverDrawn?.(forget)];
    this.#deaf = deaf.filter((off) => off !== undefined);
  }

  /** The answer, for the first who wants it; nothing when the library may have changed since, or is wanted in another order. */
  take(sort: LibrarySort): Promise<CountedRows> | undefined {
    const asked = this.#asked;
    this.#forget();
    return asked?.sort === sort ? asked.answer : undefined;
  }

  #forget(): void {
    this.#asked = undefined;
    for (const off of this.#deaf.splice(0)) off();
  }
}
