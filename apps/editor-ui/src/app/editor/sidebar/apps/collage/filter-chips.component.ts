import { Component, input, model } from '@angular/core';
import { ChipRow } from '../../../../ui/chip-row.ts';
import { EdgeScroll } from '../../../../ui/edge-scroll.ts';

/** A row of chips, of which one is chosen: it says what is shown below. */
@Component({
  selector: 'pellu-filter-chips',
  imports: [ChipRow, EdgeScroll],
  template: `
    <div class="chips" role="group" [attr.aria-label]="label()" pelluChipRow pelluEdgeScroll="fade">
      @for (one of choices(); track one.id) {
        <button
          type="button"
          class="chip"
          [attr.data-choice]="one.id"
          [attr.aria-pressed]="one === chosen()"
          (click)="chosen.set(one)"
        >
          {{ one.name }}
        </button>
      }
    </div>
  `,
  styleUrl: './collage.css',
})
export class FilterChips<Choice extends { id: string; name: string }> {
  readonly label = input.required<string>();
  readonly choices = input.required<readonly Choice[]>();
  readonly chosen = model.required<Choice>();
}
