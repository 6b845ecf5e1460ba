import type { WritableSignal } from '@angular/core';

/** A change shown for trying, with its way back: a font under the pointer, a playing animation. */
export interface TryOut {
  putBack(): void;
}

/** The try-outs that are showing. Ending them leaves the design as saved as it was before, unless it was changed meanwhile. */
export class TryOuts {
  readonly #dirty: WritableSignal<boolean>;
  readonly #running = new Set<TryOut>();
  #wasClean = false;

  constructor(dirty: WritableSignal<boolean>) {
    this.#dirty = dirty;
  }

  add(tryOut: TryOut): void {
    if (!this.#running.size) this.#wasClean = !this.#dirty();
    this.#running.add(tryOut);
  }

  strike(tryOut: TryOut): void {
    this.#running.delete(tryOut);
  }

  /** The design has changed for good. */
  changed(): void {
    this.#wasClean = false;
  }

  /** Puts back one try-out, or all of them. */
  end(...only: TryOut[]): void {
    const ending = (only.length ? only : [...this.#running]).filter((tryOut) => this.#running.delete(tryOut));
    for (const tryOut of ending) tryOut.putBack();
    if (ending.length && !this.#running.size && this.#wasClean) this.#dirty.set(false);
  }
}
