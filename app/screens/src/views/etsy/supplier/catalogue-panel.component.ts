/*
 * Connects the catalogue's search and picked product, held in PrintifyProducts, with PrintPartner,
 * which turns variants into the listing's options. Escape closes the panel through the partner.
 */
import { Component, computed, inject } from '@angular/core';
import { PrintifyConnection } from '../../settings/index.ts';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import { FocusHere } from '../../../controls/keys-and-pointer/focus-here.ts';
import { ModelValue } from '../../../controls/fields/model-value.ts';
import { PrintPartner } from './print-partner.ts';
import { PrintifyProducts } from './printify-catalogue.ts';

/**
 * At 100 finds the summary adds nothing; at 101 it says that the first 100 are shown.
 */
const MOST_SHOWN = 100;

/** Finds what prints the item in Printify's catalogue, with its variants. */
@Component({
  selector: 'pellu-partner-catalogue',
  imports: [FocusHere, ModelValue, PrintifyConnection],
  host: { '(keydown.escape)': '$event.preventDefault(); partner.open(null)' },
  templateUrl: './catalogue-panel.component.html',
  styleUrls: ['../panel.css', './catalogue-panel.component.css'],
})
export class PartnerCataloguePanel {
  protected readonly partner = inject(PrintPartner);
  protected readonly products = inject(PrintifyProducts);
  protected readonly counted = counted;
  /**
   * Both counts are 0 while there is no answer. One find of 900 reads "1 of the 900 products … has
   * that name".
   */
  protected readonly summary = computed(() => {
    const { found = 0, total = 0 } = this.products.found() ?? {};
    const shown = found > MOST_SHOWN ? ` (the first ${MOST_SHOWN} shown)` : '';
    return `${found} of the ${total} products in Printify’s catalog ${found === 1 ? 'has' : 'have'} that name${shown}.`;
  });

  protected async use(): Promise<void> {
    const picked = this.products.picked();
    if (!picked) return;
    const { table, partner, url, title, description } = picked;
    // The search begins anew only after the table was taken; when add gives false, the picked
    // product stays for another try.
    if (await this.partner.add({ text: table, partner, url, title, description })) this.products.begin();
  }
}
