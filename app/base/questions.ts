import { whole } from '@vantelle/design-format';
import type { AppWindow, Dialogs, Question as BoxOptions } from '@vantelle/desktop';
import type { Question } from '@vantelle/host-bridge';

/** How long an early question waits for the window before the system draws it. */
const ASK_WAIT_MS = 8000;

export type AppQuestion = BoxOptions & Pick<Question, 'isQuiet'>;

interface Pending {
  resolve(button: number): void;
  buttons: number;
  cancelId: number;
}

/** Asks the person in a box of the application's own style, or in one of the system's while no window can draw it. */
export class Questions {
  readonly #dialogs: Pick<Dialogs, 'ask'>;
  readonly #window: () => AppWindow | null;
  readonly #waitMs: number;
  readonly #asking = new Map<number, Pending>();
  readonly #waiting = new Set<() => void>();
  #ready = false;
  #sequence = 0;

  constructor(dialogs: Pick<Dialogs, 'ask'>, window: () => AppWindow | null, waitMs = ASK_WAIT_MS) {
    this.#dialogs = dialogs;
    this.#window = window;
    this.#waitMs = waitMs;
  }

  /** Answers the index of the chosen button; a question whose window goes away counts as cancelled. */
  askInApp = async (options: AppQuestion): Promise<{ response: number }> => {
    if (!this.#ready && this.#usable()) await this.#untilReady();
    const window = this.#usable();
    if (!this.#ready || !window) return { response: await this.#dialogs.ask(options) };
    const question = this.#form(options);
    const answer = new Promise<number>((resolve) => {
      this.#asking.set(question.id, {
        resolve,
        buttons: question.buttons.length,
        cancelId: question.cancelId,
      });
    });
    if (!question.isQuiet) await window.focus().catch(() => {});
    window.send('app:ask', question);
    return { response: await answer };
  };

  /** The window has said that it can draw questions. */
  windowIsReady = (): void => {
    this.#ready = true;
    for (const go of this.#waiting) go();
    this.#waiting.clear();
  };

  /** The window's answer. An answer that names no button counts as cancelling. */
  answer = (id: unknown, button: unknown): void => {
    const pending = this.#asking.get(Number(id));
    if (!pending) return;
    this.#asking.delete(Number(id));
    const chosen = whole(button, pending.cancelId);
    pending.resolve(chosen >= 0 && chosen < pending.buttons ? chosen : pending.cancelId);
  };

  /** The window is gone: whoever waits for an answer gets the cancelling one. */
  windowIsGone = (): void => {
    this.#ready = false;
    for (const id of [...this.#asking.keys()]) this.answer(id, null);
  };

  #usable(): AppWindow | null {
    const window = this.#window();
    return window?.usable ? window : null;
  }

  #untilReady(): Promise<void> {
    return new Promise((resolve) => {
      const go = (): void => {
        clearTimeout(timer);
        this.#waiting.delete(go);
        resolve();
      };
      const timer = setTimeout(go, this.#waitMs);
      this.#waiting.add(go);
    });
  }

  #form({ type, title, message, detail, buttons, defaultId, cancelId, isQuiet }: AppQuestion): Question {
    const shown = buttons?.length ? buttons : ['OK'];
    return {
      id: ++this.#sequence,
      type: type ?? 'info',
      title: title ?? '',
      message: message ?? '',
      detail: detail ?? '',
      buttons: shown,
      cancelId: whole(cancelId, shown.length - 1),
      defaultId: whole(defaultId, 0),
      ...(isQuiet && { isQuiet }),
    };
  }
}
