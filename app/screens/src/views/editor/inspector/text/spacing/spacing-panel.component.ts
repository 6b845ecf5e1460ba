import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { TextStyles } from '../../../page/texts/text-styles.ts';
import { SpacingSliders } from './spacing-sliders.component.ts';
import { LETTER_SPACINGS, LINE_SPACINGS } from './spacings.table.ts';

/** How far letters and lines stand apart: usual distances, and any other. */
@Component({
  selector: 'pellu-spacing-panel',
  imports: [SpacingSliders],
  template: `
    <pellu-spacing-sliders>
      <div letters class="segmented" role="group" aria-label="Letter spacing">
        @for (one of letters; track one.value) {
          <button
            type="button"
            [attr.aria-pressed]="one.value === charSpacing()"
            (click)="textStyles.setParagraph({ charSpacing: one.value })"
          >
            {{ one.name }}
          </button>
        }
      </div>
      <div lines class="segmented" role="group" aria-label="Line spacing">
        @for (one of lines; track one.value) {
          <button
            type="button"
            [attr.aria-pressed]="isNear(one.value)"
            (click)="textStyles.setParagraph({ lineHeight: one.value })"
          >
            {{ one.name }}
          </button>
        }
      </div>
    </pellu-spacing-sliders>
  `,
  styleUrl: '../../shared/panel.css',
})
export class SpacingPanel {
  protected readonly page = inject(OpenPage);
  protected readonly textStyles = inject(TextStyles);
  protected readonly letters = LETTER_SPACINGS;
  protected readonly lines = LINE_SPACINGS;
  protected readonly charSpacing = computed(() => this.#agreed('charSpacing'));
  readonly #lineHeight = computed(() => this.#agreed('lineHeight'));

  protected isNear(value: number): boolean {
    const lineHeight = this.#lineHeight();
    return lineHeight !== null && Math.abs(value - lineHeight) < 0.02;
  }

  /** Null while the texts differ. */
  #agreed(field: 'charSpacing' | 'lineHeight'): number | null {
    const chosen = this.page.selection();
    return chosen?.textStyle && !chosen.mixed.includes(field) ? chosen.textStyle[field] : null;
  }
}
