import { inject, Injectable } from '@angular/core';
import { CanvasBridge } from '../canvas-bridge.ts';

interface Early {
  words: string;
  /** Ends when the text stands on the page with its words. */
  done?: Promise<void>;
}

/** Words that are typed for a new text before it stands on the page. */
@Injectable({ providedIn: 'root' })
export class EarlyWords {
  readonly #bridge = inject(CanvasBridge);
  #early: Early | null = null;

  /** Whether a new text is on its way to the page. */
  isAwaited(): boolean {
    return this.#early !== null;
  }

  type(key: string): void {
    const { words } = this.#early!;
    const left = key === 'Backspace' ? Array.from(words).slice(0, -1).join('') : words;
    this.#early!.words = left + ({ Backspace: '', Enter: '\n' }[key] ?? key);
  }

  /**
   * Puts a new text on the page; what is typed meanwhile takes the place of its sample words. One after the other: two
   * that come at once would get each other's words and sizes.
   */
  collect(add: () => Promise<void>): Promise<void> {
    const before = this.#early?.done?.catch(() => {});
    const early: Early = { words: '' };
    this.#early = early;
    early.done = this.#put(early, async () => {
      await (before ? this.#bridge.whenHere(before, add) : add());
    });
    return early.done;
  }

  async #put(early: Early, add: () => Promise<void>): Promise<void> {
    try {
      await add();
    } finally {
      if (this.#early === early) this.#early = null;
    }
    // The key that pressed the button may still be down.
    const words = early.words.trimStart();
    if (!words || !this.#bridge.expectsWords()) return;
    this.#bridge.startTyping();
    this.#bridge.insertText(words);
    // What is typed from now on is for the next one.
    if (this.#early) this.#bridge.settle();
  }
}
