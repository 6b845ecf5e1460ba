import { Component, inject } from '@angular/core';
import { ColourRow } from '../../shared/colour/colour-row.component.ts';
import { TextColour } from '../colour/text-colour.ts';

/** The colour of the chosen texts, in its row. */
@Component({
  selector: 'pellu-colour-control',
  imports: [ColourRow],
  template: `<pellu-colour-row [colour]="colour" />`,
})
export class ColourControl {
  protected readonly colour = inject(TextColour);
}
