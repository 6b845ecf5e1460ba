import { Component, computed, inject } from '@angular/core';
import { reviewOf } from '@vantelle/selling/products/new-product/index';
import { DesignRows } from '../../design-rows.ts';
import { Facts } from '../../facts.component.ts';
import { WizardState } from '../wizard-state.ts';

/** All that was chosen, before it is stored. */
@Component({
  selector: 'pellu-check-step',
  imports: [Facts],
  template: `
    <pellu-facts [facts]="facts()" />
    <p class="muted">
      Creating saves this product in Vantelle only. Nothing is sent to Printify or Etsy: creating it at the
      provider and publishing to Etsy are separate steps you take from the product.
    </p>
  `,
  styleUrl: './step.css',
})
export class CheckStep {
  readonly #state = inject(WizardState);
  readonly #designs = inject(DesignRows);
  protected readonly facts = computed(() =>
    reviewOf(this.#state.draft(), {
      ...this.#state.facts(),
      typeName: this.#state.type()?.name ?? '',
      frontVariables: this.#state.front().fields,
      designOf: (id) => this.#designs.of(id),
    }),
  );
}
