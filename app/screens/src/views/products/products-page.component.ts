import { Component, computed, inject, type Type } from '@angular/core';
import { LazyScreen } from '../../controls/timing/lazy-screen.component.ts';
import { ProductsNav, type ProductsScreen } from './products-nav.ts';

const SCREENS: Readonly<Record<ProductsScreen['kind'], () => Promise<Type<unknown>>>> = {
  home: async () => (await import('./home/products-home.component.ts')).ProductsHome,
  wizard: async () => (await import('./wizard/new-product.component.ts')).NewProduct,
  product: async () => (await import('./product/product-page.component.ts')).ProductPage,
  family: async () => (await import('./family/family-page.component.ts')).FamilyPage,
};

/** The Products view: all that is for sale, one product or family of it, or the way to a new one. */
@Component({
  selector: 'pellu-products',
  imports: [LazyScreen],
  template: `
    @for (key of [key()]; track key) {
      <pellu-lazy-screen [load]="load()" />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template: minmax(0, 1fr) / minmax(0, 1fr);
      min-height: 0;
    }
  `,
})
export class ProductsPage {
  readonly #screen = inject(ProductsNav).screen;
  protected readonly load = computed(() => SCREENS[this.#screen().kind]);
  /** Another product gets a screen of its own, another tab of the same doesn't. */
  protected readonly key = computed(() => {
    const screen = this.#screen();
    return 'id' in screen ? screen.id : screen.kind;
  });
}
