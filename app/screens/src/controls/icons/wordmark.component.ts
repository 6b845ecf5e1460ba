import { Component, input } from '@angular/core';

/** The product's name as it writes itself, in the text colour with an accent; its width follows the height. */
@Component({
  selector: 'pellu-wordmark',
  template: `
    <svg viewBox="0 0 147 33" role="img" aria-label="Vantelle" [attr.height]="height()">
      <path class="initial" d="M2.5 4.5 13 30 23.5 4.5" />
      <path
        d="M46 13v17M46 21.5a8.5 8.5 0 1 0-17 0 8.5 8.5 0 1 0 17 0M53.5 13v17M53.5 20.5a7.25 7.25 0 0 1 14.5 0V30M77 6v18.5a5.5 5.5 0 0 0 5.5 5.5h1M73 13h10M88.5 21.5h17a8.5 8.5 0 1 0-2.6 6.1M112.5 3v27M120 3v27M127.5 21.5h17a8.5 8.5 0 1 0-2.6 6.1"
      />
    </svg>
  `,
  styles: `
    svg {
      display: block;
      fill: none;
      stroke: currentcolor;
      stroke-linecap: round;
      stroke-linejoin: round;
      stroke-width: 4;
    }
    .initial {
      stroke: var(--accent);
    }
  `,
})
export class Wordmark {
  /** Pixels. */
  readonly height = input(22);
}
