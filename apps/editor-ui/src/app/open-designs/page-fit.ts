import { effect, inject, Injectable, untracked } from '@angular/core';
import { DesignStore } from '../state/design-store.ts';
import { boardRoom, fittedZoom } from './fitted-zoom.ts';

/** Fits the open page into the board, where it stays fitted until somebody zooms. */
@Injectable({ providedIn: 'root' })
export class PageFit {
  readonly #store = inject(DesignStore);
  /** The zoom that fitted last. */
  #zoom: number | null = null;

  constructor() {
    let before = this.#store.document();
    effect(() => {
      const [old, now] = [before, this.#store.document()];
      before = now;
      const isOther = old?.width !== now?.width || old?.height !== now?.height;
      // A design that comes to the board brings its own zoom.
      if (isOther && old?.id === now?.id && this.isFitted()) untracked(() => this.fit());
    });
  }

  fit(): void {
    const page = this.#store.document();
    if (!page) return;
    this.#store.setZoom(fittedZoom(page, boardRoom()));
    this.#zoom = this.#store.zoom();
  }

  isFitted(): boolean {
    return this.#zoom === this.#store.zoom();
  }

  /** The board has another size: the window has, or a panel has opened or closed beside it. */
  follow(): void {
    if (this.isFitted()) this.fit();
  }
}
