import { Component, input } from '@angular/core';

/** `<button pelluReset [shown]="isChanged()" label="Crop" (click)="reset()">` keeps its place while there is nothing to put back. */
@Component({
  selector: 'button[pelluReset]',
  template: 'Back to the default',
  host: {
    type: 'button',
    class: 'button quiet small',
    '[attr.aria-label]': "label() ? 'Back to the default: ' + label() : null",
    '[attr.aria-hidden]': '!shown() || null',
    '[tabIndex]': 'shown() ? 0 : -1',
    '[style.visibility]': "shown() ? null : 'hidden'",
  },
  styles: `
    :host {
      justify-self: start;
    }
  `,
})
export class ResetButton {
  readonly shown = input(true);
  /** What the click puts back. */
  readonly label = input('');
}
