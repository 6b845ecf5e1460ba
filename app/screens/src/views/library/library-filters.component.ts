import { Component, inject } from '@angular/core';
import { DOCUMENT_KINDS, type StudioKind } from '@vantelle/design-format';
import { LibraryList } from './library-list.ts';
import { Offered } from './offered.ts';

/** Narrows the library's list to a kind or a tag. */
@Component({
  selector: 'pellu-library-filters',
  template: `
    @if (kinds.length > 1) {
      <div role="radiogroup" aria-label="Kind">
        @for (choice of kinds; track choice.kind) {
          <button
            type="button"
            role="radio"
            class="chip"
            [class.on]="list.madeWith() === choice.kind"
            [attr.aria-checked]="list.madeWith() === choice.kind"
            (click)="list.filterMade(choice.kind)"
          >
            {{ choice.label }}
          </button>
        }
      </div>
    }
    @if (list.tags().length) {
      <div role="radiogroup" aria-label="Tag">
        <button
          type="button"
          role="radio"
          class="chip"
          [class.on]="list.activeTag() === null"
          [attr.aria-checked]="list.activeTag() === null"
          (click)="list.filterTag(null)"
        >
          All
        </button>
        @for (tag of list.tags(); track tag.tag) {
          <button
            type="button"
            role="radio"
            class="chip"
            [class.on]="list.activeTag() === tag.tag"
            [attr.aria-checked]="list.activeTag() === tag.tag"
            (click)="list.filterTag(tag.tag)"
          >
            {{ tag.tag }} <small>{{ tag.count }}</small>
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
  protected readonly kinds: readonly { kind: StudioKind | null; label: string }[] = [
    { kind: null, label: 'All kinds' },
    ...inject(Offered).studios.map(({ kind }) => ({ kind, label: DOCUMENT_KINDS[kind].name })),
  ];
}
