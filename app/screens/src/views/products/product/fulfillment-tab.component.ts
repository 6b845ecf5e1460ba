/*
 * Shows who makes the product and lets the seller change the maker, describe the base of a
 * handmade product and record orders. Everything shown is derived from OpenProduct, and each
 * action goes through its change or save, so the page follows what was stored. The only states of
 * its own are the wanted maker, which waits for a yes, and what its input fields hold.
 */
import { Component, computed, inject, signal } from '@angular/core';
import {
  FULFILLMENT_NAME,
  offeredMakers,
  plainDescription,
  type FulfillmentMapping,
  type FulfillmentProvider,
} from '@vantelle/selling/products/index';
import { ModelValue } from '../../../controls/fields/model-value.ts';
import { Facts } from '../facts.component.ts';
import { CatalogueSteps } from './catalogue-steps.component.ts';
import { OpenProduct } from './open-product.ts';

/**
 * Two variants and the provider's product 88 give the maker's name, then "2 variants; its product
 * 88 is still there". Without such a product the last part is left out.
 */
const earlierText = ({ providerType, providerProductId, variantMappings }: FulfillmentMapping): string => {
  const count = variantMappings.length;
  const made = providerProductId ? `; its product ${providerProductId} is still there` : '';
  return `${FULFILLMENT_NAME[providerType]} · ${count} variant${count === 1 ? '' : 's'}${made}`;
};

/** Who makes the product, and of what. */
@Component({
  selector: 'pellu-fulfillment-tab',
  imports: [CatalogueSteps, Facts, ModelValue],
  templateUrl: './fulfillment-tab.component.html',
  styleUrl: './tab.css',
})
export class FulfillmentTab {
  protected readonly open = inject(OpenProduct);
  protected readonly names = FULFILLMENT_NAME;
  /** The maker that waits for a yes. */
  protected readonly wanted = signal<FulfillmentProvider | null>(null);
  protected readonly activeName = computed(() => {
    const active = this.open.active();
    return active ? FULFILLMENT_NAME[active.providerType] : '';
  });
  /**
   * As long as the provider's status isn't known, the offer is the one for printify. The maker
   * that is active now isn't offered again.
   */
  protected readonly makers = computed(() =>
    offeredMakers(this.open.provider()?.kind ?? 'printify').filter(
      (maker) => maker !== this.open.active()?.providerType,
    ),
  );
  protected readonly earlier = computed(() =>
    this.open
      .product()!
      .fulfillment.filter(({ active }) => !active)
      .map(earlierText),
  );
  protected readonly facts = computed((): [string, string][] => {
    const words = this.open.summary()!;
    const base = this.#baseText();
    return [
      ['Made by', words.fulfillment],
      ['State', words.fulfillmentState],
      ...(base ? [['Physical product', base] as [string, string]] : []),
    ];
  });

  /**
   * An empty text means there is nothing to say, and facts then drops the row. A catalogue base 5
   * without a title reads "Product 5"; one titled "Tee" with the printer "North" reads "Tee,
   * printed by North".
   */
  #baseText(): string {
    if (this.open.isManual()) return this.base() || 'Not described';
    const { blueprintId, baseTitle, providerTitle } = this.open.choice();
    if (!this.open.isCatalogue() || blueprintId === null) return '';
    return (baseTitle || `Product ${blueprintId}`) + (providerTitle && `, printed by ${providerTitle}`);
  }

  protected readonly base = computed(() => String(this.open.active()?.metadata?.baseProduct ?? ''));

  /** A product remembers only so many orders. */
  protected readonly ordersText = computed(() => {
    // With 199 orders it says "199 recorded"; from 200 on the count would no longer tell how many
    // there were.
    const count = this.open.active()?.fulfilled?.length ?? 0;
    return count < 200 ? `${count} recorded` : 'The last 200 are kept';
  });

  protected choose(maker: FulfillmentProvider): void {
    // Replacing a maker needs a yes first, while a product without one gets it at once.
    if (this.open.active()) this.wanted.set(maker);
    else void this.switchTo(maker);
  }

  protected async switchTo(maker: FulfillmentProvider): Promise<void> {
    // The question goes away before the change is sent, so it is gone even when the change is
    // refused.
    this.wanted.set(null);
    const said = `${FULFILLMENT_NAME[maker]} makes this product now.`;
    await this.open.change(({ id }) => this.open.host.setFulfillment?.(id, maker), said);
  }

  protected async saveBase(typed: string): Promise<void> {
    const baseProduct = plainDescription(typed);
    // The old base is taken out before the new one goes in, so an emptied field removes the entry
    // instead of storing an empty text. Other metadata stays.
    const described = ({ metadata, ...mapping }: FulfillmentMapping): FulfillmentMapping => {
      const { baseProduct: _before, ...others } = metadata ?? {};
      return { ...mapping, metadata: { ...others, ...(baseProduct && { baseProduct }) } };
    };
    await this.open.save(
      ({ fulfillment }) => ({
        fulfillment: fulfillment.map((mapping) => (mapping.active ? described(mapping) : mapping)),
      }),
      'Saved.',
    );
  }

  protected async recordOrder(field: HTMLInputElement): Promise<void> {
    const reference = field.value;
    const isKept = await this.open.change(
      ({ id }) => this.open.host.recordOrder?.(id, reference),
      'Order recorded.',
    );
    // Empties the field only when the order was stored and the field still holds it. A refused
    // reference stays for another try, and a next one typed during the wait isn't wiped.
    if (isKept && field.value === reference) field.value = '';
  }
}
