import { Component, inject } from '@angular/core';
import type { Selling } from '@vantelle/selling/products/new-product/index';
import { EtsyListings } from '../../../etsy/open-listing.ts';
import { ChoiceCard } from '../choice-card.component.ts';
import { WizardState } from '../wizard-state.ts';

interface Kind {
  kind: Selling;
  label: string;
  note: string;
  needsEtsy: boolean;
}

const KINDS: readonly Kind[] = [
  {
    kind: 'product',
    label: 'Printed product',
    note: 'A card, shirt or other item with your design, made by you or a print partner.',
    needsEtsy: false,
  },
  {
    kind: 'etsy_physical',
    label: 'Physical product on Etsy',
    note: 'Fill in the listing, or let AI write it, and send it to Etsy as a draft. No Printify needed.',
    needsEtsy: true,
  },
  {
    kind: 'digital',
    label: 'Digital product',
    note: 'Files the buyer downloads, listed on Etsy by Vantelle.',
    needsEtsy: true,
  },
];

/** What the seller wants to sell. */
@Component({
  selector: 'pellu-what-step',
  imports: [ChoiceCard],
  template: `
    <div class="choices">
      @for (row of kinds; track row.kind) {
        <pellu-choice-card
          [label]="row.label"
          [note]="row.needsEtsy && !hasEtsy ? 'Needs the Etsy connection.' : row.note"
          [isOff]="row.needsEtsy && !hasEtsy"
          [isChosen]="row.kind === state.draft().kind"
          (choose)="state.set({ kind: row.kind })"
        />
      }
    </div>
  `,
  styleUrl: './step.css',
})
export class WhatStep {
  protected readonly state = inject(WizardState);
  protected readonly hasEtsy = inject(EtsyListings).isOffered;
  protected readonly kinds = KINDS;
}
