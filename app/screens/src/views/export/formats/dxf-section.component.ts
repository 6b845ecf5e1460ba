/*
 * Tells a person what a DXF will and won't hold before they export one; the text is the same for
 * every design.
 */
import { Component, input } from '@angular/core';
import type { ExportChoices } from '../export-choices.ts';

/** What a DXF is. */
@Component({
  selector: 'pellu-dxf-section',
  template: `
    <p>Outlines in millimetres, one file per page, text as shapes.</p>
    <p class="muted">
      For cutting machines, lasers and CAD. A DXF holds lines only, so pictures, colours and the page's
      background are left out.
    </p>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-2);
    }
  `,
})
export class DxfSection {
  /**
   * The export menu's `section` type asks for this input, and being required it must be bound
   * wherever the section is shown.
   */
  readonly choices = input.required<ExportChoices>();
}
