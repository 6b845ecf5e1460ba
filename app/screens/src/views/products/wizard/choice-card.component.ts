import { Component, input, output } from '@angular/core';

/** One of a few things to choose from: its name over a note. */
@Component({
  selector: 'pellu-choice-card',
  template: `
    <button
      type="button"
      class="card"
      [disabled]="isOff()"
      [attr.aria-pressed]="isChosen()"
      (click)="choose.emit()"
    >
      <b>{{ label() }}</b>
      <span class="muted">{{ note() }}</span>
    </button>
  `,
  styles: `
    :host {
      display: grid;
    }
    button {
      display: grid;
      gap: 2px;
      align-content: start;
      padding: var(--space-3) var(--space-4);
    }
    button:disabled > span {
      color: inherit;
    }
  `,
})
export class ChoiceCard {
  readonly label = input.required<string>();
  readonly note = input('');
  readonly isChosen = input(false);
  readonly isOff = input(false);
  readonly choose = output();
}
