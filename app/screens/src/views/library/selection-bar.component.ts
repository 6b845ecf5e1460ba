import { Component, inject } from '@angular/core';
import { CommandList } from '../../controls/command-list.ts';
import { EscapeCloses } from '../../controls/escape-stack.ts';
import { CollectionActions } from './collection-actions.ts';
import { DesignActions } from './design-actions.ts';
import { LibraryList } from './library-list.ts';
import { LibraryNav } from './library-nav.ts';
import { LibrarySelection } from './library-selection.ts';

/** What can be done with the designs that are picked. */
@Component({
  selector: 'pellu-selection-bar',
  imports: [CommandList],
  hostDirectives: [EscapeCloses],
  template: `
    <strong>{{ selection.count() }} selected</strong>
    @if (nav.on) {
      <label>
        Add to
        <select #choice pelluCommandList [disabled]="!selection.count()" (change)="addTo(choice)">
          <option value="">a collection…</option>
          @for (collection of nav.collections(); track collection.id) {
            <option [value]="collection.id">{{ collection.name }}</option>
          }
          <option value="__new">New collection…</option>
        </select>
      </label>
      @if (nav.current(); as collection) {
        <button
          type="button"
          class="button"
          [disabled]="!selection.count()"
          (click)="collections.removeSelected(collection)"
        >
          <span>Remove from “<bdi>{{ collection.name }}</bdi>”</span>
        </button>
      }
    }
    @if (designs.canDeleteMany) {
      <button type="button" class="button" [disabled]="!selection.count()" (click)="designs.deleteSelected()">
        {{ selection.count() ? 'Delete ' + selection.count() : 'Delete' }}
      </button>
    }
    <button type="button" class="button quiet" (click)="selectAllShown()">Select all shown</button>
    @if (list.more()) {
      <button type="button" class="button quiet" (click)="selectAll()">
        Select all {{ list.total().toLocaleString() }}
      </button>
    }
    <button type="button" class="button quiet" [disabled]="!selection.count()" (click)="selection.clear()">
      Clear
    </button>
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-2);
      align-items: center;
    }
    strong {
      margin-right: var(--space-2);
      font-variant-numeric: tabular-nums;
    }
    label {
      display: flex;
      gap: 6px;
      align-items: center;
    }
    select {
      width: 160px;
    }
    .button > span {
      max-width: 220px;
      overflow: hidden;
      text-overflow: ellipsis;
    }
  `,
})
export class SelectionBar {
  protected readonly selection = inject(LibrarySelection);
  protected readonly designs = inject(DesignActions);
  protected readonly collections = inject(CollectionActions);
  protected readonly nav = inject(LibraryNav);
  protected readonly list = inject(LibraryList);

  constructor() {
    inject(EscapeCloses).pelluEscape.subscribe(() => this.selection.toggleSelecting());
  }

  protected selectAllShown(): void {
    this.selection.select(this.list.designs().map(({ id }) => id));
  }

  protected async selectAll(): Promise<void> {
    this.selection.select(await this.list.allIds());
  }

  protected addTo(choice: HTMLSelectElement): void {
    void this.collections.addSelectedTo(choice.value);
    choice.value = '';
  }
}
