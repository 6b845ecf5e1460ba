/*
 * Shows the gap buttons and hands the clicked axis to Placing, which does the moving.
 */
import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../../page/open-page.ts';
import { Placing } from '../../page/arranging/placing.ts';
import { wholesOf } from '../../page/elements/counted-as-one.ts';
import { GAP_BUTTONS, gapTitle } from './gap-buttons.table.ts';

/** Spaces several elements evenly, in one line. */
@Component({
  selector: 'pellu-gaps-control',
  template: `
    @for (gap of gaps; track gap.axis) {
      <button
        type="button"
        [attr.data-gap]="gap.axis"
        [title]="gapTitle(gap, count())"
        [disabled]="count() < 3"
        (click)="placing.distributeSelected(gap.axis)"
      >
        {{ gap.name }}
      </button>
    }
  `,
  host: { class: 'segmented', role: 'group', 'aria-label': 'Equal gaps' },
})
export class GapsControl {
  protected readonly page = inject(OpenPage);
  protected readonly placing = inject(Placing);
  protected readonly gaps = GAP_BUTTONS;
  protected readonly gapTitle = gapTitle;
  /**
   * Counts what wholesOf makes of the chosen layers, not the layers themselves. Tooltip and
   * disabled state both read this number, so they change together when it reaches 3.
   */
  protected readonly count = computed(() => wholesOf(this.page.chosenLayers()).length);
}
