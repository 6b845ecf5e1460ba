import { Component, input } from '@angular/core';
import type { ExportChoices } from '../export-choices.ts';
import { OptionTicks } from '../option-ticks.component.ts';

/** What an SVG can be asked for. */
@Component({
  selector: 'pellu-svg-section',
  imports: [OptionTicks],
  template: `
    @if (choices().options.liveText()) {
      <p>Vector, one file per page, with pictures and fonts embedded.</p>
      <p class="muted">Opens the same in a browser. Drawing programs need its fonts installed.</p>
    } @else {
      <p>Vector, one file per page, pictures embedded and text as shapes.</p>
      <p class="muted">Opens the same in a browser, Illustrator or Inkscape, with no fonts to install.</p>
    }
    <pellu-option-ticks [choices]="choices()" />
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-2);
    }
  `,
})
export class SvgSection {
  readonly choices = input.required<ExportChoices>();
}
