import { inject, Injectable } from '@angular/core';
import { CanvasBridge } from '../canvas-bridge.ts';

/** Words that are typed for a new text before it stands on the page. */
@Injectable({ providedIn: 'root' })
export class EarlyWords {
  readonly #bridge = inject(CanvasBridge);
  #early: { words: string } | null = null;

  /** Whether a new text is on its way to the page. */
  isAwaited(): boolean {
    return this.#early !== null;
  }

  type(key: string): void {
    const { words } = this.#early!;
    const left = key === 'Backspace' ? Array.from(words).slice(0, -1).join('') : words;
    this.#early!.words = left + ({ Backspace: '', Enter: '\n' }[key] ?? key);
  }

  /** Puts a new text on the page; what is typed meanwhile takes the place of its sample words. */
  async collect(add: () => Promise<void>): Promise<void> {
    const early = { words: '' };
    this.#early = early;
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
  }
}
