import { inject, Injectable, signal } from '@angular/core';
import { TypedForms } from '../../services/open-work/typed-forms.ts';

/**
 * The recipe that somebody has pasted and not made yet: it outlives the sheet, which a click beside it closes, and the window
 * asks before it closes over it.
 */
@Injectable({ providedIn: 'root' })
export class RecipeDraft {
  readonly text = signal('');

  constructor() {
    inject(TypedForms).add({
      view: 'library',
      isTouched: () => this.text().trim() !== '',
      loses: () => 'The recipe under “From AI Recipe” is thrown away: no design has been made of it yet.',
      leave: () => this.text.set(''),
    });
  }
}
