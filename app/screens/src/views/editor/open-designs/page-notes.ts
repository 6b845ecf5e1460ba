import { effect, inject, Injectable, untracked } from '@angular/core';
import { WindowState } from '../../../services/window/window-state.ts';
import { DesignStore } from '../../../services/open-work/design-store.ts';

/** Says something about the pages of the open design, until their number changes or another view takes the editor's place. */
@Injectable({ providedIn: 'root' })
export class PageNotes {
  readonly #store = inject(DesignStore);
  readonly #state = inject(WindowState);
  #said = { text: '', pages: 0 };

  constructor() {
    effect(() => {
      const pages = this.#store.pageCount();
      untracked(() => pages !== this.#said.pages && this.#takeBack());
    });
    this.#state.onLeaveEditor(() => this.#takeBack());
  }

  #takeBack(): void {
    if (this.#said.text === this.#state.status()) this.#state.say('');
  }

  say(text: string): void {
    this.#said = { text, pages: this.#store.pageCount() };
    this.#state.say(text);
  }
}
