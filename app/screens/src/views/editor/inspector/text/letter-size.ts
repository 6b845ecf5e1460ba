import { computed, inject, Injectable } from '@angular/core';
import { LONGEST_SIDE } from '@vantelle/design-format/limits';
import { OpenPage } from '../../page/open-page.ts';
import { TextSizes } from '../../page/texts/text-size.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import { fromFine, realUnits, toType } from '../../../../controls/words-and-numbers/real-units.ts';
import { typedNumber } from '../../../../controls/words-and-numbers/rounding.ts';

/** The size of the chosen texts' letters as people write it: in points on paper, in pixels on screens. */
@Injectable({ providedIn: 'root' })
export class LetterSize {
  readonly #page = inject(OpenPage);
  readonly #textSizes = inject(TextSizes);
  readonly #store = inject(DesignStore);
  readonly #units = computed(() => realUnits(this.#store.document()));

  readonly unit = computed(() => this.#units().fine);
  /** The size as a number; null while the texts differ. */
  readonly value = computed(() => {
    const pixels = this.#page.selection()?.textSize;
    return pixels ? toType(pixels, this.#units()) : null;
  });
  readonly shown = computed(() => String(this.value() ?? '–'));

  /** Takes a size that was typed; what is no size changes nothing. */
  type(text: string): void {
    const size = typedNumber(text, this.unit());
    if (!size || size < 0 || size === this.value()) return;
    this.#textSizes.setTextSize(Math.min(fromFine(size, this.#units()), LONGEST_SIDE));
  }

  /** One larger or smaller; texts of different sizes keep their proportions. */
  step(by: 1 | -1): void {
    this.#textSizes.growTexts(fromFine(by, this.#units()));
  }
}
