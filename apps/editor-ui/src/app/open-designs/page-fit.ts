import { effect, inject, Injectable, untracked } from '@angular/core';
import { DesignStore } from '../state/design-store.ts';
import { narrow } from '../ui/narrow.ts';
import { boardRoom, fittedZoom } from './fitted-zoom.ts';

const windowSize = (): string => `${window.innerWidth} ${window.innerHeight}`;

/** Fits the open page into the board, where it stays fitted until somebody zooms. */
@Injectable({ providedIn: 'root' })
export class PageFit {
  readonly #store = inject(DesignStore);
  /** The zoom that fitted last, and the window that it was for; none where the board was still to come. */
  #zoom: number | null = null;
  #window = '';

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
    const room = boardRoom();
    this.#store.setZoom(fittedZoom(page, room));
    this.#zoom = this.#store.zoom();
    this.#window = room.isEstimated ? '' : windowSize();
  }

  isFitted(): boolean {
    return this.#zoom === this.#store.zoom();
  }

  /** The board has another size. A panel that opens beside it leaves the page alone; on a phone it takes half the board. */
  follow(): void {
    if (this.isFitted() && (narrow() || this.#window !== windowSize())) this.fit();
  }
}
