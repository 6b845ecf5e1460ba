import { Component, inject } from '@angular/core';
import { PersonalisationChoice } from '../personalisation-choice.component.ts';
import { OpenProduct } from './open-product.ts';
import { PERSONALIZATION } from './typed-parts.ts';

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
    <button type="button" class="button primary" (click)="typed.save(open)">Save personalization</button>
  `,
  styleUrl: './tab.css',
})
export class PersonalizationTab {
  protected readonly open = inject(OpenProduct);
  protected readonly typed = PERSONALIZATION;
}
