import { Injectable, signal } from '@angular/core';

/** The panel of the side bar that shows, by its tab; null while none does. */
@Injectable({ providedIn: 'root' })
export class OpenPanel {
  readonly tab = signal<string | null>('media');
}
