/*
 * Lets the selected element be placed by page alignment, by typed or dragged numbers, and by
 * angle. Lengths are kept in pixels but shown in the units of the open design, so they are
 * converted on the way out and back on the way in. Typed text passes through set, which drops what
 * is no change, and then joins the dragged values in put. There the path splits: positions go to
 * Styling, sizes to Placing, which also gets the choice about proportions.
 */
import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { Styling } from '../../../page/looks/styling.ts';
import { Placing } from '../../../page/arranging/placing.ts';
import { DesignStore } from '../../../../../services/open-work/design-store.ts';
import { tidyAngle } from '../../../../../controls/colour/colour.ts';
import { Icon } from '../../../../../controls/icons/icon.component.ts';
import { ModelValue } from '../../../../../controls/fields/model-value.ts';
import { NumKeys } from '../../../../../controls/fields/num-keys.ts';
import { fromUnit, realUnits, toUnit } from '../../../../../controls/words-and-numbers/real-units.ts';
import { typedNumber } from '../../../../../controls/words-and-numbers/rounding.ts';
import { ScrubLabel } from '../../../../../controls/fields/scrub-label.ts';
import { Slider } from '../../../../../controls/fields/slider.component.ts';
import { KeepRatio } from '../keep-ratio.ts';
import { AlignPage } from '../align-page.component.ts';
import type { Ending } from '../../../../../services/open-work/ending.ts';

/**
 * These names serve as keys twice: to read the length from the selection and to write the changed
 * one back.
 */
type Side = 'left' | 'top' | 'width' | 'height';

/**
 * The template loops over these rows, so the key both fills a field and says which side its input
 * changes.
 */
const PLACE = [
  { key: 'left', sign: 'X', name: 'From the left' },
  { key: 'top', sign: 'Y', name: 'From the top' },
] as const;

const SIZE = [
  { key: 'width', sign: 'W', name: 'Width' },
  { key: 'height', sign: 'H', name: 'Height' },
] as const;

/** Where what is chosen stands on the page: by its edges and middle, or by numbers. */
@Component({
  selector: 'pellu-position-panel',
  imports: [AlignPage, Icon, ModelValue, NumKeys, ScrubLabel, Slider],
  template: `
    <pellu-align-page />
    @if (page.selection(); as chosen) {
      <section class="block">
        <h4>Size and position</h4>
        <div class="sides">
          @for (one of place; track one.key) {
            <label class="field-frame" [title]="one.name">
              <span
                [pelluScrub]="shown(chosen[one.key])"
                [scrubStep]="units().step"
                (scrubbed)="put(one.key, $event.value, { live: !$event.done })"
                >{{ one.sign }}</span
              >
              <input
                #field
                inputmode="decimal"
                [pelluNumKeys]="units().step"
                [attr.data-unit]="units().unit"
                [attr.aria-label]="one.name"
                [pelluValue]="shown(chosen[one.key])"
                (change)="set(one.key, field.value)"
              />
              <span>{{ units().unit }}</span>
            </label>
          }
          <span></span>
          @for (one of size; track one.key) {
            <label class="field-frame" [title]="one.name">
              <span
                [pelluScrub]="shown(chosen[one.key])"
                [scrubStep]="units().step"
                [scrubMin]="units().step"
                (scrubbed)="put(one.key, $event.value, { live: !$event.done })"
                >{{ one.sign }}</span
              >
              <input
                #field
                inputmode="decimal"
                [pelluNumKeys]="units().step"
                [attr.data-unit]="units().unit"
                [attr.aria-label]="one.name"
                [pelluValue]="shown(chosen[one.key])"
                (change)="set(one.key, field.value)"
              />
              <span>{{ units().unit }}</span>
            </label>
          }
          <button
            type="button"
            class="icon-button"
            title="Keep the proportions"
            [class.on]="keepRatio()"
            [attr.aria-pressed]="keepRatio()"
            (click)="keepRatio.set(!keepRatio())"
          >
            <pellu-icon name="link" [size]="14" />
          </button>
        </div>
      </section>
      <pellu-slider
        label="Angle"
        unit="°"
        [min]="-180"
        [max]="180"
        [value]="angle()"
        (preview)="styling.apply({ angle: $event }, { live: true })"
        (commit)="styling.apply({ angle: $event })"
      />
    }
  `,
  styleUrl: '../panel.css',
  styles: `
    .sides {
      display: grid;
      grid-template-columns: minmax(0, 1fr) minmax(0, 1fr) auto;
      gap: var(--space-2);
      align-items: center;
    }
    .field-frame span {
      padding: 0 6px 0 var(--space-2);
      color: var(--muted);
    }
    .field-frame span:last-child {
      padding: 0 0 0 2px;
    }
    .field-frame input {
      padding: 0;
    }
  `,
})
export class PositionPanel {
  readonly #store = inject(DesignStore);
  protected readonly page = inject(OpenPage);
  protected readonly styling = inject(Styling);
  readonly #placing = inject(Placing);
  protected readonly place = PLACE;
  protected readonly size = SIZE;
  /**
   * The signal itself, not a copy: the button flips it for whatever else uses KeepRatio, and its
   * value is remembered for each design, beginning as true.
   */
  protected readonly keepRatio = inject(KeepRatio).element;
  /**
   * Follows the open design, so the fields, their step and the conversions in both directions
   * change units together.
   */
  protected readonly units = computed(() => realUnits(this.#store.document()));
  /**
   * Zero stands in when nothing is selected; the slider isn't drawn then.
   */
  protected readonly angle = computed(() => tidyAngle(this.page.selection()?.angle ?? 0));

  /**
   * An arrow function held in a field, used for the fields in the template and again in set for
   * the comparison.
   */
  protected readonly shown = (pixels: number): number => toUnit(pixels, this.units());

  /**
   * Takes the raw text of a field once its change event fires. Unlike a drag it passes no how, so
   * the value counts as final.
   */
  protected set(side: Side, text: string): void {
    const typed = typedNumber(text);
    const before = this.page.selection()?.[side];
    // Stops when the text gives no number, when nothing is selected, or when the number equals the
    // one on show. The comparison is made in shown units, so confirming an unchanged field never
    // replaces the kept length with a version converted there and back.
    if (typed === null || before === undefined || typed === this.shown(before)) return;
    this.put(side, typed);
  }

  /**
   * Expects a value in shown units, from typing or from dragging a label. While a drag goes on,
   * how has live set to true; its last event sends false.
   */
  protected put(side: Side, value: number, how?: Ending): void {
    const pixels = fromUnit(value, this.units());
    // Positions may be zero or negative, as an element can stick out over the left or top edge of
    // the page.
    if (side === 'left' || side === 'top') this.styling.apply({ [side]: pixels }, how);
    else if (pixels > 0) this.#placing.setSize({ [side]: pixels }, this.keepRatio(), how);
  }
}
