import { Injectable, signal } from '@angular/core';

/** The panel of the side bar that shows, by its tab; null while none does. */
@Injectable({ providedIn: 'root' })
export class OpenCollagePanel {
  readonly tab = signal<string | null>('uploads');
}
