import { booleanAttribute, Component, input, output } from '@angular/core';
import { Modal } from './modal.ts';

/**
 * A modal dialog, shown while it exists. Escape and a click beside the sheet ask to close it, as its own button does.
 * The rest of the window can't be reached meanwhile, so whatever the dialog opens stands inside it.
 *
 *     <pellu-sheet name="Save as" (closed)="cancel()">
 *       <input pelluFocusHere />
 *       <button class="button quiet" sheetAction (click)="cancel()">Cancel</button>
 *       <button class="button primary" sheetAction (click)="save()">Save</button>
 *     </pellu-sheet>
 */
@Component({
  selector: 'pellu-sheet',
  imports: [Modal],
  template: `
    <dialog
      class="sheet"
      [class.steady]="steady()"
      [attr.role]="question() ? 'alertdialog' : 'dialog'"
      [attr.aria-label]="name()"
      [style.width.px]="width()"
      (pelluModal)="closed.emit()"
    >
      <header>
        <h3>{{ name() }}</h3>
      </header>
      <div class="body"><ng-content /></div>
      <footer><ng-content select="[sheetAction]" /></footer>
    </dialog>
  `,
})
export class Sheet {
  readonly name = input.required<string>();
  readonly width = input(420);
  /** It asks something that must be answered, such as whether to delete. */
  readonly question = input(false, { transform: booleanAttribute });
  /** Its top stays where it is, so that tabs don't move away from the pointer when what they show is longer. */
  readonly steady = input(false, { transform: booleanAttribute });
  readonly closed = output();
}
