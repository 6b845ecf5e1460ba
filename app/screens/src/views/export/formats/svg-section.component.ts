import { Component, input } from '@angular/core';
import type { ExportChoices } from '../export-choices.ts';
import { ExportTick } from '../export-tick.component.ts';
import { MARK_NOTE } from './picture-section.component.ts';

/** What an SVG can be asked for. */
@Component({
  selector: 'pellu-svg-section',
  imports: [ExportTick],
  template: `
    @let options = choices().options;
    @if (options.liveText()) {
      <p>Vector, one file per page, with pictures and fonts embedded.</p>
    } @else {
      <p>Vector, one file per page, pictures embedded and text as shapes.</p>
      <p class="muted">Opens the same in a browser, Illustrator or Inkscape, with no fonts to install.</p>
    }
    <pellu-export-tick
      [(on)]="options.liveText"
      note="Words can be changed in a drawing program that has their fonts."
    >
      Keep text as text
    </pellu-export-tick>
    <pellu-export-tick [(on)]="options.cropMarks" [note]="options.cropMarks() ? markNote : ''">
      Show trim marks
    </pellu-export-tick>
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

  protected readonly markNote = MARK_NOTE;
}
