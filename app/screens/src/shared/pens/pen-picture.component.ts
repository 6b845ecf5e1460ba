import { Component, input } from '@angular/core';
import type { DrawToolId } from './pen-tools.ts';

/** A pen as it lies in the dock, with its tip to the right and its ink in its own colour. */
@Component({
  selector: 'pellu-pen-picture',
  template: `
    <svg viewBox="0 0 56 28" width="56" height="28" aria-hidden="true" [style.--ink-colour]="colour()">
      @switch (pen()) {
        @case ('pen') {
          <path class="body" d="M0 7h34l11 5v4l-11 5H0z" />
          <path class="ink" d="M45 12l8 2-8 2zM22 7h4v14h-4z" />
        }
        @case ('marker') {
          <path class="body" d="M0 6h32l9 4v8l-9 4H0z" />
          <path class="ink" d="M41 10.5l9 1.5v4l-9 1.5zM20 6h7v16h-7z" />
        }
        @case ('highlighter') {
          <path class="body" d="M0 5h30l8 4v10l-8 4H0z" />
          <path class="ink" fill-opacity=".85" d="M38 9.5h6l6 3.5v6H38z" />
          <path class="ink" fill-opacity=".6" d="M14 5h14v18H14z" />
        }
        @case ('pencil') {
          <path class="wood" d="M34 7l15 5.5v3L34 21z" />
          <path class="ink" d="M0 7h34v14H0zM46 11.5l7 2.5-7 2.5z" />
          <path class="shine" d="M0 11.7h34v4.6H0z" />
        }
        @case ('crayon') {
          <path class="ink" d="M0 6h33v16H0zM33 8l14 3c2.5 1 2.5 5 0 6l-14 3z" />
          <path class="paper" d="M0 6h26v16H0z" />
          <path class="ink" d="M18 6h3v16h-3z" />
        }
        @case ('curve') {
          <path class="body" d="M0 8h26l4 2v8l-4 2H0z" />
          <path class="nib" d="M30 9l12 2.5 9 2.5-9 2.5L30 19z" />
          <path class="slit" d="M40 14h11" />
          <path class="ink" d="M16 8h4v12h-4z" />
        }
        @case ('eraser') {
          <path class="body" d="M0 5h30v18H0z" />
          <path class="rubber" d="M30 5h12a6 6 0 0 1 6 6v6a6 6 0 0 1-6 6H30z" />
        }
      }
    </svg>
  `,
  styles: `
    svg {
      display: block;
      filter: drop-shadow(0 1px 1px #0003);
    }
    .body {
      fill: light-dark(#f2f2f2, #d5d5d5);
      stroke: light-dark(#c9c9c9, #8a8a8a);
      stroke-width: 0.75;
    }
    .ink {
      fill: var(--ink-colour);
    }
    .wood {
      fill: #eccfa4;
    }
    .paper {
      fill: #fff8;
    }
    .shine {
      fill: #fff4;
    }
    .nib {
      fill: #b9b9b9;
    }
    .slit {
      stroke: #555;
      stroke-width: 0.9;
    }
    .rubber {
      fill: #f1a3a0;
    }
  `,
})
export class PenPicture {
  readonly pen = input.required<DrawToolId>();
  readonly colour = input('');
}
