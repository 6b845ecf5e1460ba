/*
 * Shows the codes that ShareLinks holds for the link whose id is given, as fields to copy. The
 * list is computed from the service's signal, so a new code appears without the parent passing
 * anything but the id.
 */
import { Component, computed, inject, input } from '@angular/core';
import { CopyField } from './copy-field.component.ts';
import { ShareLinks } from './share-links.ts';

/** The codes of a link that were made since the dialog opened. */
@Component({
  selector: 'pellu-fresh-codes',
  imports: [CopyField],
  template: `
    @for (fresh of codes(); track fresh.code) {
      <pellu-copy-field [label]="'Access code for ' + fresh.label" [text]="fresh.code" button="Copy code" />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-3);
    }
    :host:empty {
      display: none;
    }
  `,
})
export class FreshCodes {
  readonly shareId = input.required<string>();
  readonly #links = inject(ShareLinks);
  protected readonly codes = computed(() =>
    this.#links.codes().filter(({ shareId }) => shareId === this.shareId()),
  );
}
