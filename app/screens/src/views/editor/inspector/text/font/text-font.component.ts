import { Component, computed, inject } from '@angular/core';
import { parseFontStack } from '@vantelle/design-format';
import { DesignUse } from '../../../../../shared/files/index.ts';
import { FontLibrary } from '../../../../../shared/fonts/index.ts';
import { OpenPage } from '../../../page/open-page.ts';
import { inPlaceOf } from '../../../page/letters/letter-faces.ts';
import { TextStyles } from '../../../page/texts/text-styles.ts';
import { NewElements } from '../../../page/new-elements.ts';
import { DesignStore } from '../../../../../services/open-work/design-store.ts';
import { FocusPanel } from '../../focus-panel.ts';

/** The fonts for the chosen texts; where none is chosen, a new text comes with the font. */
@Component({
  selector: 'pellu-text-font',
  imports: [FontLibrary],
  template: `
    <pellu-font-library
      [current]="current()"
      [inUse]="use.now().fonts"
      [subject]="texts()"
      [words]="words()"
      [autofocus]="focus.isOpen('text', 'font')"
      (preview)="preview($event)"
      (commit)="commit($event)"
    />
  `,
})
export class TextFont {
  readonly #page = inject(OpenPage);
  readonly #textStyles = inject(TextStyles);
  readonly #newElements = inject(NewElements);
  readonly #store = inject(DesignStore);
  protected readonly focus = inject(FocusPanel);
  protected readonly use = inject(DesignUse);
  /** The texts that fonts are tried on. */
  protected readonly texts = computed(() => {
    const { id, count } = this.#page.selection() ?? {};
    return JSON.stringify([this.#store.document()?.id, this.#store.pageIndex(), id, count]);
  });
  protected readonly words = computed(() => this.#page.selection()?.text ?? '');
  /** The font that all of them have. */
  protected readonly current = computed(() => {
    const { mixed = [], textStyle } = this.#page.selection() ?? {};
    return (!mixed.includes('fontFamily') && parseFontStack(textStyle?.fontFamily)[0]) || '';
  });

  protected preview(family: string | null): void {
    if (family) this.#textStyles.previewTextStyle('fontFamily', this.#stackWith(family));
    else this.#page.endTryOuts();
  }

  protected commit(family: string): void {
    if (this.#page.selection()?.textStyle)
      this.#textStyles.setTextStyle('fontFamily', this.#stackWith(family));
    else void this.#newElements.addText('New text', family);
    this.focus.back();
  }

  #stackWith(family: string): string {
    return inPlaceOf(this.#page.selection()?.textStyle?.fontFamily, family);
  }
}
