import { Injectable, signal } from '@angular/core';

const KEY = 'pellu.collage.favourites';

/** Storage may be switched off or damaged: nothing is starred then. */
function stored(): readonly string[] {
  try {
    const ids: unknown = JSON.parse(localStorage.getItem(KEY) ?? '[]');
    return Array.isArray(ids) ? ids.filter((id) => typeof id === 'string') : [];
  } catch {
    return [];
  }
}

/** The layouts that the person has starred, by their ids. Every list of layouts has the same. */
@Injectable({ providedIn: 'root' })
export class StarredLayouts {
  readonly #ids = signal(stored());
  readonly ids = this.#ids.asReadonly();

  toggle(id: string): void {
    this.#ids.update((ids) => (ids.includes(id) ? ids.filter((one) => one !== id) : [...ids, id]));
    try {
      localStorage.setItem(KEY, JSON.stringify(this.#ids()));
    } catch {
      // They stay as long as the window is open.
    }
  }
}
