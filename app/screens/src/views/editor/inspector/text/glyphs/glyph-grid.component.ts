import { Component, computed, input, output, signal } from '@angular/core';
import { InView } from '../../../../../controls/lists/in-view.ts';
import { codeLabel } from './glyph-groups.ts';

const ROW = 10;
const CELL = 34;
/** So many characters are drawn at once: some fonts have tens of thousands. */
const PART = 20 * ROW;

/** Characters to choose from. Those far below the visible part are drawn when they come near it. */
@Component({
  selector: 'pellu-glyph-grid',
  imports: [InView],
  template: `
    @for (part of parts(); track $index; let at = $index) {
      <div [style.min-height.px]="part.height" (pelluInView)="show(at)">
        @if (near().has(at)) {
          @for (code of part.codes; track code) {
            <button
              type="button"
              [title]="label(code)"
              [attr.aria-pressed]="counts().has(code)"
              (pointerenter)="pointed.emit(code)"
              (focus)="pointed.emit(code)"
              (click)="pick.emit(code)"
            >
              {{ char(code) }}
              @if (counts().get(code)! > 1) {
                <small>{{ counts().get(code) }}</small>
              }
            </button>
          }
        }
      </div>
    }
  `,
  styleUrl: './glyph-grid.component.css',
})
export class GlyphGrid {
  readonly codes = input.required<readonly number[]>();
  /** How often the text has each character. */
  readonly counts = input.required<ReadonlyMap<number, number>>();
  readonly pointed = output<number>();
  readonly pick = output<number>();
  protected readonly near = signal<ReadonlySet<number>>(new Set());
  protected readonly label = codeLabel;
  protected readonly char = (code: number): string => String.fromCodePoint(code);

  protected readonly parts = computed(() => {
    const codes = this.codes();
    return Array.from({ length: Math.ceil(codes.length / PART) }, (_, index) => {
      const part = codes.slice(index * PART, (index + 1) * PART);
      return { codes: part, height: Math.ceil(part.length / ROW) * CELL };
    });
  });

  protected show(part: number): void {
    this.near.update((near) => new Set([...near, part]));
  }
}
