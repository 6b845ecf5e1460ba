import { DestroyRef, inject, Injectable } from '@angular/core';
import { AppDialogs, type Confirmation } from '../window/app-dialogs.ts';
import { WindowState, type View } from '../window/window-state.ts';
import { handOver } from '../../controls/fields/hand-over.ts';
import { OpenWorks } from './open-works.ts';

/** Something that people fill in, and that isn't stored yet. */
export interface TypedForm {
  /** Where it waits; absent for what lies over the view on screen. */
  view?: View;
  isTouched(): boolean;
  /** What would be lost, as a sentence. */
  loses(): string;
  /** Throws it away, or stores it where that can be done at once; false when it stays open all the same. */
  leave(): unknown;
}

const LEAVE: Omit<Confirmation, 'message'> = {
  title: 'Leave this form?',
  ok: 'Discard',
  cancel: 'Keep going',
  danger: true,
};

/** Forms that belong to no document: the window doesn't close over what was typed in one before the person has said so. */
@Injectable({ providedIn: 'root' })
export class TypedForms {
  readonly #questions = inject(AppDialogs);
  readonly #forms = new Set<TypedForm>();

  constructor() {
    const state = inject(WindowState);
    const viewOf = (): View => this.#touched()[0]?.view ?? state.view();
    inject(OpenWorks).askAbout({
      get view() {
        return viewOf();
      },
      // A field tells its words when it is left.
      finish: () => this.#forms.size && handOver(),
      isUnsaved: () => this.#touched().length > 0,
      close: () => this.#close(),
    });
  }

  #touched = (): TypedForm[] => [...this.#forms].filter((form) => form.isTouched());

  add(form: TypedForm): () => void {
    this.#forms.add(form);
    return () => this.#forms.delete(form);
  }

  /** Whether a form may go: what was typed in it is thrown away only when the person says so. */
  async mayLeave(form: TypedForm): Promise<boolean> {
    const message = form.isTouched() ? form.loses() : '';
    if (message && !(await this.#questions.confirm({ ...LEAVE, message }))) return false;
    return (await form.leave()) !== false;
  }

  async #close(): Promise<boolean> {
    for (const form of this.#touched()) if (!(await this.mayLeave(form))) return false;
    return true;
  }
}

/** Keeps the window open over a form until it is left, or its component is gone. */
export function keepTyped(form: TypedForm): void {
  const release = inject(TypedForms).add({
    ...form,
    leave: async () => {
      const isLeft = (await form.leave()) !== false;
      if (isLeft) release();
      return isLeft;
    },
  });
  inject(DestroyRef).onDestroy(release);
}
