/*
 * Shows a slider for each row of ADJUST_ROWS and writes the moves to the photo of the chosen
 * frame. Only values that differ from a row's neutral one are stored, so an untouched photo has no
 * `adjust` at all, and the reset button shows just while something is stored.
 */
import { Component, computed, inject } from '@angular/core';
import type { PhotoAdjust } from '@vantelle/design-format/collage/index';
import type { Ending } from '../../../../services/open-work/ending.ts';
import { Slider } from '../../../../controls/fields/slider.component.ts';
import { CollageStudio } from '../../state/collage-studio.ts';
import { CollageEditing } from '../collage-editing.ts';
import { ADJUST_ROWS, type AdjustRow } from './adjust-rows.table.ts';

/** Light and colours of the photo in a frame. */
@Component({
  selector: 'pellu-collage-adjust',
  imports: [Slider],
  template: `
    @for (row of rows(); track row.id) {
      <pellu-slider
        [attr.data-adjust]="row.id"
        [label]="row.name"
        [unit]="row.unit"
        [max]="row.max"
        [step]="row.max / 100"
        [scale]="row.scale"
        [value]="adjust()[row.id] ?? row.none"
        (preview)="put(row, $event, { live: true })"
        (commit)="put(row, $event)"
      />
    }
    @if (isAdjusted()) {
      <button type="button" class="button quiet small" data-adjust-reset (click)="reset()">
        Reset adjustments
      </button>
    }
  `,
  styleUrl: '../../../../shared/studio/inspector/section.css',
})
export class AdjustSection {
  readonly #editing = inject(CollageEditing);
  readonly #studio = inject(CollageStudio);
  protected readonly adjust = computed((): PhotoAdjust => this.#editing.frame()?.image?.adjust ?? {});
  protected readonly isAdjusted = computed(() => Object.keys(this.adjust()).length > 0);
  /**
   * Blur is in pixels, so its end goes with the studio's unit: at a unit of 0.5 the slider ends at
   * 20, not 40. The other rows are shares and stay as they are.
   */
  protected readonly rows = computed(() =>
    ADJUST_ROWS.map((row) =>
      row.id === 'blur' ? { ...row, max: Math.round(row.max * this.#studio.unit()) } : row,
    ),
  );

  protected put({ id, none }: AdjustRow, value: number, how?: Ending): void {
    const { [id]: _before, ...others } = this.adjust();
    // Going back to the neutral value removes the key. With brightness 1.2 and sepia 0.3,
    // brightness set to 1 leaves just sepia; sepia set to 0 then leaves nothing, and undefined is
    // stored in place of an empty object.
    const adjust = value === none ? others : { ...others, [id]: value };
    this.#editing.setPhoto({ adjust: Object.keys(adjust).length ? adjust : undefined }, how);
  }

  protected reset(): void {
    this.#editing.setPhoto({ adjust: undefined });
  }
}
