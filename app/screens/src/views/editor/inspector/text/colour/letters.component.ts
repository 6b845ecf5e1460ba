import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { LetterColours } from '../../../page/texts/letter-colours.ts';
import { ColorField } from '../../../../../controls/colour/color-field.component.ts';

/** One colour for each letter of a short text. */
@Component({
  selector: 'pellu-letters',
  imports: [ColorField],
  template: `
    @if (letters(); as letters) {
      <h4 class="heading">Letter colours: one colour per letter</h4>
      <div class="letters">
        @for (letter of letters; track letter.index) {
          <label [title]="'Colour of “' + letter.ch + '”'">
            <pellu-color-field
              [compact]="true"
              [showPalette]="false"
              [value]="letter.color"
              (preview)="colours.setLetterColor(letter.index, $event, { live: true })"
              (commit)="colours.setLetterColor(letter.index, $event)"
            />
            {{ letter.ch }}
          </label>
        }
      </div>
      <div class="buttons">
        <button type="button" class="button small" (click)="colours.applyMultipleColors()">
          Repeat as typed
        </button>
        <button
          type="button"
          class="button small"
          [disabled]="!repeats()"
          (click)="colours.clearMultipleColors()"
        >
          Clear
        </button>
      </div>
      @if (repeats()) {
        <p class="hint">These colours repeat along the text, also while you type.</p>
      }
    }
  `,
  styleUrl: '../../shared/panel.css',
  styles: `
    .letters {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(30px, 1fr));
      gap: var(--space-2);
    }
    label {
      display: grid;
      gap: 2px;
      justify-items: center;
      color: var(--muted);
      font-size: var(--type-small);
    }
    .buttons {
      display: flex;
      gap: var(--space-2);
    }
  `,
})
export class Letters {
  protected readonly page = inject(OpenPage);
  protected readonly colours = inject(LetterColours);
  /** Kept by place, so that a field that is open stays the same one while its colour changes. */
  protected readonly letters = computed(() => {
    this.page.selection();
    return this.colours.readLetters(this.page.activeObject());
  });
  protected readonly repeats = computed(() => this.page.selection()?.multipleColors === true);
}
