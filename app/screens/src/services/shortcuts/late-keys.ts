import { modPressed } from '../../controls/keys-and-pointer/keys.ts';
import type { TypedWords } from './shortcut.service.ts';

const isLetter = (event: KeyboardEvent): boolean => /^.$/u.test(event.key) && !modPressed(event);

/**
 * Keys that are pressed before what they mean is there, such as the page that was turned to or the next cell of a table. They
 * act once it is, in their order.
 */
export class LateKeys {
  #keys: KeyboardEvent[] = [];
  #isActing = false;

  /** Whether a key has to wait for others that came before it. */
  areBefore(): boolean {
    return this.#keys.length > 0 && !this.#isActing;
  }

  add(key: KeyboardEvent): void {
    const last = this.#keys.at(-1);
    if (key.key === 'Backspace' && last && isLetter(last)) this.#keys.pop();
    else this.#keys.push(key);
  }

  /** The person has turned to something else. */
  forget(): void {
    this.#keys = [];
  }

  /** Lets them act until one of them turns to something that isn't there yet, either. */
  goOn(isAwaited: () => boolean, typing?: TypedWords): void {
    this.#isActing = true;
    while (this.#keys.length && !isAwaited()) {
      const key = this.#keys.shift()!;
      const isLeft = document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', key));
      // The browser writes only what is typed now.
      if (isLeft && typing?.isEditingText() && (isLetter(key) || key.key === 'Enter'))
        typing.typeLetter(key.key === 'Enter' ? '\n' : key.key);
    }
    this.#isActing = false;
  }
}
