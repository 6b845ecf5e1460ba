import { Injectable, signal } from '@angular/core';

const KEY = 'pellu.inspector.collapsed.v2';

type Folded = Readonly<Record<string, unknown>>;

/** Storage may be switched off or damaged: every section is open then. */
function stored(): Folded {
  try {
    const folded: unknown = JSON.parse(localStorage.getItem(KEY) ?? 'null');
    return typeof folded === 'object' && folded ? { ...folded } : {};
  } catch {
    return {};
  }
}

/** Which sections the person has folded away. They stay so in windows that open later. */
@Injectable({ providedIn: 'root' })
export class FoldedSections {
  readonly #folded = signal(stored());

  /** `usually` tells for sections that nobody has touched. */
  isFolded(key: string, usually = false): boolean {
    const folded = this.#folded()[key];
    return typeof folded === 'boolean' ? folded : usually;
  }

  toggle(key: string, usually = false): void {
    this.setAll([key], !this.isFolded(key, usually));
  }

  setAll(keys: readonly string[], isFolded: boolean): void {
    const changes = Object.fromEntries(keys.map((key) => [key, isFolded]));
    this.#folded.update((folded) => ({ ...folded, ...changes }));
    try {
      localStorage.setItem(KEY, JSON.stringify(this.#folded()));
    } catch {
      // It holds as long as the window is open.
    }
  }
}
