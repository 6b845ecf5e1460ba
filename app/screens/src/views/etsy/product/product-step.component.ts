import { Component, inject } from '@angular/core';
import { splitAtCommas } from '@vantelle/design-format/words/fold-text';
import { BuyerQuestions } from '../buyer-questions.ts';
import { LISTING_KINDS } from '../etsy-words.ts';
import { Listing } from '../listing.ts';
import { EtsyShop } from '../shop/etsy-shop.ts';
import { ShopConnection } from '../shop/shop-connection.component.ts';

/** What is sold: the kind of listing, and the facts from which ideas for its words are made. */
@Component({
  selector: 'pellu-etsy-product',
  imports: [ShopConnection],
  templateUrl: './product-step.component.html',
  styleUrls: ['../step.css', './product-step.component.css'],
})
export class ProductStep {
  protected readonly listing = inject(Listing);
  protected readonly questions = inject(BuyerQuestions);
  protected readonly shop = inject(EtsyShop);
  protected readonly kinds = LISTING_KINDS;
  protected readonly splitAtCommas = splitAtCommas;
  protected readonly facts = [
    { name: 'product', label: 'Product', example: 'Birthday invitation' },
    { name: 'theme', label: 'Theme', example: 'Ladybug' },
    { name: 'occasion', label: 'Occasion', example: 'First birthday' },
    { name: 'recipient', label: 'For whom', example: 'Girls' },
    { name: 'format', label: 'Format', example: 'Printable', posted: 'Folded card' },
  ] as const;

  protected setFact(name: (typeof this.facts)[number]['name'], words: string): void {
    this.listing.setFacts({ [name]: words });
  }
}
