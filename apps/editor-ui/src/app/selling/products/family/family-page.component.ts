import { Component, inject } from '@angular/core';
import { ProductsHead } from '../page-head.component.ts';
import { ProductsNav } from '../products-nav.ts';

/** A family of products: a design for each role. */
@Component({
  selector: 'pellu-family-page',
  imports: [ProductsHead],
  template: `<pellu-products-head name="Family" (back)="nav.home()" />`,
})
export class FamilyPage {
  protected readonly nav = inject(ProductsNav);
}
