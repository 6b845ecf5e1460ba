import { DOCUMENT } from '@angular/common';
import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import type { Question } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../host/platform.ts';

/** A question with what receives the index of the chosen button. */
export type AppQuestion = Omit<Question, 'id'> & { done(button: number): void };

/** A question as it waits or shows, told apart from every other by its number. */
type Asked = AppQuestion & { number: number };

export interface Confirmation {
  title: string;
  message: string;
  detail?: string;
  /** The label of the button that goes ahead. */
  ok: string;
  cancel?: string;
  /** It can't be taken back. */
  danger?: boolean;
}

/** What tells whether the person is writing: a letter that comes into a field, until a key or a press does something else. */
const HANDS = ['input', 'keydown', 'pointerdown'] as const;

/**
 * Every question to the person, the window's own and the host's: shown one at a time, first asked first shown. One that comes while
 * they write waits beside their work: on screen, it would take their letters, and the next blank would answer it.
 */
@Injectable({ providedIn: 'root' })
export class AppDialogs {
  readonly #asked = signal<readonly Asked[]>([]);
  #count = 0;
  #areWriting = false;
  /** The question on screen. */
  readonly current = computed(() => this.#asked().find(({ isQuiet }) => !isQuiet) ?? null);
  /** The one that waits beside the person's work. */
  readonly beside = computed(() => this.#asked().find(({ isQuiet }) => isQuiet) ?? null);

  constructor() {
    const host = inject(PLATFORM_BRIDGE);
    const window = inject(DOCUMENT).defaultView!;
    const hear = (event: Event): void => void (this.#areWriting = event instanceof InputEvent);
    for (const type of HANDS) window.addEventListener(type, hear, true);
    inject(DestroyRef).onDestroy(() => {
      for (const type of HANDS) window.removeEventListener(type, hear, true);
    });
    host.onAsk?.(({ id, ...question }) =>
      this.show({ ...question, done: (button) => void host.answerAsk?.(id, button) }),
    );
  }

  /** True when the person goes ahead. */
  confirm({ title, message, detail = '', ok, cancel = 'Cancel', danger }: Confirmation): Promise<boolean> {
    return new Promise((resolve) => {
      this.show({
        type: danger ? 'warning' : 'question',
        title,
        message,
        detail,
        buttons: [cancel, ok],
        defaultId: danger ? 0 : 1,
        cancelId: 0,
        done: (button) => resolve(button === 1),
      });
    });
  }

  show(question: AppQuestion): void {
    const number = ++this.#count;
    const isQuiet = question.isQuiet || this.#areWriting;
    this.#asked.update((asked) => [...asked, { ...question, isQuiet, number }]);
  }

  /** Answers the question on screen. The next one shows first, so that whoever asks again waits behind it. */
  answer(button: number, question = this.current()): void {
    if (!question) return;
    this.#asked.update((asked) => asked.filter((one) => one !== question));
    question.done(button);
  }
}
