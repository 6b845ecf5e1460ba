/*
 * Lets the seller pick a base, a printer and variants from a provider's catalogue and stores that
 * choice with the product. The picks live in OpenProduct's choice, so they outlast this component;
 * the values here are derived from it, and save sends it to the host. A product with an active
 * maker must be open.
 */
import { Component, computed, inject } from '@angular/core';
import { artworkMap, choiceProblem, FULFILLMENT_NAME } from '@vantelle/selling/products/index';
import { DesignRows } from '../design-rows.ts';
import { CataloguePicker } from '../catalogue-picker.component.ts';
import { OpenProduct } from './open-product.ts';

/** What a provider makes of the product: its base, its variants, and how the artwork sits on them. */
@Component({
  selector: 'pellu-catalogue-steps',
  imports: [CataloguePicker],
  templateUrl: './catalogue-steps.component.html',
  styleUrl: './tab.css',
})
export class CatalogueSteps {
  protected readonly open = inject(OpenProduct);
  readonly #designs = inject(DesignRows);
  protected readonly name = computed(() => FULFILLMENT_NAME[this.open.active()!.providerType]);
  protected readonly search = computed(() => this.open.product()!.productType?.name ?? '');
  protected readonly problem = computed(() => choiceProblem(this.open.choice()));
  /** Another base or printer has other variants to read. */
  protected readonly pair = computed(() => {
    const { blueprintId, printProviderId } = this.open.choice();
    return `${blueprintId}:${printProviderId}`;
  });
  /**
   * The first chosen variant stands for the rest here; with none chosen there are no placeholders
   * to match.
   */
  protected readonly matches = computed(() =>
    artworkMap(this.open.product()!, this.open.choice().variants[0]?.placeholders ?? [], (id) =>
      this.#designs.of(id),
    ),
  );

  protected async save(): Promise<void> {
    const { blueprintId, printProviderId, variants } = this.open.choice();
    if (!blueprintId || !printProviderId || variants.length === 0) return;
    // Taken before the change waits its turn, so picks made meanwhile don't slip into it. Of a
    // variant just its id and options go along.
    const chosen = {
      blueprintId,
      printProviderId,
      variants: variants.map(({ providerVariantId, options }) => ({ providerVariantId, options })),
    };
    const name = this.name();
    await this.open.change(
      ({ id }) => this.open.host.choosePrintify?.(id, chosen),
      `Saved the ${name} choice. Set retail prices in Pricing; nothing was sent to ${name}.`,
    );
  }
}
