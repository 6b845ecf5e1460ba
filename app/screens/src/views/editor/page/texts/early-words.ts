import { effect, inject, Injectable, untracked } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import { OpenPage } from '../open-page.ts';
import { Words } from './words.ts';

interface Early {
  words: string;
  /** Ends when the text stands on the page with its words. */
  done?: Promise<void>;
  /** What stood on the page, and what of it was chosen, when the text was asked for. */
  page: ReadonlySet<SceneObject>;
  chosen: readonly SceneObject[];
  /** What the person has chosen since then: they have turned to that, and no longer type for the text. */
  elsewhere?: readonly SceneObject[];
}

/** Words that are typed for a new text before it stands on the page. */
@Injectable({ providedIn: 'root' })
export class EarlyWords {
  readonly #page = inject(OpenPage);
  readonly #words = inject(Words);
  #early: Early | null = null;

  constructor() {
    effect(() => {
      this.#page.selection();
      untracked(() => this.#follow());
    });
  }

  /** Whether what is typed is for a new text on its way to the page. */
  isAwaited(): boolean {
    return this.#early !== null && !this.#early.elsewhere;
  }

  #follow(): void {
    const early = this.#early;
    const now = this.#page.chosen();
    // The text itself is chosen as soon as it comes.
    if (!early || now.some((element) => !early.page.has(element))) return;
    const isOther = now.some((element) => !early.chosen.includes(element));
    if (isOther || early.elsewhere) early.elsewhere = now;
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
    const page = new Set(this.#page.pageElements());
    const early: Early = { words: '', page, chosen: this.#page.chosen() };
    this.#early = early;
    early.done = this.#put(early, async () => {
      await (before ? this.#page.whenHere(before, add) : add());
    });
    return early.done;
  }

  async #put(early: Early, add: () => Promise<void>): Promise<void> {
    try {
      await add();
    } finally {
      if (this.#early === early) this.#early = null;
    }
    if (!this.#words.expectsWords()) return;
    // The key that pressed the button may still be down.
    const words = early.words.trimStart();
    if (words) this.#write(words);
    // What is typed from now on is for the next one, or for what the person has chosen.
    if (words && (this.#early || early.elsewhere)) this.#page.settle();
    if (early.elsewhere) this.#page.choose(early.elsewhere);
  }

  #write(words: string): void {
    this.#words.startTyping();
    this.#words.insertText(words);
  }
}
