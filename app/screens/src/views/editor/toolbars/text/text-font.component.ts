import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../../page/open-page.ts';
import { FontRegistry } from '../../../../services/media/font-registry.ts';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import { ModelValue } from '../../../../controls/fields/model-value.ts';
import { NumKeys } from '../../../../controls/fields/num-keys.ts';
import { FocusPanel } from '../../inspector/focus-panel.ts';
import { LetterSize } from '../../inspector/text/letter-size.ts';
import { fontFace, fontWords } from '../../inspector/text/text-words.ts';

/** The font and the size of the chosen texts. */
@Component({
  selector: 'pellu-text-font',
  imports: [Icon, ModelValue, NumKeys],
  template: `
    <button
      type="button"
      class="word font"
      data-tb="font"
      [title]="'Font: ' + font()"
      [class.on]="isOpen()"
      [attr.aria-expanded]="isOpen()"
      (click)="focus.toggle('text', 'font')"
    >
      <span [style.font-family]="face()">{{ font() }}</span>
      <pellu-icon name="caret" [size]="12" />
    </button>
    <span class="size">
      <button type="button" class="icon-button" title="Smaller" (click)="size.step(-1)">
        <pellu-icon name="minus" [size]="14" />
      </button>
      <input
        #field
        class="number"
        inputmode="decimal"
        min="1"
        pelluNumKeys
        [attr.data-unit]="size.unit()"
        [attr.aria-label]="'Size in ' + size.unit()"
        [title]="'Size in ' + size.unit()"
        [pelluValue]="size.shown()"
        (change)="size.type(field.value)"
      />
      <button type="button" class="icon-button" title="Larger" (click)="size.step(1)">
        <pellu-icon name="plus" [size]="14" />
      </button>
    </span>
  `,
  styleUrls: ['../shared/bar.css', './text-font.component.css'],
})
export class FontButton {
  readonly #page = inject(OpenPage);
  readonly #fonts = inject(FontRegistry);
  protected readonly focus = inject(FocusPanel);
  protected readonly size = inject(LetterSize);
  protected readonly isOpen = computed(() => this.focus.isOpen('text', 'font'));
  protected readonly font = computed(() => {
    const chosen = this.#page.selection();
    return chosen ? fontWords(chosen, this.#fonts) : '';
  });
  protected readonly face = computed(() => {
    const chosen = this.#page.selection();
    return chosen && fontFace(chosen);
  });
}
