import { DOCUMENT } from '@angular/common';
import { DestroyRef, inject, Injectable } from '@angular/core';
import { DesignTabs } from './design-tabs.ts';
import { RecoveryCopies } from './recovery-copies.ts';
import { SaveQueue } from './save-queue.ts';

/** Keeps the window open while a design has unsaved changes, until the person has said what becomes of them. */
@Injectable({ providedIn: 'root' })
export class WindowClosing {
  readonly #window = inject(DOCUMENT).defaultView!;
  readonly #tabs = inject(DesignTabs);
  readonly #recovery = inject(RecoveryCopies);
  readonly #saves = inject(SaveQueue);
  #asking = false;

  constructor() {
    const closing = (event: Event): void => this.#hold(event);
    this.#window.addEventListener('beforeunload', closing);
    inject(DestroyRef).onDestroy(() => this.#window.removeEventListener('beforeunload', closing));
  }

  #hold(event: Event): void {
    const isUnsaved = this.#tabs.tabs().some((tab) => this.#tabs.tabDirty(tab));
    if (!isUnsaved && !this.#saves.busy()) return;
    event.preventDefault();
    // Whoever closes the window all the same finds the changes in the recovery offer.
    void this.#recovery.write();
    void this.#ask();
  }

  async #ask(): Promise<void> {
    if (this.#asking) return;
    this.#asking = true;
    const mayClose = await this.#tabs.closeAllTabs().finally(() => (this.#asking = false));
    if (mayClose) this.#window.close();
  }
}
