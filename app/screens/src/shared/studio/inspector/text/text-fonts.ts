import { inject, Injectable } from '@angular/core';
import { FontChoices } from '../../font-choices.ts';
import { ItemEditing, type TextChange } from '../item-editing.ts';

/** A face that takes longer is written all the same. */
const PATIENCE = 4500;

/** Gives texts another face once it can be drawn, so that their boxes are measured in it. An inspector provides it. */
@Injectable()
export class TextFonts {
  readonly #editing = inject(ItemEditing);
  readonly #choices = inject(FontChoices);
  /** The newest choice for each text: a slow font must not take the place of a later one. */
  readonly #wanted = new Map<string, object>();

  choose(family: string): Promise<void> {
    return this.wear(this.#choices.fontKeyOf(family));
  }

  /** Changes the face of the chosen text, as one step. */
  async wear(change: TextChange): Promise<void> {
    const id = this.#editing.text()?.id;
    if (id === undefined) return;
    this.#wanted.set(id, change);
    const late = new Promise((resolve) => setTimeout(resolve, PATIENCE));
    const ready = this.#editing.fontReady(id, change).catch(() => {});
    const isHere = await this.#editing.isStillHere(Promise.race([ready, late]));
    if (this.#wanted.get(id) !== change) return;
    this.#wanted.delete(id);
    if (isHere) this.#editing.setText(id, change);
  }
}
