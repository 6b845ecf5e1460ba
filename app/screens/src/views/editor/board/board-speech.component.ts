import { Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { realUnits } from '../../../controls/words-and-numbers/real-units.ts';
import { OpenPage } from '../page/open-page.ts';
import { overlapsInWords } from './overlaps.ts';
import { spoken, type Heard } from './spoken.ts';

/** A command changes several things at once, and a held key many: what they come to is said when they rest. */
const REST_MS = 200;

/** Says what is chosen on the page, and what a command did there. It stays: readers of screens miss what comes together with its words. */
@Component({
  selector: 'pellu-board-speech',
  template: `<p class="only-heard" role="status">{{ words() }}</p>`,
})
export class BoardSpeech {
  readonly #page = inject(OpenPage);
  protected readonly words = signal('');
  readonly #units = computed(() => realUnits(this.#page.store.document()));
  readonly #heardNow = computed<Heard>(() => ({
    page: this.#page.store.pageToken(),
    number: this.#page.store.pageIndex() + 1,
    pages: this.#page.store.pageCount(),
    units: this.#units(),
    step: this.#page.historyStep(),
    rows: this.#page.layers(),
    chosen: this.#page.selection(),
  }));
  #heard = untracked(this.#heardNow);
  /** What was said last of how elements lie over each other. */
  readonly #overlaps = new Map<string, string>();

  constructor() {
    effect((onCleanup) => {
      const now = this.#heardNow();
      const timer = setTimeout(() => this.#say(now), REST_MS);
      onCleanup(() => clearTimeout(timer));
    });
  }

  /** What is typed is heard from the field behind the text. */
  #say(now: Heard): void {
    // Elements that are still being drawn aren't added by anybody.
    if (this.#page.shownPage === null) return;
    if (now.page !== this.#heard.page) this.#overlaps.clear();
    const isTyping = this.#page.isEditingText();
    const earlier = this.#heard.rows;
    const words = isTyping ? '' : spoken(this.#heard, now);
    // What arrows or the pointer move becomes a step only later, and that tells where it has come from here.
    const isUnderWay = !words && !isTyping && now.page === this.#heard.page && now.step === this.#heard.step;
    if (!isUnderWay) this.#heard = now;
    if (!words) return;
    const chosen = this.#page.selection()?.id;
    // After the name of another element that has come or gone, "It" would be that one.
    const stayed = earlier.length === now.rows.length ? undefined : earlier.find(({ id }) => id === chosen);
    const all = words + this.#newOverlaps(chosen, stayed?.label ?? 'It');
    // The same words once more are new only if something about them is.
    this.words.update((before) => (before === all ? `${all}\u00a0` : all));
  }

  /** What the chosen element covers, unless that was heard of it before; also that it has come away from the others. */
  #newOverlaps(chosen: string | undefined, subject: string): string {
    if (!chosen) return '';
    const words = overlapsInWords(this.#page);
    const isHeard = (this.#overlaps.get(chosen) ?? '') === words;
    this.#overlaps.set(chosen, words);
    if (isHeard) return '';
    return words ? overlapsInWords(this.#page, subject) : `. ${subject} no longer overlaps anything`;
  }
}
