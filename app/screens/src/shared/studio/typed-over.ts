import { Injectable, type WritableSignal } from '@angular/core';
import { modPressed } from '../../controls/keys.ts';

/** Letters that are typed on a chosen text take the place of its words, as soon as the field for these is there. */
@Injectable({ providedIn: 'root' })
export class TypedOver {
  #letters = '';

  /** What a key does while a text is chosen; `newText` opens the field. */
  take(
    event: KeyboardEvent,
    { id }: { id: string },
    newText: WritableSignal<string | null>,
  ): (() => void) | null {
    const letter = /^.$/u.test(event.key) && !modPressed(event) && !event.altKey ? event.key : '';
    if (!(this.#letters + letter).trim() || !letter) return null;
    return () => {
      this.#letters += letter;
      newText.set(id);
    };
  }

  /** Writes them into the field, which has the keyboard now. */
  write(): void {
    if (this.#letters) document.execCommand('insertText', false, this.#letters);
    this.#letters = '';
  }
}
