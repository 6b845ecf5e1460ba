import { effect, inject, Injectable, untracked } from '@angular/core';
import { bleedPixels, pixelsShown } from '@vantelle/design-format';
import { isKeyboardUp } from '../../../controls/keys-and-pointer/screen-keyboard.ts';
import { DesignStore } from '../../../services/open-work/design-store.ts';
import { boardRoom, fittedZoom } from './fitted-zoom.ts';

/** How a page is shown: at a zoom, whole but never larger than it is, or as large as the board has room for. */
export type PageView = number | 'whole' | 'filling';

/** Fits the open page with its bleed into the board, where it stays fitted until somebody zooms. */
@Injectable({ providedIn: 'root' })
export class PageFit {
  readonly #store = inject(DesignStore);
  /** The zoom that fitted last. */
  #zoom: number | null = null;
  #way: 'whole' | 'filling' = 'whole';

  constructor() {
    let before = this.#store.document();
    effect(() => {
      const old = before;
      const now = this.#store.document();
      before = now;
      const isOther = old?.width !== now?.width || old?.height !== now?.height;
      // A design that comes to the board brings its own zoom.
      if (isOther && old?.id === now?.id && this.isFitted()) untracked(() => this.#fit());
    });
  }

  /** Fills the board with the page, as the person wishes. */
  fill(): void {
    this.show('filling');
  }

  view(): PageView {
    return this.isFitted() ? this.#way : this.#store.zoom();
  }

  show(view: PageView): void {
    if (typeof view === 'number') return this.#store.setZoom(view);
    this.#way = view;
    this.#fit();
  }

  isFitted(): boolean {
    return this.#zoom === this.#store.zoom();
  }

  /** The board has another size: the window has, or a panel has opened or closed beside it. */
  follow(): void {
    // A screen keyboard goes again, and the page would be tiny beside it.
    if (this.isFitted() && !isKeyboardUp()) this.#fit();
  }

  #fit(): void {
    const page = this.#store.document();
    if (!page) return;
    const most = this.#way === 'filling' ? Infinity : pixelsShown(page);
    const around = page.bleed ? 2 * bleedPixels(page) : 0;
    const seen = { width: page.width + around, height: page.height + around };
    this.#store.setZoom(fittedZoom(seen, boardRoom(), most));
    this.#zoom = this.#store.zoom();
  }
}
