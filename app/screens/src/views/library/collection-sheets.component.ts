import { Component, inject } from '@angular/core';
import { FocusHere } from '../../controls/keys-and-pointer/focus-here.ts';
import { Sheet } from '../../controls/floating/sheet.component.ts';
import { CollectionActions } from './collection-actions.ts';
import { counted } from './library-words.ts';

/** The sheets that name a collection and ask before one is deleted. */
@Component({
  selector: 'pellu-collection-sheets',
  imports: [FocusHere, Sheet],
  template: `
    @if (actions.naming(); as naming) {
      <pellu-sheet
        [name]="naming.mode === 'new' ? 'New collection' : 'Rename collection'"
        (closed)="actions.naming.set(null)"
      >
        @if (naming.thenAdd; as count) {
          <p>The {{ counted(count, 'selected design') }} {{ count === 1 ? 'goes' : 'go' }} into it.</p>
        }
        <input
          #name
          pelluFocusHere
          aria-label="Name"
          maxlength="80"
          [value]="naming.value"
          [attr.aria-invalid]="naming.problem ? true : null"
          (input)="actions.naming.set({ ...naming, value: name.value, problem: null })"
          (keydown.enter)="actions.saveName()"
        />
        @if (naming.problem) {
          <p class="trouble" role="alert">{{ naming.problem }}</p>
        }
        <button type="button" class="button quiet" sheetAction (click)="actions.naming.set(null)">
          Cancel
        </button>
        <button type="button" class="button primary" sheetAction (click)="actions.saveName()">
          {{ naming.mode === 'new' ? 'Create' : 'Rename' }}
        </button>
      </pellu-sheet>
    }
    @if (actions.deletingCollection(); as collection) {
      <pellu-sheet
        question
        [name]="'Delete the collection “' + collection.name + '”?'"
        (closed)="actions.deletingCollection.set(null)"
      >
        <p>
          Only the collection goes. The {{ counted(collection.designCount, 'design') }} and
          {{ counted(collection.productCount, 'product') }} in it stay in your library.
        </p>
        <button type="button" class="button quiet" sheetAction (click)="actions.deletingCollection.set(null)">
          Cancel
        </button>
        <button type="button" class="button danger" sheetAction (click)="actions.reallyDelete(collection)">
          Delete collection
        </button>
      </pellu-sheet>
    }
  `,
})
export class CollectionSheets {
  protected readonly actions = inject(CollectionActions);
  protected readonly counted = counted;
}
