/*
 * Draws each filter as a group of radio chips and hands a click to the list, which keeps what is
 * chosen and reads the designs anew. Choices are built again whenever the tags change, so the
 * template compares labels instead of objects. With nothing chosen both labels are undefined, and
 * the chip for all is on.
 */
import { Component, computed, inject } from '@angular/core';
import { LIBRARY_FILTERS, type FilterChoice, type FilterName } from './library-filters.table.ts';
import { LibraryList } from './library-list.ts';
import { Offered } from './offered.ts';

/** Narrows the library's list to one choice of each filter. */
@Component({
  selector: 'pellu-library-filters',
  template: `
    @for (filter of filters(); track filter.name) {
      <div role="radiogroup" [attr.aria-label]="filter.label">
        @for (choice of filter.choices; track choice?.label) {
          @let isOn = list.chosen()[filter.name]?.label === choice?.label;
          <button
            type="button"
            role="radio"
            class="chip"
            [class.on]="isOn"
            [attr.aria-checked]="isOn"
            (click)="list.choose(filter.name, choice)"
          >
            {{ choice?.label ?? filter.all }}
            @if (choice?.count; as count) {
              <small>{{ count }}</small>
            }
          </button>
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-3);
    }
    div {
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-1);
      max-height: 168px;
      margin: calc(-1 * var(--ring-room));
      padding: var(--ring-room);
      overflow: auto;
    }
    small {
      font-size: var(--type-small);
      font-weight: 400;
      opacity: 0.8;
    }
  `,
})
export class LibraryFilters {
  protected readonly list = inject(LibraryList);
  /**
   * A plain list, read once; the groups are computed again when the list's tags change.
   */
  readonly #studios = inject(Offered).studios;
  /** Those with something to choose from, and of each first the choice of all. */
  protected readonly filters = computed(() => {
    const offer = { studios: this.#studios, tags: this.list.tags() };
    return (Object.keys(LIBRARY_FILTERS) as FilterName[])
      .map((name) => {
        const { label, all, choices } = LIBRARY_FILTERS[name];
        // Null stands for all and counts in the length checked below: a library without tags gives
        // [null], of length 1, and its group is left out.
        return { name, label, all, choices: [null, ...choices(offer)] as (FilterChoice | null)[] };
      })
      .filter(({ choices }) => choices.length > 1);
  });
}
