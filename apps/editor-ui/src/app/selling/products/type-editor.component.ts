import { Component, input, output } from '@angular/core';
import type { ProductTypeRecord } from '@vantelle/design-format/products/index';
import type { ListedProductType } from '@vantelle/host-bridge';

/** Describes a kind of product that the seller makes, so that products can be made of it. */
@Component({ selector: 'pellu-product-type-editor', template: '' })
export class ProductTypeEditor {
  /** The type to change; absent for a new one. */
  readonly existing = input<ListedProductType>();
  /** The type as it was stored. */
  readonly saved = output<ProductTypeRecord>();
  readonly closed = output();
}
