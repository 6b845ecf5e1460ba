import { Component, inject } from '@angular/core';
import { PersonalisationChoice } from '../personalisation-choice.component.ts';
import { OpenProduct } from './open-product.ts';

/** What a buyer is asked for. */
@Component({
  selector: 'pellu-personalization-tab',
  imports: [PersonalisationChoice],
  template: `
    <pellu-personalisation-choice
      [value]="open.fields()!"
      [fields]="open.front().fields"
      [maker]="open.active()?.providerType"
      (changed)="open.type($event)"
    />
    <button type="button" class="button primary" (click)="save()">Save personalization</button>
  `,
  styleUrl: './tab.css',
})
export class PersonalizationTab {
  protected readonly open = inject(OpenProduct);

  /** Fields and instructions count only where the seller sees to them. */
  protected async save(): Promise<void> {
    const { mode, variableIds, instructions } = this.open.fields()!;
    const isAsked = mode === 'manual_instructions';
    const asked = isAsked ? instructions.trim() : '';
    const personalization = {
      mode,
      variableIds: isAsked ? variableIds : [],
      ...(asked && { instructions: asked }),
    };
    await this.open.save(() => ({ personalization }), 'Personalization saved.', {
      mode,
      variableIds,
      instructions,
    });
  }
}
