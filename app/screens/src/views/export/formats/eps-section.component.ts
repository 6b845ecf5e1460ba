/*
 * Tells a person what an EPS is for and how text, pictures and see-through parts end up in it,
 * with nothing to set.
 */
import { Component, input } from '@angular/core';
import type { ExportChoices } from '../export-choices.ts';

/** What an EPS is. */
@Component({
  selector: 'pellu-eps-section',
  template: `
    <p>Vector EPS, one file per page, pictures embedded and text as shapes.</p>
    <p class="muted">
      For Illustrator, CorelDRAW and print shops. What shows through something else looks the same, as a
      picture where it has to be.
    </p>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-2);
    }
  `,
})
export class EpsSection {
  /**
   * Bound like in every other section, so that the menu can show any of them in the same way.
   */
  readonly choices = input.required<ExportChoices>();
}
