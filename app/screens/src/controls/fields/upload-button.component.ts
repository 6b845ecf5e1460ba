import { Component, input } from '@angular/core';
import { Icon } from '../icons/icon.component.ts';

/** `<button pelluUpload>Add pictures</button>`: adds files from the computer. Its owner opens and takes them. */
@Component({
  selector: 'button[pelluUpload]',
  imports: [Icon],
  template: `
    <pellu-icon name="plus" [size]="14" />
    <span><ng-content /></span>
  `,
  host: { type: 'button', class: 'button btn btn-block upload-button', '[class.dropping]': 'dropping()' },
  styles: `
    span {
      min-width: 0;
      overflow: hidden;
      text-overflow: ellipsis;
    }
    :host(.dropping) {
      outline: 2px dashed var(--accent);
      outline-offset: -3px;
      background: var(--accent-tint);
      color: var(--accent-ink);
    }
  `,
})
export class UploadButton {
  /** Something that would be accepted is dragged over the panel. */
  readonly dropping = input(false);
}
