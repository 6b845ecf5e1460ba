import { Component, computed, input } from '@angular/core';
import { pixelsShown } from '@vantelle/design-format';
import { ModelValue } from '../../../controls/fields/model-value.ts';
import { tidy } from '../../../controls/words-and-numbers/real-units.ts';
import type { ExportChoices } from '../export-choices.ts';
import { OptionTicks } from '../option-ticks.component.ts';

/** How many pixels a picture has for each that people read in the editor. */
const timesOf = (times: number): string => {
  if (times === 1) return 'The page’s own pixels';
  return times === 2 ? 'Twice the page’s pixels' : `${times} times the page’s pixels`;
};

/** What a picture can be asked for. */
@Component({
  selector: 'pellu-picture-section',
  imports: [ModelValue, OptionTicks],
  template: `
    @let choice = choices();
    <label class="field">
      <span>Resolution</span>
      <select #level [pelluValue]="choice.level()" (change)="choice.chooseLevel(+level.value)">
        @for (option of choice.levels(); track $index) {
          <option [value]="$index">{{ option.label }}</option>
        }
      </select>
    </label>
    <p>
      <strong>{{ pixels() }}</strong>
      <small>{{ timesPage() }}</small>
    </p>
    @if (choice.format() === 'jpeg') {
      <p class="muted">Smaller files than PNG, and never see-through.</p>
    }
    <pellu-option-ticks [choices]="choice" />
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-2);
    }
    small {
      display: block;
      color: var(--muted);
    }
  `,
})
export class PictureSection {
  readonly choices = input.required<ExportChoices>();

  protected readonly pixels = computed(() => {
    const { levels, level, copyInches } = this.choices();
    const { w, h } = levels()[level()]!.px;
    const { inches, marks } = copyInches();
    const margins = 2 * Math.round((marks * w) / inches.width);
    return `${w + margins} × ${h + margins} pixels`;
  });
  protected readonly timesPage = computed(() => {
    const { levels, level, subject } = this.choices();
    const { dpi, px } = levels()[level()]!;
    const size = subject.size();
    const times = timesOf(tidy(px.w / (size.width * pixelsShown(size)), 1));
    return dpi ? `${times}, ${dpi} DPI` : times;
  });
}
