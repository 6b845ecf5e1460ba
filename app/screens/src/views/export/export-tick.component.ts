import { Component, input, model } from '@angular/core';

/** A box to tick in the export menu, with a line under it that says what it does. */
@Component({
  selector: 'pellu-export-tick',
  template: `
    <label>
      <input #box type="checkbox" [checked]="on()" [disabled]="disabled()" (change)="on.set(box.checked)" />
      <span><ng-content /></span>
    </label>
    @if (note()) {
      <small>{{ note() }}</small>
    }
  `,
  styles: `
    :host {
      display: grid;
    }
    small {
      padding-left: 24px;
      color: var(--muted);
      font-size: var(--type-small);
    }
  `,
})
export class ExportTick {
  readonly on = model.required<boolean>();
  readonly note = input('');
  readonly disabled = input(false);
}
