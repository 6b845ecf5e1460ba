import { inject, Injectable } from '@angular/core';
import { Hands } from '../../services/tool-calls/hands.ts';
import { OpenPage } from './page/open-page.ts';
import { ToolInHand } from './tools/tool-in-hand.ts';

/** Whether the person is in the middle of something on the page: whoever changes it under their hands asks here first. */
@Injectable({ providedIn: 'root' })
export class AtWork {
  readonly #page = inject(OpenPage);
  readonly #hands = inject(Hands);
  readonly #tools = inject(ToolInHand);

  /** `element`: only what has to do with that one would be lost. */
  isBusy(element = this.#page.activeObject()): boolean {
    const hands = this.#hands;
    // A crop, a curve or a drawing grows from press to press.
    if (hands.arePressing || this.#tools.name() !== null) return true;
    const isTyping = hands.areTypingIn(this.#page.typedField()) || hands.areFillingIn;
    return isTyping && element === this.#page.activeObject();
  }
}
