import { computed, inject, type Signal } from '@angular/core';
import { DesignStore } from '../../../../state/design-store.ts';
import { realUnits } from '../../../../ui/real-units.ts';

/** How sliders read thin lengths of the open design, which are kept in page pixels. */
export function fineUnit(): Signal<{ unit: string; scale: number; decimals: number }> {
  const store = inject(DesignStore);
  return computed(() => {
    const { fine, finePerPx, fineDecimals } = realUnits(store.document());
    return { unit: fine, scale: finePerPx, decimals: fineDecimals };
  });
}
