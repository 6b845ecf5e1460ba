import { Component, input, output } from '@angular/core';
import { ColorField } from './color-field.component.ts';

/** One cell of a colour grid that opens the full picker, for any colour at all. */
@Component({
  selector: 'pellu-custom-colour',
  imports: [ColorField],
  template: `
    <pellu-color-field
      [compact]="true"
      [showPalette]="false"
      [value]="value() ?? '#000000'"
      [class.on]="active()"
      (preview)="preview.emit($event)"
      (commit)="commit.emit($event)"
    />
  `,
  styles: `
    :host {
      display: block;
      aspect-ratio: 1;
    }
    pellu-color-field {
      display: block;
      width: 100%;
      height: 100%;
    }
  `,
})
export class CustomColour {
  readonly value = input<string | null>(null);
  /** The colour in use is none of the swatches beside it. */
  readonly active = input(false);
  readonly preview = output<string>();
  readonly commit = output<string>();
}
