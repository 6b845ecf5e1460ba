import { Component, inject } from '@angular/core';
import { FocusHere } from '../../../../controls/keys-and-pointer/focus-here.ts';
import { CataloguePicker } from '../../catalogue-picker.component.ts';
import { WizardState } from '../wizard-state.ts';

/** What the product is made of, as far as that is known already. */
@Component({
  selector: 'pellu-base-step',
  imports: [CataloguePicker, FocusHere],
  template: `
    @if (state.facts().isCatalog) {
      @if (state.provider()?.connected) {
        <pellu-catalog-picker
          part="base"
          [category]="state.category()"
          [search]="state.typeSearch()"
          [choice]="state.draft().choice"
          (changed)="state.set({ choice: $event })"
        />
      } @else {
        <p class="note">
          Printify is not connected, so its catalog cannot be read. Connect it in Settings (⚙), or go on and
          choose the Printify product later from the product’s Fulfillment section.
        </p>
      }
    } @else if (state.draft().fulfillment === 'manual') {
      <label class="field">
        <span>What do you make?</span>
        <input
          #field
          pelluFocusHere
          maxlength="80"
          placeholder="Such as 5 × 7 linen card"
          [value]="state.draft().baseDesc"
          (input)="state.set({ baseDesc: field.value })"
        />
      </label>
      <p class="muted">
        For your own reference: the card, shirt or paper you use. Letters, numbers and simple punctuation.
      </p>
    } @else {
      <p class="muted">You choose this together with who makes the product.</p>
    }
  `,
  styleUrl: './step.css',
})
export class BaseStep {
  protected readonly state = inject(WizardState);
}
