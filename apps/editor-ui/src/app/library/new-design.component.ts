import { Component, input, output } from '@angular/core';

/** The dialog that makes a new, empty design. */
@Component({ selector: 'pellu-new-design', template: '' })
export class NewDesign {
  /** The preset that the dialog starts on. */
  readonly startPreset = input<string | null>(null);
  /** The size that it starts on, in inches. */
  readonly startSize = input<{ width: number; height: number } | null>(null);
  /** The new design's id. */
  readonly created = output<string>();
  readonly cancel = output();
}
