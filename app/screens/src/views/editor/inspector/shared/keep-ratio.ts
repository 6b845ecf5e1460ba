import { computed, inject, Injectable, linkedSignal, type WritableSignal } from '@angular/core';
import { DesignStore } from '../../../../services/open-work/design-store.ts';

/** Whether width and height keep their proportions when one of them is typed. Every design begins with that. */
@Injectable({ providedIn: 'root' })
export class KeepRatio {
  readonly #store = inject(DesignStore);
  readonly #design = computed(() => this.#store.document()?.id);
  readonly page = this.#switch();
  readonly element = this.#switch();

  #switch(): WritableSignal<boolean> {
    return linkedSignal({ source: this.#design, computation: () => true });
  }
}
