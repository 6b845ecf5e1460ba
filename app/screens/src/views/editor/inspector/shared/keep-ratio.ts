import { computed, inject, Injectable, linkedSignal, type WritableSignal } from '@angular/core';
import { DesignStore } from '../../../../services/open-work/design-store.ts';

/**
 * Whether width and height keep their proportions when one of them is typed. Elements begin with that; a page doesn't, as a
 * square one becomes a story by its height alone. Each design has it as it was left.
 */
@Injectable({ providedIn: 'root' })
export class KeepRatio {
  readonly #store = inject(DesignStore);
  readonly #design = computed(() => this.#store.document()?.id);
  readonly page = this.#switch(false);
  readonly element = this.#switch(true);

  #switch(first: boolean): WritableSignal<boolean> {
    const known = new Map<string | undefined, boolean>();
    return linkedSignal<string | undefined, boolean>({
      source: this.#design,
      computation: (design, before) => {
        if (before) known.set(before.source, before.value);
        return known.get(design) ?? first;
      },
    });
  }
}
