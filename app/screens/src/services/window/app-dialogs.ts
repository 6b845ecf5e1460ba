import { computed, inject, Injectable, signal } from '@angular/core';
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

/** Every question to the person, the window's own and the host's: shown one at a time, first asked first shown. */
@Injectable({ providedIn: 'root' })
export class AppDialogs {
  readonly #asked = signal<readonly Asked[]>([]);
  #count = 0;
  /** The question on screen. */
  readonly current = computed(() => this.#asked().find(({ isQuiet }) => !isQuiet) ?? null);
  /** The one that waits beside the person's work. */
  readonly beside = computed(() => this.#asked().find(({ isQuiet }) => isQuiet) ?? null);

  constructor() {
    const host = inject(PLATFORM_BRIDGE);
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
    this.#asked.update((asked) => [...asked, { ...question, number }]);
  }

  /** Answers the question on screen. The next one shows first, so that whoever asks again waits behind it. */
  answer(button: number, question = this.current()): void {
    if (!question) return;
    this.#asked.update((asked) => asked.filter((one) => one !== question));
    question.done(button);
  }
}
