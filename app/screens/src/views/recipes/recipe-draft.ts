import { Injectable, signal } from '@angular/core';

/** The recipe that somebody has pasted and not made yet: it outlives the sheet, which a click beside it closes. */
@Injectable({ providedIn: 'root' })
export class RecipeDraft {
  readonly text = signal('');
}
