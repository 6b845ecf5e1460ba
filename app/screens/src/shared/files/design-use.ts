import { computed, inject, Injectable } from '@angular/core';
import { OpenWorks } from '../../services/open-work/open-works.ts';
import { DesignStore } from '../../services/open-work/design-store.ts';
import { OnBoard } from '../../services/open-work/on-board.ts';
import { usedIn, type Used } from './used-in.ts';

/** What the open document uses at this moment, saved or not. */
@Injectable({ providedIn: 'root' })
export class DesignUse {
  readonly #works = inject(OpenWorks);
  readonly #store = inject(DesignStore);
  readonly #board = inject(OnBoard);
  /** Pages are never changed in place, so each record is read once. */
  readonly #read = new WeakMap<object, Used>();

  /** Worked out when it is read, and again after each step on the page. */
  readonly now = computed<Used>(() => {
    const studio = this.#works.current()?.record?.();
    return studio ? this.#usedIn(studio) : this.#onBoard();
  });

  readonly #onBoard = computed<Used>(() => {
    this.#board.page?.historyStep();
    const { pages = [], music, fonts = {} } = this.#store.document() ?? {};
    const open = this.#store.pageIndex();
    // Looking at the page leaves alone what is being tried out on it.
    const live = this.#board.page?.lastPage();
    const parts = pages.map((page, index) => (index === open && live ? usedIn(live) : this.#usedIn(page)));
    if (music) parts.push(this.#usedIn(music));
    return {
      hashes: new Set(parts.flatMap(({ hashes }) => [...hashes])),
      fonts: new Set([...parts.flatMap((part) => [...part.fonts]), ...Object.keys(fonts)]),
      shapeSvgs: parts.flatMap(({ shapeSvgs }) => shapeSvgs),
    };
  });

  #usedIn(record: object): Used {
    const used = this.#read.get(record) ?? usedIn(record);
    this.#read.set(record, used);
    return used;
  }
}
