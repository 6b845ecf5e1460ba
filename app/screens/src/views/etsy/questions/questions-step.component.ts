import { afterNextRender, Component, ElementRef, inject, Injector } from '@angular/core';
import type { VariableType } from '@vantelle/design-format';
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
    .about {
      max-width: 100%;
      height: auto;
      min-height: var(--control-small);
      text-align: left;
      white-space: normal;
    }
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
  readonly #injector = inject(Injector);
  readonly #element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly listing = inject(Listing);
  protected readonly questions = inject(BuyerQuestions);
  protected readonly example = '{{child_name}}';
  protected readonly braces = '{{…}}';

  protected answerOf(type: string): string {
    return ANSWERS[type] ?? type;
  }

  protected ask(type: VariableType): void {
    this.questions.add(type);
    this.#enterLast();
  }

  protected askAbout(words: string): void {
    this.questions.askAbout(words);
    this.#enterLast();
  }

  protected describe(placeholder: string): void {
    this.questions.describe(placeholder);
    this.#enterLast();
  }

  /** What is typed next takes the place of the new question's words. */
  #enterLast(): void {
    const enter = () => {
      const field = [...this.#element.querySelectorAll<HTMLInputElement>('[data-question]')].at(-1);
      field?.focus();
      field?.select();
    };
    afterNextRender(enter, { injector: this.#injector });
  }

  protected written(id: string): string {
    return `{{${id}}}`;
  }
}
