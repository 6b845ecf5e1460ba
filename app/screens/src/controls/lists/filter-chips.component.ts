/*
 * Draws a toggle button per choice, and a click writes that choice into the two-way `chosen`
 * model, which in turn decides which chip is lit and pressed. The match is by identity, so an
 * equal copy of a choice lights no chip. After rendering, an effect stamps the ids onto the
 * buttons, under an attribute whose name is itself an input.
 */
import { afterRenderEffect, Component, ElementRef, input, model, viewChildren } from '@angular/core';
import { ChipRow } from './chip-row.ts';
import { EdgeScroll } from './edge-scroll.ts';

/** A row of chips, of which one is chosen: it says what is shown below. */
@Component({
  selector: 'pellu-filter-chips',
  imports: [ChipRow, EdgeScroll],
  template: `
    <div role="group" [attr.aria-label]="label()" pelluChipRow pelluEdgeScroll="fade">
      @for (one of choices(); track one.id) {
        <button
          #chip
          type="button"
          class="chip"
          [class.on]="one === chosen()"
          [attr.aria-pressed]="one === chosen()"
          (click)="chosen.set(one)"
        >
          {{ one.name }}
        </button>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
    }
    div {
      display: flex;
      gap: 6px;
      margin: calc(-1 * var(--ring-room));
      padding: var(--ring-room);
    }
  `,
})
export class FilterChips<Choice extends { id: string; name: string }> {
  readonly label = input.required<string>();
  readonly choices = input.required<readonly Choice[]>();
  readonly chosen = model.required<Choice>();
  /** The attribute in which each chip carries the id of its choice. */
  readonly mark = input('data-filter');
  private readonly chips = viewChildren<ElementRef<Element>>('chip');

  constructor() {
    afterRenderEffect({
      write: () => {
        const mark = this.mark();
        const choices = this.choices();
        // Queried chips come in template order, which is the order of `choices`, so the position
        // pairs them: the third chip gets the id of `choices[2]`.
        for (const [at, { nativeElement }] of this.chips().entries())
          nativeElement.setAttribute(mark, choices[at]!.id);
      },
    });
  }
}
