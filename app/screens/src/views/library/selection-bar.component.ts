/*
 * Shows the bar of actions for the picked designs: adding them to a collection, removing them from
 * the current one, deleting them, or changing what is picked. The actions work on one shared
 * selection, and its count turns off the buttons that need at least one design. Ids to pick come
 * from the list, collections from the navigation.
 */
import { Component, computed, inject } from '@angular/core';
import { CommandList } from '../../controls/floating/command-list.component.ts';
import { EscapeCloses } from '../../controls/floating/escape-stack.ts';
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
      <div>
        Add to
        <pellu-command-list
          name="Add to a collection"
          caption="a collection…"
          [entries]="targets()"
          [disabled]="!selection.count()"
          (chosen)="collections.addSelectedTo($event)"
        />
      </div>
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
    div {
      display: flex;
      gap: 6px;
      align-items: center;
    }
    pellu-command-list {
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
  /**
   * The last entry is no collection: its id '__new' goes to addSelectedTo like the others, so it
   * must stay distinct from real ids.
   */
  protected readonly targets = computed(() => [
    ...this.nav.collections(),
    { id: '__new', name: 'New collection…' },
  ]);

  constructor() {
    // Escape switches selecting over rather than off, so this counts on selecting being on while
    // the bar is there.
    inject(EscapeCloses).pelluEscape.subscribe(() => this.selection.toggleSelecting());
  }

  /**
   * Picks the rows that the list holds now, without asking for further ones.
   */
  protected selectAllShown(): void {
    this.selection.select(this.list.designs().map(({ id }) => id));
  }

  /**
   * Rows that aren't loaded have no ids here, so the list is asked for them. The selection changes
   * only once they have come, and a failure leaves it as it was.
   */
  protected async selectAll(): Promise<void> {
    this.selection.select(await this.list.allIds());
  }
}
