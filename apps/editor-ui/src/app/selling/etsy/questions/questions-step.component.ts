import { Component, inject } from '@angular/core';
import { BuyerQuestions } from '../buyer-questions.ts';
import { Listing } from '../listing.ts';
import { BuyerQuestion } from './question.component.ts';

const ANSWERS: Readonly<Record<string, string>> = {
  text_input: 'text',
  dropdown: 'a choice',
  unlabeled_upload: 'a photo',
};

/** What a buyer may have changed in the design. */
@Component({
  selector: 'pellu-etsy-questions',
  imports: [BuyerQuestion],
  templateUrl: './questions-step.component.html',
  styleUrl: '../step.css',
  styles: `
    .words {
      display: -webkit-box;
      overflow: hidden;
      overflow-wrap: anywhere;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 3;
    }
  `,
})
export class QuestionsStep {
  protected readonly listing = inject(Listing);
  protected readonly questions = inject(BuyerQuestions);
  protected readonly example = '{{child_name}}';

  protected answerOf(type: string): string {
    return ANSWERS[type] ?? type;
  }

  protected written(id: string): string {
    return `{{${id}}}`;
  }
}
