import { Component, inject } from '@angular/core';
import { ColourGrid } from '../../../controls/colour/colour-grid.component.ts';
import { TextColours } from './text-colours.ts';

/** Colours for a text: usual ones, those of the page, and those that were used lately. */
@Component({
  selector: 'pellu-collage-colour',
  imports: [ColourGrid],
  template: `
    <pellu-colour-grid
      [value]="colours.value()"
      [design]="colours.onPage()"
      [recent]="colours.recent()"
      (preview)="colours.paint($event, { live: true })"
      (commit)="colours.paint($event)"
    />
  `,
})
export class ColourSection {
  protected readonly colours = inject(TextColours);
}
