import { Injectable, signal } from '@angular/core';

/** The groups whose members the list of layers shows: none at first, or a bunch of balloons would fill it. */
@Injectable({ providedIn: 'root' })
export class OpenLayers {
  readonly ids = signal<ReadonlySet<string>>(new Set());

  set(id: string, isOpen: boolean): void {
    this.ids.update((ids) => {
      const next = new Set(ids);
      if (isOpen) next.add(id);
      else next.delete(id);
      return next;
    });
  }
}
