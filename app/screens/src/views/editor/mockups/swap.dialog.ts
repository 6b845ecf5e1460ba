import { Component, inject } from '@angular/core';
import type { ListedMockup } from '@vantelle/design-format/mockup/types';
import { smallCopy } from '@vantelle/host-bridge';
import { MockupStudio } from '../../mockups/index.ts';
import { thisDialog } from '../../../controls/floating/dialogs/dialogs.ts';
import { FilterChips } from '../../../controls/lists/filter-chips.component.ts';
import { FindBar } from '../../../controls/lists/find-bar.component.ts';
import { FocusHere } from '../../../controls/keys-and-pointer/focus-here.ts';
import { Sheet } from '../../../controls/floating/sheet.component.ts';
import { MockupFinder } from './mockup-finder.ts';

/** Asks for another product for the same design; it is given the id of the present one. */
@Component({
  selector: 'pellu-mockup-swap',
  imports: [FilterChips, FindBar, FocusHere, Sheet],
  template: `
    <pellu-sheet name="Swap mockup" [width]="720" (closed)="dialog.close()">
      <pellu-find-bar [hasOptions]="false">
        <input
          #field
          pelluFocusHere
          type="search"
          spellcheck="false"
          placeholder="Search mockups"
          aria-label="Search mockups"
          [value]="finder.query()"
          (input)="finder.query.set(field.value)"
        />
      </pellu-find-bar>
      <pellu-filter-chips
        label="Products"
        mark="data-swap-group"
        [choices]="finder.groups()"
        [(chosen)]="finder.group"
      />
      <div class="products">
        @for (mockup of finder.shown(); track mockup.id) {
          <button
            type="button"
            [title]="mockup.name"
            [attr.data-mockup-swap-to]="mockup.id"
            [attr.aria-pressed]="mockup.id === dialog.given"
            (click)="dialog.close(mockup)"
          >
            <img alt="" loading="lazy" draggable="false" [src]="small(mockup.url)" />
            <span>{{ mockup.name }}</span>
          </button>
        } @empty {
          <p class="muted">{{ finder.nothing() }}</p>
        }
      </div>
      <button type="button" class="button quiet" sheetAction (click)="dialog.close()">Cancel</button>
    </pellu-sheet>
  `,
  styles: `
    pellu-filter-chips {
      margin: var(--space-3) 0;
    }
    .products {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(120px, 1fr));
      gap: var(--space-3);
      align-content: start;
      height: 50vh;
      padding: 3px;
      overflow-y: auto;
    }
    .products > button {
      display: grid;
      gap: 4px;
      min-width: 0;
      text-align: left;
    }
    img {
      width: 100%;
      aspect-ratio: 1;
      border-radius: var(--radius);
      background: var(--well);
      object-fit: cover;
    }
    button[aria-pressed='true'] > img {
      outline: 2px solid var(--accent);
      outline-offset: 1px;
    }
    span {
      overflow: hidden;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
    p {
      grid-column: 1 / -1;
    }
  `,
})
export class SwapDialog {
  readonly dialog = thisDialog<string, ListedMockup>();
  protected readonly small = smallCopy;
  protected readonly finder = new MockupFinder(inject(MockupStudio).mockups);
}
