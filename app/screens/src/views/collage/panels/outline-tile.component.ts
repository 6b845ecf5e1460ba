import { Component, input, output } from '@angular/core';

/** An outline that photos can take. With `parts` it is shown divided into many. */
@Component({
  selector: 'pellu-outline-tile',
  template: `
    <button type="button" [title]="tip()" (click)="$event.detail > 1 || add.emit()">
      <svg viewBox="0 0 100 100" aria-hidden="true">
        <path [attr.d]="path()" [attr.fill-rule]="evenOdd() ? 'evenodd' : null" />
        @if (parts()) {
          <path class="lines" d="M20 0V100M40 0V100M60 0V100M80 0V100M0 20H100M0 40H100M0 60H100M0 80H100" />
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
    .lines {
      fill: none;
      stroke: var(--well);
      stroke-width: 3;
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
}
