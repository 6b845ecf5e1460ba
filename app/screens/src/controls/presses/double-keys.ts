import { TYPED_INTO } from '../key-owner.ts';

/** Within this time after a key has come up, a hand that trembles is on it again. Nobody has read anything by then. */
const AGAIN_MS = 500;

/** Enter on the board has put the caret behind a text's words: one more begins a line there, and takes nothing away. */
const typesOn = (now: Element, before: Element): boolean =>
  before.matches('body, canvas, [data-board]') &&
  now instanceof HTMLTextAreaElement &&
  now.selectionStart === now.selectionEnd;

/** Enter or Space, struck twice where it was meant once. */
export class DoubleKeys {
  #last: { key: string; target: Element; at: number } | null = null;
  #isSecond = false;

  /**
   * Whether a key is the second of two, and meets what the first one has brought or something for which `once` is
   * enough. From field to field, and from the board into its words, Enter goes as fast as it likes.
   */
  isSecond({ key, repeat, target, timeStamp }: KeyboardEvent, once: string): boolean {
    const last = key === this.#last?.key ? this.#last : null;
    if (repeat) return last !== null && this.#isSecond;
    const isNew = (now: Element, before: Element): boolean =>
      now === before
        ? now.matches(once)
        : !(now.matches(TYPED_INTO) && before.matches(TYPED_INTO)) && !typesOn(now, before);
    const presses = target instanceof Element && (key === 'Enter' || key === ' ');
    this.#isSecond = presses && last !== null && timeStamp - last.at < AGAIN_MS && isNew(target, last.target);
    if (!this.#isSecond) this.#last = presses ? { key, target, at: timeStamp } : null;
    return this.#isSecond;
  }

  /** A key comes up: however long it was held, the time counts from here. */
  release({ key, timeStamp }: KeyboardEvent): void {
    if (key === this.#last?.key && !this.#isSecond) this.#last.at = timeStamp;
  }

  /** The person has turned to something with the pointer. */
  forget(): void {
    this.#last = null;
  }
}
