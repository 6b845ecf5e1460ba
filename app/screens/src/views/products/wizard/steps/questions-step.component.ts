import { Component, computed, inject } from '@angular/core';
import { PersonalisationChoice } from '../../personalisation-choice.component.ts';
import { WizardState } from '../wizard-state.ts';

/** What a buyer is asked for. */
@Component({
  selector: 'pellu-questions-step',
  imports: [PersonalisationChoice],
  template: `
    <pellu-personalisation-choice
      [value]="state.draft()"
      [fields]="state.front().fields"
      [maker]="maker()"
      (changed)="state.set($event)"
    />
  `,
  styleUrl: './step.css',
})
export class QuestionsStep {
  protected readonly state = inject(WizardState);
  protected readonly maker = computed(() => {
    const { fulfillment } = this.state.draft();
    return fulfillment === 'later' ? undefined : fulfillment;
  });
}
