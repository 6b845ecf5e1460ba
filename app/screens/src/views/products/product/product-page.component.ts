import { Component, computed, effect, ElementRef, inject, untracked, type Type } from '@angular/core';
import { frontOf } from '@vantelle/selling/products/index';
import { refused, type WindowProduct } from '@vantelle/host-bridge';
import { AppDialogs } from '../../../services/window/app-dialogs.ts';
import { Dialogs } from '../../../controls/floating/dialogs/dialogs.ts';
import { LazyScreen } from '../../../controls/timing/lazy-screen.component.ts';
import { Sharing } from '../../sharing/open-sharing.ts';
import { ProductsHead } from '../page-head.component.ts';
import { ProductSight } from '../product-sight.component.ts';
import { ProductsNav, shownId, type ProductTab } from '../products-nav.ts';
import { OpenProduct } from './open-product.ts';
import { OpenProducts } from './open-products.ts';
import { LISTING, PERSONALIZATION, VARIANTS, type TypedPart } from './typed-parts.ts';

interface Tab {
  id: ProductTab;
  label: string;
  /** What is typed there and stored by its own button. */
  typed?: TypedPart;
  load(): Promise<Type<unknown>>;
}

const TABS: readonly Tab[] = [
  {
    id: 'overview',
    label: 'Overview',
    load: async () => (await import('./overview-tab.component.ts')).OverviewTab,
  },
  {
    id: 'artwork',
    label: 'Artwork',
    load: async () => (await import('./artwork-tab.component.ts')).ArtworkTab,
  },
  {
    id: 'variants',
    label: 'Variants',
    typed: VARIANTS,
    load: async () => (await import('./variants-tab.component.ts')).VariantsTab,
  },
  {
    id: 'pricing',
    label: 'Pricing',
    load: async () => (await import('./pricing-tab.component.ts')).PricingTab,
  },
  {
    id: 'personalization',
    label: 'Personalization',
    typed: PERSONALIZATION,
    load: async () => (await import('./personalization-tab.component.ts')).PersonalizationTab,
  },
  {
    id: 'listing',
    label: 'Listing',
    typed: LISTING,
    load: async () => (await import('./listing-tab.component.ts')).ListingTab,
  },
  {
    id: 'fulfillment',
    label: 'Fulfillment',
    load: async () => (await import('./fulfillment-tab.component.ts')).FulfillmentTab,
  },
];

/** One product, with a tab for each thing that can be changed about it. */
@Component({
  selector: 'pellu-product-page',
  imports: [LazyScreen, ProductSight, ProductsHead],
  templateUrl: './product-page.component.html',
  styleUrl: './product-page.component.css',
  providers: [{ provide: OpenProduct, useFactory: () => inject(OpenProducts).of(shownId()) }],
})
export class ProductPage {
  protected readonly nav = inject(ProductsNav);
  protected readonly open = inject(OpenProduct);
  protected readonly sharing = inject(Sharing);
  readonly #all = inject(OpenProducts);
  readonly #questions = inject(AppDialogs);
  readonly #dialogs = inject(Dialogs);
  readonly #page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  #isCopying = false;
  protected readonly tabs = TABS;
  protected readonly tab = computed(() => {
    const screen = this.nav.screen();
    return TABS.find(({ id }) => screen.kind === 'product' && id === screen.tab) ?? TABS[0]!;
  });
  protected readonly front = computed(() => frontOf(this.open.product()!.artwork));
  protected readonly facts = computed(() => {
    const { kind, category } = this.open.summary()!;
    return [kind, category, this.open.product()?.role].filter(Boolean).join(' · ');
  });

  constructor() {
    this.open.message.set('');
    void this.open.read();
    // The seller may have connected a provider in the settings.
    effect(() => {
      if (this.#dialogs.shown().length === 0) untracked(() => void this.open.readProvider());
    });
  }

  protected show(tab: ProductTab): void {
    this.open.message.set('');
    this.nav.open(this.open.id, tab);
    this.#page.scrollIntoView();
  }

  protected share({ id, name }: WindowProduct): void {
    const designId = this.front()?.designId ?? null;
    void this.sharing.open({ source: { kind: 'product', id }, name, designId });
  }

  protected async duplicate(): Promise<void> {
    if (this.#isCopying) return;
    this.#isCopying = true;
    try {
      const copy = await this.open.host.duplicate?.(this.open.id);
      if (refused(copy)) this.open.message.set(copy.error.message);
      else if (copy) this.nav.open(copy.id);
    } finally {
      this.#isCopying = false;
    }
  }

  protected async remove(): Promise<void> {
    const product = this.open.product()!;
    const { providerProductId, pending } = this.open.active() ?? {};
    const isElsewhere = Boolean(providerProductId ?? pending ?? product.marketplace?.listingId);
    const stays = isElsewhere ? ' What exists at the provider or on Etsy stays there.' : '';
    const isSure = await this.#questions.confirm({
      title: 'Delete product',
      message: `Delete “${product.name}” from Vantelle?`,
      detail: `Its design stays in your library.${stays}`,
      ok: 'Delete',
      danger: true,
    });
    if (!isSure) return;
    const removed = await this.open.host.remove?.(product.id);
    if (refused(removed)) return this.open.message.set(removed.error.message);
    this.#all.forget(product.id);
    this.nav.home();
  }
}
