import { Component, computed, inject } from '@angular/core';
import type { NewProductDraft } from '@vantelle/selling/products/new-product/index';
import { ChoiceCard } from '../choice-card.component.ts';
import { WizardState } from '../wizard-state.ts';

interface Maker {
  maker: NewProductDraft['fulfillment'];
  label: string;
  note: string;
}

/** Who makes the product. */
@Component({
  selector: 'pellu-maker-step',
  imports: [ChoiceCard],
  template: `
    <div class="choices">
      @for (row of makers(); track row.maker) {
        <pellu-choice-card
          [attr.data-maker]="row.maker"
          [label]="row.label"
          [note]="row.note"
          [isChosen]="row.maker === state.draft().fulfillment"
          (choose)="state.set({ fulfillment: row.maker })"
        />
      }
    </div>
    <p class="muted">
      The product stays yours whoever makes it: you can change this later without starting over.
    </p>
  `,
  styleUrl: './step.css',
})
export class MakerStep {
  protected readonly state = inject(WizardState);
  protected readonly makers = computed((): Maker[] => {
    const { kind, connected = false } = this.state.provider() ?? {};
    const unconnected = 'Not connected yet — connect it in Settings to choose its products.';
    return [
      {
        maker: 'manual',
        label: 'I make it myself',
        note: 'You, or a local printer, make and send each order.',
      },
      {
        maker: 'later',
        label: 'Decide later',
        note: 'Save the product now; choose who makes it from the product.',
      },
      {
        maker: kind === 'mock' ? 'mock' : 'printify',
        label: `Printify${kind === 'mock' ? ' (test provider)' : ''}`,
        note: `Prints and ships each order; lists and manages it on Etsy. ${connected ? '' : unconnected}`,
      },
    ];
  });
}
