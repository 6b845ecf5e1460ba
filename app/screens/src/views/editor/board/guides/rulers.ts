import { computed, inject, Injectable, signal } from '@angular/core';
import { shareHost } from '../../../../services/host/share-host.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import { narrow } from '../../../../controls/panels/narrow.ts';

const KEY = 'pellu.rulers';

/** Storage may be switched off or full: the choice then holds as long as the window is open. */
function stored(): string | null {
  try {
    return localStorage.getItem(KEY);
  } catch {
    return null;
  }
}

function store(choice: string): void {
  try {
    localStorage.setItem(KEY, choice);
  } catch {
    // See `stored`.
  }
}

/** Whether rulers stand beside the board. Until the person says so, only designs with a bleed have them, and none that others share. */
@Injectable({ providedIn: 'root' })
export class Rulers {
  readonly #store = inject(DesignStore);
  readonly #choice = signal(stored());

  readonly shown = computed(() => {
    if (narrow()) return false;
    const design = this.#store.document();
    if (!shareHost && design?.bleed && design.bleed_value > 0) return this.#choice() !== 'off';
    return this.#choice() === 'on';
  });

  toggle(): void {
    const choice = this.shown() ? 'off' : 'on';
    this.#choice.set(choice);
    store(choice);
  }
}
