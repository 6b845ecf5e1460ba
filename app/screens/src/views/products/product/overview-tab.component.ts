import { Component, computed, inject } from '@angular/core';
import { costsText, personalizationLine, type ProductIssue } from '@vantelle/selling/products/index';
import { Facts } from '../facts.component.ts';
import { ProductsNav, type ProductTab } from '../products-nav.ts';
import { OpenProduct } from './open-product.ts';

/** Where each thing that is missing can be filled in. */
const MENDED_IN: Readonly<Record<ProductIssue['code'], ProductTab>> = {
  NO_ARTWORK: 'artwork',
  DESIGN_MISSING: 'artwork',
  PAGE_MISSING: 'artwork',
  NO_VARIANTS: 'variants',
  PRICE_MISSING: 'pricing',
  NO_TITLE: 'listing',
  NO_FULFILLMENT: 'fulfillment',
  FULFILLMENT_INCOMPLETE: 'fulfillment',
  ROLE_WITHOUT_FAMILY: 'overview',
};

/** The product in words, and what it still lacks. */
@Component({
  selector: 'pellu-overview-tab',
  imports: [Facts],
  template: `
    <pellu-facts [facts]="facts()" />
    @if (open.product()!.issues; as issues) {
      @if (issues.length) {
        <h3>Before it can be sold</h3>
        <ul>
          @for (issue of issues; track issue.code + issue.message) {
            <li class="note" [class.warning]="issue.blocks">
              {{ issue.message }}
              <button type="button" class="button quiet small" (click)="mend(issue.code)">Show</button>
            </li>
          }
        </ul>
      }
    }
  `,
  styleUrl: './tab.css',
})
export class OverviewTab {
  protected readonly open = inject(OpenProduct);
  readonly #nav = inject(ProductsNav);
  protected readonly facts = computed((): [string, string][] => {
    const product = this.open.product()!;
    const words = this.open.summary()!;
    return [
      ['Selling', `${words.kind} · ${words.category}`],
      ['Made by', `${words.fulfillment} — ${words.fulfillmentState}`],
      ['Artwork', words.artwork],
      ['Buyer chooses', words.variants],
      ['Buyer personalizes', personalizationLine(product.personalization, this.open.front().fields)],
      ['Your cost', costsText(product, this.open.costs())],
      ['Retail price', words.pricing],
      ['Sold on', words.marketplace],
      ['Published', `${words.listingState} · ${words.listingManagedBy}`],
    ];
  });

  protected mend(code: ProductIssue['code']): void {
    const needsCosts = code === 'FULFILLMENT_INCOMPLETE' && this.open.isManual();
    this.#nav.open(this.open.id, needsCosts ? 'pricing' : MENDED_IN[code]);
  }
}
