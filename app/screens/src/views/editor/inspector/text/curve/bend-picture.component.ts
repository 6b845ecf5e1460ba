import { Component, computed, input } from '@angular/core';

/** Letters of different sizes side by side: on one base line, or hanging from one top. */
interface Steps {
  word: string;
  sizes: readonly number[];
  hangs?: true;
}

const STEPS: Readonly<Record<string, Steps>> = {
  distort: { word: 'DISTORT', sizes: [7, 8, 9, 10.5, 12, 13.5, 15] },
  rise: { word: 'RISE', sizes: [9.5, 12.5, 15.5, 18.5] },
  flag: { word: 'FLAG', sizes: [18.5, 15.5, 12.5, 9.5], hangs: true },
};

/** Words along a line. */
const LINES: Readonly<Record<string, { word: string; size: number; line: string }>> = {
  custom: { word: 'CUSTOM', size: 10, line: 'M4 24c10 12 18 10 28 2s18-10 28 2' },
  curve: { word: 'Curve', size: 14, line: 'M6 38a28 25 0 0 1 52 0' },
  arch: { word: 'ARCH', size: 14, line: 'M6 37a28 27 0 0 1 52 0' },
  wave: { word: 'WAVE', size: 13.5, line: 'M6 33c8-10 18-11 26-6s18 4 26-6' },
  circle: { word: 'CIRCLE·CIRCLE·', size: 7.6, line: 'M32 35.5a12.5 12.5 0 1 1 .01 0' },
};

/** How much room a capital takes, in parts of its size. */
const LETTER = 0.72;

/** The letters with the places of their middles, about the middle of the picture. */
function lettersOf({ word, sizes, hangs }: Steps) {
  let from = 32 - (sizes.reduce((length, size) => length + size, 0) * LETTER) / 2;
  return Array.from(word, (letter, index) => {
    const size = sizes[index]!;
    const x = from + (size * LETTER) / 2;
    from += size * LETTER;
    return { letter, size, x, y: hangs ? 12 + size * LETTER : 31 };
  });
}

let pictures = 0;

/** What a text looks like with a transformation. */
@Component({
  selector: 'pellu-bend-picture',
  template: `
    <svg viewBox="2 4 60 38" aria-hidden="true">
      @if (line(); as line) {
        <path [attr.id]="path" [attr.d]="line.line" />
        <text [attr.font-size]="line.size">
          <textPath [attr.href]="'#' + path" startOffset="50%">{{ line.word }}</textPath>
        </text>
      } @else if (letters(); as letters) {
        @for (one of letters; track $index) {
          <text [attr.x]="one.x" [attr.y]="one.y" [attr.font-size]="one.size">{{ one.letter }}</text>
        }
      } @else {
        <text x="32" y="28" font-size="14" transform="rotate(-12 32 24) skewX(-10)">
          {{ of().toUpperCase() }}
        </text>
      }
    </svg>
  `,
  styles: `
    :host {
      display: contents;
    }
    svg {
      width: min(60px, 100% - 8px);
      height: 38px;
    }
    path {
      fill: none;
    }
    text {
      fill: currentcolor;
      font-weight: 700;
      text-anchor: middle;
    }
  `,
})
export class BendPicture {
  /** The transformation's id. */
  readonly of = input.required<string>();
  /** Two pictures on one screen must not point at each other's line. */
  protected readonly path = `bend-${(pictures += 1)}`;
  protected readonly line = computed(() => LINES[this.of()]);
  protected readonly letters = computed(() => {
    const steps = STEPS[this.of()];
    return steps && lettersOf(steps);
  });
}
