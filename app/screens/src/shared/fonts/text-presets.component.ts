import { Component, computed, input, output, signal } from '@angular/core';
import { Icon } from '../../controls/icons/icon.component.ts';
import {
  BASIC_TEXTS,
  TYPOGRAPHY_STYLES,
  type BasicText,
  type TypographyStyle,
} from './text-presets.table.ts';

const FIRST = 6;

/** Plain texts to begin with, and typography for texts that are there. */
@Component({
  selector: 'pellu-text-presets',
  imports: [Icon],
  template: `
    <div class="basics">
      @for (one of basics; track one.key) {
        <button
          type="button"
          [class]="'basic ' + one.key"
          [attr.data-basic]="one.key"
          [title]="one.paragraph ? one.label + ' — a paragraph whose lines wrap in its box' : one.label"
          [style.font-family]="faceOf()(one.font)"
          data-once
          (click)="basic.emit(one)"
        >
          @if (one.key === 'heading') {
            <pellu-icon name="plus" />
          }
          {{ one.label }}
        </button>
      }
    </div>
    <header>
      <h4>Typography styles</h4>
      <button type="button" class="all" [attr.aria-expanded]="showsAll()" (click)="showsAll.set(!showsAll())">
        {{ showsAll() ? 'Show fewer' : 'Show all' }}
      </button>
    </header>
    <div class="typos">
      @for (one of typos(); track one.key) {
        <button
          type="button"
          [attr.data-typo]="one.key"
          [title]="one.name + ' — ' + one.font"
          data-once
          (click)="typo.emit(one)"
        >
          <span
            [style.font-family]="faceOf()(one.font)"
            [style.letter-spacing.em]="one.charSpacing / 1000"
            [style.text-transform]="one.upper ? 'uppercase' : null"
            >Aa</span
          >
          {{ one.name }}
        </button>
      }
    </div>
  `,
  styleUrl: './text-presets.component.css',
})
export class TextPresets {
  /** The family in which a font can be drawn, by the library's name for it; null until it has come. */
  readonly faceOf = input.required<(font: string) => string | null>();
  readonly basic = output<BasicText>();
  readonly typo = output<TypographyStyle>();
  protected readonly basics = BASIC_TEXTS;
  protected readonly showsAll = signal(false);
  /** Two rows, so that the templates below them are in sight. */
  protected readonly typos = computed(() =>
    this.showsAll() ? TYPOGRAPHY_STYLES : TYPOGRAPHY_STYLES.slice(0, FIRST),
  );
}
