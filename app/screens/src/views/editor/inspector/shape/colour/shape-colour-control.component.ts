import { Component, inject } from '@angular/core';
import { ColourRow } from '../../shared/colour/colour-row.component.ts';
import { ShapeColour } from './shape-colour.ts';

/** The colour of the chosen shapes, in its row. */
@Component({
  selector: 'pellu-shape-colour-control',
  imports: [ColourRow],
  template: `<pellu-colour-row [colour]="colour" />`,
})
export class ShapeColourControl {
  protected readonly colour = inject(ShapeColour);
}
