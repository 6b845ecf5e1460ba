import { Component, input, output } from '@angular/core';

/** Every other of five by five parts. */
const OTHERS = Array.from({ length: 25 }, (_, at) => at)
  .filter((at) => at % 2)
  .map((at) => `M${20 * (at % 5)} ${20 * Math.floor(at / 5)}h20v20h-20z`)
  .join('');

let count = 0;

/** An outline that photos can take. With `parts` it is shown full of them, side by side. */
@Component({
  selector: 'pellu-outline-tile',
  template: `
    <button type="button" [title]="tip()" data-once (click)="add.emit()">
      <svg viewBox="0 0 100 100" aria-hidden="true">
        <path [attr.d]="path()" [attr.fill-rule]="evenOdd() ? 'evenodd' : null" />
        @if (parts()) {
          <clipPath [attr.id]="id">
            <path [attr.d]="path()" [attr.clip-rule]="evenOdd() ? 'evenodd' : null" />
          </clipPath>
          <path class="others" [attr.d]="others" [attr.clip-path]="'url(#' + id + ')'" />
        }
      </svg>
      <span>{{ name() }}</span>
    </button>
  `,
  styles: `
    :host {
      display: block;
      min-width: 0;
    }
    button {
      display: grid;
      gap: 4px;
      width: 100%;
      min-width: 0;
      color: var(--muted);
      font-size: var(--type-small);
    }
    svg {
      width: 100%;
      padding: 14%;
      border-radius: 8px;
      background: var(--well);
      fill: light-dark(#8d9592, #8f9693);
    }
    button:hover {
      color: var(--ink);
    }
    button:hover svg {
      fill: var(--accent);
    }
    .others {
      fill: var(--well);
      opacity: 0.4;
    }
    span {
      overflow: hidden;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
  `,
})
export class OutlineTile {
  readonly name = input.required<string>();
  readonly tip = input.required<string>();
  /** In a box of 100 × 100. */
  readonly path = input.required<string>();
  readonly evenOdd = input(false);
  readonly parts = input(false);
  readonly add = output();
  protected readonly id = `outline-${count++}`;
  protected readonly others = OTHERS;
}
