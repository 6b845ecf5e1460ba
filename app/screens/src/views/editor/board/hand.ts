/*
 * Key events set whether the hand is ready, and a press on the board then becomes a drag that
 * scrolls the stage. The middle button needs no key. A pan that has begun goes on until its own
 * end, even if the space bar is released first.
 */
import { DestroyRef, inject, signal, type Signal } from '@angular/core';
import { dialogShown } from '../../../controls/keys-and-pointer/keys.ts';
import { OpenPage } from '../page/open-page.ts';
import { keyOwner } from '../../../controls/keys-and-pointer/key-owner.ts';
import { Board, HAND_PLACE, type Drag } from './board.ts';

/** Moves the page under the window while the space bar is held, or with the middle button. */
export class Hand {
  readonly #board = inject(Board);
  readonly #page = inject(OpenPage);
  readonly #ready = signal(false);
  readonly #panning = signal(false);

  readonly ready: Signal<boolean> = this.#ready.asReadonly();
  readonly panning: Signal<boolean> = this.#panning.asReadonly();

  constructor() {
    const remove = this.#board.presses.add(
      (event) => (this.#ready() || event.button === 1 ? this.#pan(event) : null),
      HAND_PLACE,
    );
    inject(DestroyRef).onDestroy(remove);
  }

  key(event: KeyboardEvent): void {
    if (event.code !== 'Space') return;
    if (event.type === 'keyup') this.#ready.set(false);
    else if (this.#canGrab(event)) {
      // Otherwise the space bar would also scroll, as browsers do by default.
      event.preventDefault();
      this.#ready.set(true);
    }
  }

  letGo(): void {
    this.#ready.set(false);
  }

  #canGrab(event: KeyboardEvent): boolean {
    const { target } = event;
    // Space has its own meaning while text is edited, in a dialog or on a focused button.
    if (keyOwner(event) || this.#page.isEditingText() || dialogShown()) return false;
    return !(target instanceof Element && target.closest('button, a, summary, [data-own-arrows]'));
  }

  #pan(press: PointerEvent): Drag {
    const stage = this.#board.stage()!;
    const { scrollLeft, scrollTop } = stage;
    this.#panning.set(true);
    return {
      // Counted from where the press began, so steps do not add up errors: from 500, moving 40 to
      // the right scrolls to 460.
      move: ({ clientX, clientY }) =>
        stage.scrollTo(scrollLeft - clientX + press.clientX, scrollTop - clientY + press.clientY),
      end: () => this.#panning.set(false),
    };
  }
}
