import { Component, inject } from '@angular/core';
import { LibraryNav } from './library-nav.ts';
import { ChosenScope } from './chosen-scope.ts';

/** Chooses in the side bar what the library screen lists. */
@Component({
  selector: 'pellu-library-collections',
  template: `
    <ul aria-label="Collections">
      <li>
        <button
          type="button"
          [class.on]="!scope.collection() && !scope.uncollected()"
          [attr.aria-current]="!scope.collection() && !scope.uncollected() ? 'true' : null"
          (click)="nav.chooseAll()"
        >
          <span>All designs</span> <small>{{ nav.allCount() }}</small>
        </button>
      </li>
      @if (nav.on) {
        <li>
          <button
            type="button"
            title="Designs that are not in any collection"
            [class.on]="scope.uncollected()"
            [attr.aria-current]="scope.uncollected() ? 'true' : null"
            (click)="nav.chooseUncollected()"
          >
            <span>Not in a collection</span> <small>{{ nav.uncollectedCount() }}</small>
          </button>
        </li>
        @for (collection of nav.collections(); track collection.id) {
          <li>
            <button
              type="button"
              [title]="collection.name"
              [class.on]="scope.collection()?.id === collection.id"
              [attr.aria-current]="scope.collection()?.id === collection.id ? 'true' : null"
              [attr.data-collection]="collection.id"
              (click)="nav.choose(collection)"
            >
              <bdi>{{ collection.name }}</bdi> <small>{{ collection.designCount }}</small>
            </button>
          </li>
        }
      }
    </ul>
    @if (nav.on) {
      <button type="button" class="new" (click)="askNew()">+ New collection</button>
    }
  `,
  styles: `
    :host {
      display: block;
      margin-top: var(--space-3);
      padding-top: var(--space-3);
      border-top: 1px solid var(--line);
    }
    ul {
      padding: 0;
      list-style: none;
    }
    button {
      display: flex;
      gap: var(--space-2);
      align-items: center;
      width: 100%;
      height: 28px;
      padding: 0 var(--space-2);
      border-radius: var(--radius);
      color: var(--muted);
    }
    button:hover {
      background: var(--hover);
      color: var(--ink);
    }
    button.on {
      background: var(--pressed);
      color: var(--ink);
      font-weight: 600;
    }
    span,
    bdi {
      flex: 1;
      overflow: hidden;
      text-align: left;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
    small {
      font-size: var(--type-small);
      font-weight: 400;
      font-variant-numeric: tabular-nums;
    }
  `,
})
export class LibraryCollections {
  protected readonly nav = inject(LibraryNav);
  protected readonly scope = inject(ChosenScope);

  protected askNew(): void {
    this.nav.askNew.update((times) => times + 1);
  }
}
