/*
 * Offers the table form; what is entered isn't kept here but left to `PrintPartner`, through which
 * Escape also closes the panel.
 */
import { Component, inject } from '@angular/core';
import { FocusHere } from '../../../controls/keys-and-pointer/focus-here.ts';
import { PrintPartner } from './print-partner.ts';

/** A partner's variants, typed or pasted as a table. */
@Component({
  selector: 'pellu-partner-table',
  imports: [FocusHere],
  host: { '(keydown.escape)': '$event.preventDefault(); partner.open(null)' },
  templateUrl: './table-panel.component.html',
  styleUrl: '../panel.css',
})
export class PartnerTablePanel {
  protected readonly partner = inject(PrintPartner);
  /**
   * A header, then one line per variant.
   */
  protected readonly example = 'Size, Price, SKU\n5 × 7 in, 14.50, CARD-57\nA5, 12.00, CARD-A5';
}
