import { computed, inject, Injectable, linkedSignal } from '@angular/core';
import { OpenPage } from '../page/open-page.ts';
import { mockupData } from './mockup-data.ts';

/** Whose design is moved by a drag, in place of its photo: a mockup that was opened for it, or one that is held still. */
@Injectable({ providedIn: 'root' })
export class Adjusting {
  readonly #page = inject(OpenPage);
  readonly #chosenId = computed(() => this.#page.selection()?.id);
  /** Another choice ends it. */
  readonly #isOpen = linkedSignal({ source: this.#chosenId, computation: () => false });

  readonly chosen = computed(() => {
    const chosen = this.#page.selection();
    const data = chosen?.count === 1 ? mockupData({ qtvMockup: chosen.mockup ?? undefined }) : null;
    return chosen && data ? { id: chosen.id, data, isLocked: chosen.locked } : null;
  });
  /** The mockup's id. */
  readonly id = computed(() => {
    // Read for every choice, or it would miss one between two of the same mockup.
    const isOpen = this.#isOpen();
    const chosen = this.chosen();
    const canBe = chosen?.data.design && !chosen.isLocked;
    return canBe && (chosen.data.pinned || isOpen) ? chosen.id : null;
  });

  set(isOpen: boolean): void {
    this.#isOpen.set(isOpen);
  }
}
