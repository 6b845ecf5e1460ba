import { Injectable, signal } from '@angular/core';

/** The right-click menu of a layer's row offers another name for it; elsewhere there is no field to type that into. */
@Injectable({ providedIn: 'root' })
export class LayerNames {
  /** Opens the field; null while the menu isn't that of a row. */
  readonly rename = signal<(() => void) | null>(null);
}
