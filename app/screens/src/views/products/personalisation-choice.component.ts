import { Component, computed, input, output } from '@angular/core';
import {
  instructionsFor,
  PERSONALIZATION_LABEL,
  PERSONALIZATION_MODES,
  personalizationHandledBy,
  type BuyerField,
  type FulfillmentProvider,
  type PersonalizationMode,
} from '@vantelle/selling/products/index';
import type { DraftPersonalization } from '@vantelle/selling/products/new-product/index';

/** Whether a buyer can have a product made for them, and what they are asked for. */
@Component({
  selector: 'pellu-personalisation-choice',
  templateUrl: './personalisation-choice.component.html',
  styleUrl: './personalisation-choice.component.css',
})
export class PersonalisationChoice {
  readonly value = input.required<DraftPersonalization>();
  /** What a buyer can fill in of the design on the front. */
  readonly fields = input.required<readonly BuyerField[]>();
  readonly maker = input<FulfillmentProvider>();
  /** Only what was changed. */
  readonly changed = output<Partial<DraftPersonalization>>();
  protected readonly labels = PERSONALIZATION_LABEL;
  /** Only a provider has a tool of its own. */
  protected readonly modes = computed(() => {
    const maker = this.maker();
    const hasTool = maker !== undefined && maker !== 'manual' && maker !== 'external';
    return PERSONALIZATION_MODES.filter(
      (mode) => mode !== 'provider_ui' || hasTool || this.value().mode === mode,
    );
  });

  protected handledBy(mode: PersonalizationMode): string {
    const { variableIds } = this.value();
    return personalizationHandledBy({ personalization: { mode, variableIds } }, this.maker());
  }

  protected toggle(id: string): void {
    const { variableIds } = this.value();
    const others = variableIds.filter((chosen) => chosen !== id);
    this.changed.emit({ variableIds: others.length < variableIds.length ? others : [...others, id] });
  }

  protected writeInstructions(): void {
    this.changed.emit({ instructions: instructionsFor(this.fields(), this.value().variableIds) });
  }
}
