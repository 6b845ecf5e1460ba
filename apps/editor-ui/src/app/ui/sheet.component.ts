import { DOCUMENT } from '@angular/common';
import {
  afterNextRender,
  booleanAttribute,
  Component,
  DestroyRef,
  type ElementRef,
  inject,
  input,
  output,
  viewChild,
} from '@angular/core';
import { EscapeCloses } from './escape-stack.ts';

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
  imports: [EscapeCloses],
  template: `
    <dialog
      #dialog
      class="sheet"
      [attr.role]="question() ? 'alertdialog' : 'dialog'"
      [attr.aria-label]="name()"
      [style.width.px]="width()"
      (pelluEscape)="closed.emit()"
      (cancel)="$event.preventDefault()"
      (pointerdown)="pressedBeside = $event.target === dialog"
      (click)="pressedBeside && $event.target === dialog && closed.emit()"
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
  readonly closed = output();
  // Text that is selected with the pointer may end beside the sheet; that is no wish to close it.
  protected pressedBeside = false;
  private readonly dialog = viewChild.required<ElementRef<HTMLDialogElement>>('dialog');

  constructor() {
    const cameFrom = inject(DOCUMENT).activeElement;
    afterNextRender({ write: () => this.dialog().nativeElement.showModal() });
    inject(DestroyRef).onDestroy(() => {
      if (cameFrom instanceof HTMLElement) cameFrom.focus({ preventScroll: true });
    });
  }
}
