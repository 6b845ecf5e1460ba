import { inject } from '@angular/core';
import { OpenPage } from '../page/open-page.ts';
import { ContextActions } from '../page-menu/context-actions.ts';
import { Board } from './board.ts';
import { chooseUnderPointer, clickTypedText, isFromKey, menuPlace } from './right-click.ts';

/** Opens the page's menu: at a right click for what lies there, with the menu key for what is chosen. */
export class BoardMenu {
  readonly #board = inject(Board);
  readonly #page = inject(OpenPage);
  readonly #actions = inject(ContextActions);

  /** Somebody asked for a menu on the board. */
  open(event: MouseEvent): void {
    event.preventDefault();
    if (isFromKey(event)) {
      event.stopPropagation();
      if (event.isTrusted) this.#askAtChoice();
      else void this.#actions.open();
      return;
    }
    if (clickTypedText(this.#page, event)) return;
    void this.#actions.open(chooseUnderPointer(this.#page, event));
  }

  /** Somebody asked for a menu anywhere: the menu key is for the page, also while nothing has the focus. */
  hearKey(event: MouseEvent): void {
    // Without a focus, as after typing, the browser asks whatever stands in the window's corner.
    const isForPage = document.activeElement === document.body || document.activeElement === null;
    const isShown = this.#board.stage()?.checkVisibility({ visibilityProperty: true });
    if (!isForPage || !isFromKey(event) || !isShown) return;
    event.preventDefault();
    this.#askAtChoice();
  }

  /** The window shows a menu where it was asked for: what is chosen asks for its own. */
  #askAtChoice(): void {
    const stage = this.#board.stage()!;
    const { x, y } = menuPlace(this.#board, this.#page, stage);
    stage.dispatchEvent(
      // A mouse event can't say that no button was pressed.
      new PointerEvent('contextmenu', {
        clientX: x,
        clientY: y,
        button: -1,
        bubbles: true,
        cancelable: true,
      }),
    );
  }
}
