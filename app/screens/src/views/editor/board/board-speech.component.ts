import { Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { CanvasBridge } from '../page/canvas-bridge.ts';
import { spoken, type Heard } from './spoken.ts';

/** A command changes several things at once, and a held key many: what they come to is said when they rest. */
const REST_MS = 200;

/** Says what is chosen on the page, and what a command did there. It stays: readers of screens miss what comes together with its words. */
@Component({
  selector: 'pellu-board-speech',
  template: `<p class="only-heard" role="status">{{ words() }}</p>`,
})
export class BoardSpeech {
  readonly #bridge = inject(CanvasBridge);
  protected readonly words = signal('');
  readonly #page = computed<Heard>(() => ({
    page: this.#bridge.store.pageToken(),
    step: this.#bridge.historyStep(),
    rows: this.#bridge.layers(),
    chosen: this.#bridge.selection(),
  }));
  #heard = untracked(this.#page);

  constructor() {
    effect((onCleanup) => {
      const now = this.#page();
      const timer = setTimeout(() => this.#say(now), REST_MS);
      onCleanup(() => clearTimeout(timer));
    });
  }

  /** What is typed is heard from the field behind the text. */
  #say(now: Heard): void {
    const words = this.#bridge.isEditingText() ? '' : spoken(this.#heard, now);
    this.#heard = now;
    if (words) this.words.set(words);
  }
}
