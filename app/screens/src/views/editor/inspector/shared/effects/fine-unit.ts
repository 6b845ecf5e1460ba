import { computed, inject, type Signal } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import { OpenPage } from '../../../page/open-page.ts';
import { pixelOf } from '../../../page/paint/effect-presets.ts';
import { DesignStore } from '../../../../../services/open-work/design-store.ts';
import { realUnits } from '../../../../../controls/words-and-numbers/real-units.ts';

interface FineUnit {
  unit: string;
  scale: number;
  decimals: number;
  /** A pixel of the page, in the units in which the length is kept. */
  pixel: number;
}

/**
 * How sliders read thin lengths of the open design. They are kept in page pixels, or in units of the (first) chosen
 * element that are `growth` times as large on the page.
 */
export function fineUnit(growth: (element: SceneObject) => number = () => 1): Signal<FineUnit> {
  const store = inject(DesignStore);
  const page = inject(OpenPage);
  return computed(() => {
    const { fine, finePerPx, fineDecimals } = realUnits(store.document());
    const [element] = page.selection() ? page.chosen() : [];
    return {
      unit: fine,
      decimals: fineDecimals,
      scale: finePerPx * (element ? growth(element) : 1),
      pixel: element ? pixelOf(element, growth) : 1,
    };
  });
}
