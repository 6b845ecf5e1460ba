import { Component } from '@angular/core';
import { StyleChoice } from '../../panels/style-choice.component.ts';

/** The style that the page wears. */
@Component({
  selector: 'pellu-collage-style',
  imports: [StyleChoice],
  template: '<pellu-style-choice [hasHeading]="false" />',
})
export class StyleSection {}
