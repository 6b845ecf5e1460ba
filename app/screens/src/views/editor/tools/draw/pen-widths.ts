import { computed, inject, Injectable } from '@angular/core';
import type { PenId } from '@vantelle/design-format/ink/pens.table';
import { PenSettings } from '../../../../shared/pens/index.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import { realUnits } from '../../../../controls/words-and-numbers/real-units.ts';

/** How wide pens and eraser are on the open page, in its pixels: their sizes are in points on prints. */
@Injectable({ providedIn: 'root' })
export class PenWidths {
  readonly #settings = inject(PenSettings);
  readonly #store = inject(DesignStore);
  readonly units = computed(() => realUnits(this.#store.document()));
  /** Of the line that the pen in hand draws. */
  readonly width = computed(() => this.of(this.#settings.pen().id));
  /** How far the eraser reaches. */
  readonly reach = computed(() => this.#settings.eraser().size / this.units().finePerPx / 2);

  of(id: PenId): number {
    return Math.max(0.25, this.#settings.of(id).size / this.units().finePerPx);
  }
}
