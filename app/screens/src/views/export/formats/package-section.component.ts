/*
 * Explains the design's own file format, and mentions the choice of pages only where the design
 * has more than one, since a single page leaves nothing to choose.
 */
import { Component, input } from '@angular/core';
import { PACKAGE_HOLDS } from '../../library/index.ts';
import type { ExportChoices } from '../export-choices.ts';

/** What the design package is. */
@Component({
  selector: 'pellu-package-section',
  template: `
    <p>The design as a .pellu file, with its fonts and pictures, to open in Vantelle.</p>
    <p class="muted">{{ holds }} Other formats hold only what shows.</p>
    @if (choices().subject.size().pageCount > 1) {
      <p class="muted">
        Choose pages below for a file of just those: it opens as a design of its own, named after the pages,
        and leaves this one as it is.
      </p>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-2);
    }
  `,
})
export class PackageSection {
  readonly choices = input.required<ExportChoices>();

  /**
   * A template sees only members of its class, so the imported sentence is passed on through this
   * field.
   */
  protected readonly holds = PACKAGE_HOLDS;
}
