import { Component, inject } from '@angular/core';
import type { SupplierRecord } from '@vantelle/selling/listing/supplier-record';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import { Listing } from '../listing.ts';
import { PartnerCataloguePanel } from './catalogue-panel.component.ts';
import { partnerName, PrintPartner } from './print-partner.ts';
import { PrintifyProducts } from './printify-catalogue.ts';
import { PartnerTablePanel } from './table-panel.component.ts';

/** The product's number in a link to its page at Printify. */
const PRODUCT_PAGE = /^https:\/\/(?:[\w-]+\.)*printify\.com\/app\/products\/(\d+)/;

/** Takes the item's options from whoever prints it, and tells who that is. */
@Component({
  selector: 'pellu-supplier',
  imports: [PartnerCataloguePanel, PartnerTablePanel],
  templateUrl: './supplier-panel.component.html',
  styleUrls: ['../panel.css', './supplier-panel.component.css'],
})
export class SupplierPanel {
  protected readonly listing = inject(Listing);
  protected readonly partner = inject(PrintPartner);
  readonly #products = inject(PrintifyProducts);
  protected readonly counted = counted;
  protected readonly nameOf = partnerName;

  /** The partner stays until something else is taken. */
  protected chooseAgain(supplier: SupplierRecord): void {
    const isListed = supplier.source === 'printify' || supplier.partner === 'Printify';
    if (!isListed || !this.partner.canCatalogue) return this.partner.editAgain(supplier);
    this.#products.begin(PRODUCT_PAGE.exec(supplier.url)?.[1] ?? supplier.title);
    this.partner.open('printify');
  }
}
