import { Component, inject } from '@angular/core';
import { ProductsNav } from '../products-nav.ts';

/** All that is for sale. */
@Component({
  selector: 'pellu-products-home',
  template: `
    <h1>Products</h1>
    <button type="button" class="button primary large" (click)="nav.newProduct()">New Product</button>
  `,
})
export class ProductsHome {
  protected readonly nav = inject(ProductsNav);
}
