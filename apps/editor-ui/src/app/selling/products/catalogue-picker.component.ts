import { Component, input, output } from '@angular/core';
import type { CatalogueChoice, ProductCategory } from '@vantelle/design-format/products/index';

/** Chooses from a provider's catalogue: what the product is made of and who prints it, or which variants are sold. */
@Component({ selector: 'pellu-catalog-picker', template: '' })
export class CataloguePicker {
  readonly part = input.required<'base' | 'variants'>();
  readonly category = input.required<ProductCategory>();
  /** What a custom product is looked up by. */
  readonly search = input('');
  readonly choice = input.required<CatalogueChoice>();
  readonly providerName = input('Printify');
  readonly changed = output<CatalogueChoice>();
}
