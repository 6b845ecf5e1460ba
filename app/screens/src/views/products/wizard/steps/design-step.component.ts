import { Component, inject } from '@angular/core';
import { DesignSelect } from '../../design-select.component.ts';
import { WizardState } from '../wizard-state.ts';

/** The design of an Etsy listing that needs no product. */
@Component({
  selector: 'pellu-design-step',
  imports: [DesignSelect],
  template: `
    <p class="muted">
      @if (state.draft().kind === 'digital') {
        Choose the design whose files the buyer downloads. The Etsy listing form opens next, and prepares the
        files.
      } @else {
        Choose the design you print and sell. The Etsy listing form opens next: fill it in or use Fill with
        AI, then send it to your shop as a draft.
      }
    </p>
    <div class="field">
      <span>Design</span>
      <pellu-design-select
        [forListing]="true"
        [value]="state.draft().digitalDesign"
        (chosen)="state.set({ digitalDesign: $event })"
      />
    </div>
  `,
  styleUrl: './step.css',
})
export class DesignStep {
  protected readonly state = inject(WizardState);
}
