/*
 * Shows one opacity slider while something is selected. Opacity is kept from 0 to 1 and the scale
 * of 100 turns it into percent, so 0.35 reads as 35%. Drags and the final value both go through
 * applyEach, told apart by live.
 */
import { Component, inject } from '@angular/core';
import { OpenPage } from '../../page/open-page.ts';
import { Styling } from '../../page/looks/styling.ts';
import { Slider } from '../../../../controls/fields/slider.component.ts';

/** How much of what is chosen shows, in one line. */
@Component({
  selector: 'pellu-opacity-control',
  imports: [Slider],
  template: `
    @if (page.selection(); as chosen) {
      <pellu-slider
        label="Opacity"
        class="inline unnamed"
        [max]="1"
        [step]="0.01"
        [scale]="100"
        unit="%"
        [value]="chosen.opacity"
        (preview)="styling.applyEach({ opacity: $event }, { live: true })"
        (commit)="styling.applyEach({ opacity: $event })"
      />
    }
  `,
  styles: `
    :host {
      display: flex;
      width: 148px;
    }
  `,
})
export class OpacityControl {
  protected readonly page = inject(OpenPage);
  protected readonly styling = inject(Styling);
}
