import { Component, computed, effect, ElementRef, inject, untracked, type Type } from '@angular/core';
import {
  FAMILY,
  priceRows,
  STEP_TITLES,
  type NewProductDraft,
  type NewProductStep,
} from '@vantelle/selling/products/new-product/index';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import { Dialogs } from '../../../controls/floating/dialogs/dialogs.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { LazyScreen } from '../../../controls/timing/lazy-screen.component.ts';
import { EtsyListings } from '../../etsy/open-listing.ts';
import { ProductsHead } from '../page-head.component.ts';
import { ProductSight } from '../product-sight.component.ts';
import { ProductsNav } from '../products-nav.ts';
import { CreateProduct } from './create-product.ts';
import { WizardState } from './wizard-state.ts';

const SCREENS: Readonly<Record<NewProductStep, () => Promise<Type<unknown>>>> = {
  what: async () => (await import('./steps/what-step.component.ts')).WhatStep,
  design: async () => (await import('./steps/design-step.component.ts')).DesignStep,
  type: async () => (await import('./steps/type-step.component.ts')).TypeStep,
  fulfillment: async () => (await import('./steps/maker-step.component.ts')).MakerStep,
  base: async () => (await import('./steps/base-step.component.ts')).BaseStep,
  artwork: async () => (await import('./steps/artwork-step.component.ts')).ArtworkStep,
  variants: async () => (await import('./steps/variants-step.component.ts')).VariantsStep,
  personalization: async () => (await import('./steps/questions-step.component.ts')).QuestionsStep,
  pricing: async () => (await import('./steps/prices-step.component.ts')).PricesStep,
  marketplace: async () => (await import('./steps/listing-step.component.ts')).ListingStep,
  review: async () => (await import('./steps/check-step.component.ts')).CheckStep,
};

const MADE_BY: Readonly<Record<NewProductDraft['fulfillment'], string>> = {
  manual: 'made by hand',
  later: 'maker not chosen yet',
  external: 'made elsewhere',
  printify: 'made by Printify',
  merchize: 'made by Merchize',
  mock: 'made by the test provider',
};

/** The way to a new product, a step at a time. Nothing is stored before its last one. */
@Component({
  selector: 'pellu-new-product',
  imports: [Icon, LazyScreen, ProductSight, ProductsHead],
  templateUrl: './new-product.component.html',
  styleUrl: './new-product.component.css',
})
export class NewProduct {
  protected readonly state = inject(WizardState);
  protected readonly creating = inject(CreateProduct);
  protected readonly titles = STEP_TITLES;
  protected readonly screens = SCREENS;
  protected readonly makers = MADE_BY;
  protected readonly variants = computed(() =>
    counted(priceRows(this.state.draft(), this.state.facts().isCatalog).length, 'variant'),
  );
  protected readonly nextText = computed(() => {
    const { kind, type } = this.state.draft();
    if (this.creating.isBusy()) return 'Creating…';
    if (this.state.step() === 'review') return type === FAMILY ? 'Create family' : 'Create product';
    if (this.state.step() !== 'design') return 'Next';
    return kind === 'digital' ? 'Open the Etsy listing builder' : 'Fill in the Etsy listing';
  });
  readonly #nav = inject(ProductsNav);
  readonly #listings = inject(EtsyListings);
  readonly #dialogs = inject(Dialogs);

  constructor() {
    const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // Each step starts at its head, however far down the last one was left.
    effect(() => {
      if (this.state.step()) page.scrollIntoView();
    });
    // Also after the settings were open: the seller may have connected a provider there.
    effect(() => {
      if (this.#dialogs.shown().length === 0) untracked(() => void this.state.read());
    });
  }

  /** Leaves for the products. What was filled in is thrown away only when the seller says so. */
  protected async leave(): Promise<void> {
    if (await this.creating.mayLeave()) this.#nav.home();
  }

  /**
   * The button stays one that can be pressed: a field tells its words as it is left, by this very press, and they decide
   * whether the way is free.
   */
  protected next(): void {
    if (this.state.blocker()) return;
    if (this.state.step() === 'review') void this.creating.create();
    else if (this.state.step() !== 'design') this.state.go(this.state.index() + 1);
    else void this.#fillInListing();
  }

  /** The listing is kept with its design, so the way to it is over once its form closes: it stands among the products. */
  async #fillInListing(): Promise<void> {
    const { kind, digitalDesign } = this.state.draft();
    const soldAs = kind === 'digital' ? 'digital' : 'physical';
    if (!(await this.#listings.openListing(digitalDesign, soldAs))) return;
    this.state.reset();
    this.#nav.home();
  }
}
