import { inject, Injectable, signal, type Type } from '@angular/core';

/** The dialog that a component stands in: what it was opened with, and how it closes. */
@Injectable({ providedIn: 'root', useFactory: () => new OpenDialog(undefined, () => {}) })
export class OpenDialog<Given = void, Answer = void> {
  readonly given: Given;
  /** Takes the dialog away. Whoever opened it gets the answer. */
  readonly close: (answer?: Answer) => void;

  constructor(given: Given, close: (answer?: Answer) => void) {
    this.given = given;
    this.close = close;
  }
}

/** A dialog's component says with this what it wants and what it answers: `readonly dialog = thisDialog<Card, string>()`. */
export const thisDialog = <Given = void, Answer = void>(): OpenDialog<Given, Answer> =>
  inject<OpenDialog<Given, Answer>>(OpenDialog);

type DialogScreen<Given, Answer> = Type<{ readonly dialog: OpenDialog<Given, Answer> }>;

interface ShownDialog {
  screen: Type<unknown>;
  dialog: OpenDialog<unknown, unknown>;
  answer: Promise<unknown>;
}

/** The dialogs over the window. */
@Injectable({ providedIn: 'root' })
export class Dialogs {
  readonly #shown = signal<readonly ShownDialog[]>([]);
  readonly shown = this.#shown.asReadonly();

  /**
   * Loads a dialog and shows it; settles with its answer when it closes, which is undefined when the person wants
   * nothing of it. One that shows already is joined.
   */
  async open<Given, Answer>(
    load: () => Promise<DialogScreen<Given, Answer>>,
    ...[given]: undefined extends Given ? [given?: Given] : [given: Given]
  ): Promise<Answer | undefined> {
    const screen = await load();
    const shown = this.#shown().find((one) => one.screen === screen) ?? this.#show(screen, given);
    return shown.answer as Promise<Answer | undefined>;
  }

  #show(screen: Type<unknown>, given: unknown): ShownDialog {
    const { promise, resolve } = Promise.withResolvers<unknown>();
    const close = (answer: unknown): void => {
      this.#shown.update((all) => all.filter((one) => one !== shown));
      resolve(answer);
    };
    const shown: ShownDialog = { screen, dialog: new OpenDialog(given, close), answer: promise };
    this.#shown.update((all) => [...all, shown]);
    return shown;
  }
}
