import { TYPED_INTO } from '../../controls/key-owner.ts';
import { dialogShown, modPressed } from '../../controls/keys.ts';
import type { KeyScreen } from './shortcut.service.ts';

/** After this time without what they wait for, the keyboard has to work again. */
const LONGEST_MS = 30_000;

/** What the browser does with a key in a field, if it is a real one. */
const EDITS: Readonly<Record<string, string>> = {
  Enter: 'insertLineBreak',
  Backspace: 'delete',
  Delete: 'forwardDelete',
};
/** The same with the command modifier. */
const COPIES: Readonly<Record<string, string>> = { c: 'copy', x: 'cut' };

/** Does what the key does where the keyboard is now. */
function strike(key: KeyboardEvent): void {
  const focused = (): Element => document.activeElement ?? document.body;
  const isLeft = focused().dispatchEvent(new KeyboardEvent('keydown', key));
  if (isLeft && focused().matches(TYPED_INTO)) {
    const edit = modPressed(key) ? COPIES[key.key.toLowerCase()] : EDITS[key.key];
    if (edit) document.execCommand(edit);
    else if (/^.$/u.test(key.key) && !modPressed(key)) document.execCommand('insertText', false, key.key);
  }
  focused().dispatchEvent(new KeyboardEvent('keyup', key));
}

/** Keys that are pressed before what they mean is there, such as the page that was turned to. They act once it is, in their order. */
export class LateKeys {
  #keys: KeyboardEvent[] = [];
  /** The screen that they are for, and what they wait for there. */
  #screen: KeyScreen | undefined;
  #awaited: string | null = null;
  /** When the first of them came, or the last one acted. */
  #since = 0;
  /** One of them acts now. */
  isActing = false;

  /** Whether a key has to wait for others that came before it. */
  areBefore({ timeStamp }: KeyboardEvent): boolean {
    if (timeStamp - this.#since > LONGEST_MS) this.#keys = [];
    return this.#keys.length > 0 && !this.isActing;
  }

  /**
   * Whether the browser has yet to tell the letter of a key. Without a field the key after an accent knows nothing of it; what
   * they make is heard with the `keypress` that follows.
   */
  isAccented(event: KeyboardEvent): boolean {
    const isLetter = /^.$/u.test(event.key) && !modPressed(event);
    const hasAccent = this.#keys.some(({ key }) => key === 'Dead');
    return isLetter && hasAccent && this.areBefore(event) && !(event.target as Element).matches(TYPED_INTO);
  }

  add(key: KeyboardEvent, screen: KeyScreen, awaited: string | null): void {
    if (!this.#keys.length) [this.#screen, this.#awaited, this.#since] = [screen, awaited, key.timeStamp];
    this.#keys.push(key);
  }

  /** Lets them act until one of them turns to something that isn't there yet, either. */
  goOn(screen: KeyScreen | undefined, awaited: () => string | null): void {
    while (this.#keys.length) {
      const now = awaited();
      if (screen !== this.#screen || (now && this.#awaited && now !== this.#awaited) || this.#isElsewhere())
        this.#keys = [];
      if (now !== null || !this.#keys.length) return;
      this.#since = performance.now();
      this.isActing = true;
      strike(this.#keys.shift()!);
      this.isActing = false;
      this.#awaited = awaited();
    }
  }

  /** Whether the person has turned to a field or a dialog meanwhile, for which the keys weren't meant. */
  #isElsewhere(): boolean {
    const field = document.activeElement;
    const isOther = field !== this.#screen?.typing?.typedField() && !field?.matches('[data-board]');
    return dialogShown() || (isOther && !!field?.matches(TYPED_INTO));
  }
}
