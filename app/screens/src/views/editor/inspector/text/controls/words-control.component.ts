import type { Ending } from '../../../../../services/open-work/ending.ts';
import { afterRenderEffect, Component, computed, ElementRef, inject, viewChild } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { Words } from '../../../page/texts/words.ts';
import { Styling } from '../../../page/looks/styling.ts';
import { ModelValue } from '../../../../../controls/fields/model-value.ts';

/** The words of a text; those of a bent one can't be typed on the page. */
@Component({
  selector: 'pellu-words-control',
  imports: [ModelValue],
  host: { '(keydown.escape)': 'leave($event)' },
  template: `
    @if (lines()) {
      <textarea
        #input
        aria-label="Words"
        [pelluValue]="words()"
        (input)="write({ live: true })"
        (change)="write()"
      ></textarea>
    } @else {
      <label class="field-frame">
        <input
          #input
          aria-label="Words"
          [pelluValue]="words()"
          (input)="write({ live: true })"
          (change)="write()"
        />
      </label>
    }
  `,
  styles: `
    :host {
      flex: 0 1 160px;
      min-width: 0;
    }
    input {
      width: 100%;
      padding: 0 6px;
    }
    textarea {
      display: block;
      width: 100%;
      field-sizing: content;
      min-height: 0;
      resize: none;
    }
  `,
})
export class WordsControl {
  protected readonly page = inject(OpenPage);
  readonly #pageWords = inject(Words);
  readonly #styling = inject(Styling);
  readonly #text = computed(() => this.page.selection()?.text ?? '');
  /** How many lines the text has; 0 for one that can't have several. */
  protected readonly lines = computed(() => {
    const curved = this.page.selection()?.textStyle?.curved;
    return curved?.on && !curved.hasLines ? 0 : this.#text().split('\n').length;
  });
  /** Other bends draw all lines as one, and a field would glue them together. */
  protected readonly words = computed(() =>
    this.lines() ? this.#text() : this.#text().replaceAll('\n', ' '),
  );
  protected readonly field = viewChild.required<ElementRef<HTMLInputElement | HTMLTextAreaElement>>('input');

  constructor() {
    afterRenderEffect(() => {
      const asked = this.#pageWords.wordsAsked();
      if (!asked || asked !== this.page.selection()?.id) return;
      this.#pageWords.wordsAsked.set(null);
      this.field().nativeElement.select();
    });
  }

  /** The next Escape is for the page. */
  protected leave(event: Event): void {
    if ((event as KeyboardEvent).isComposing) return;
    event.preventDefault();
    event.stopPropagation();
    this.field().nativeElement.blur();
  }

  /** A text without words couldn't be found again: it keeps its last ones. */
  protected write(how?: Ending): void {
    const field = this.field().nativeElement;
    if (field.value.trim()) this.#styling.apply({ text: field.value }, how);
    else if (!how?.live && document.activeElement === field) {
      field.select();
      // Typed instead of set, or the field's own undo would bring the words twice.
      document.execCommand('insertText', false, this.words());
    }
  }
}
