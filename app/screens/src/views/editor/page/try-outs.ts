import { inject, Injectable } from '@angular/core';
import { DesignStore } from '../../../services/open-work/design-store.ts';

/** A change shown for trying, with its way back: a font under the pointer, a playing animation. */
export interface TryOut {
  putBack(): void;
  /** Keeps what shows now; the answer shows it again after it was put back. */
  keep(): () => void;
}

/** The innermost thing that the pointer is on. */
const pointedAt = (): Element | undefined => [...document.querySelectorAll(':hover')].at(-1);

/**
 * The try-outs that are showing, until what the pointer rests on is gone: no event tells that a panel closes under it. Ending
 * them leaves the design as saved as it was before, unless it was changed meanwhile.
 */
@Injectable({ providedIn: 'root' })
export class TryOuts {
  readonly #dirty = inject(DesignStore).dirty;
  readonly #running = new Set<TryOut>();
  #wasClean = false;
  #isPuttingBack = false;
  #pointed: Element | undefined;
  /** The one that is being put on the page just now. */
  #beginning: TryOut | null = null;
  readonly #closing = new MutationObserver(() => {
    if (this.#pointed?.isConnected === false) this.end();
  });

  /** Whether what changes on the page now is only for trying, or for putting back what was. */
  get areRunning(): boolean {
    return this.#isPuttingBack || this.#running.size > 0;
  }

  add<Result>(tryOut: TryOut, show: () => Result): Result {
    if (!this.#running.size) this.#begin();
    this.#pointed = pointedAt();
    this.#running.add(tryOut);
    this.#beginning = tryOut;
    try {
      return show();
    } finally {
      this.#beginning = null;
    }
  }

  /**
   * For something that is waited for from now on: tells whether it is still wanted once it has come. What a try-out asked for
   * isn't after its end. Anything else ends those that are showing, or they would take it back with them.
   */
  awaiting(): () => boolean {
    const tryOut = this.#beginning;
    return () => {
      if (tryOut) return this.#running.has(tryOut);
      this.end();
      return true;
    };
  }

  #begin(): void {
    this.#wasClean = !this.#dirty();
    this.#closing.observe(document.body, { childList: true, subtree: true });
  }

  /** The design has changed for good. */
  changed(): void {
    this.#wasClean = false;
  }

  /** Puts back one try-out, or all of them. */
  end(...only: TryOut[]): void {
    const ending = (only.length ? only : [...this.#running]).filter((tryOut) => this.#running.delete(tryOut));
    if (!ending.length) return;
    if (!this.#running.size) this.#closing.disconnect();
    // The design may have been saved while they were showing.
    const isClean = !this.#dirty();
    this.#putBack(ending);
    if (isClean || (!this.#running.size && this.#wasClean)) this.#dirty.set(false);
  }

  /** Reads the page as it is without them; they go on showing. */
  without<Result>(read: () => Result): Result {
    if (!this.#running.size) return read();
    const isDirty = this.#dirty();
    const kept = [...this.#running].map((tryOut) => tryOut.keep());
    this.#putBack([...this.#running]);
    try {
      return read();
    } finally {
      for (const showAgain of kept) showAgain();
      this.#dirty.set(isDirty);
    }
  }

  #putBack(tryOuts: readonly TryOut[]): void {
    this.#isPuttingBack = true;
    try {
      for (const tryOut of tryOuts) tryOut.putBack();
    } finally {
      this.#isPuttingBack = false;
    }
  }
}
