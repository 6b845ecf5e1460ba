import { Component, effect, type ElementRef, inject, untracked, viewChild } from '@angular/core';
import { inCase, type TextCase } from '@vantelle/design-format/words/text-case';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import { ModelValue } from '../../../../controls/fields/model-value.ts';
import { clamp } from '../../../../controls/words-and-numbers/rounding.ts';
import { TEXT_ALIGNS } from '../../../../controls/words-and-numbers/text-aligns.table.ts';
import { ColourLine } from '../colour-line.component.ts';
import { NumberLine } from '../number-line.component.ts';
import { FontChoices } from '../../font-choices.ts';
import { ItemEditing, type TextLook } from '../item-editing.ts';
import { bold, isItalic, italic } from './font-faces.ts';
import { FontMenu } from './font-menu.component.ts';
import { TextFonts } from './text-fonts.ts';

const CASES: readonly { id: TextCase; shown: string; title: string }[] = [
  { id: 'upper', shown: 'AA', title: 'Capitals' },
  { id: 'title', shown: 'Aa', title: 'First letters' },
  { id: 'lower', shown: 'aa', title: 'Small letters' },
];

/** The words of a text, and how they are set. */
@Component({
  selector: 'pellu-text-section',
  imports: [ColourLine, FontMenu, Icon, ModelValue, NumberLine],
  templateUrl: './text-section.component.html',
  styleUrl: '../section.css',
})
export class TextSection {
  protected readonly editing = inject(ItemEditing);
  protected readonly fonts = inject(TextFonts);
  readonly #faces = inject(FontChoices).choices;
  protected readonly text = this.editing.text;
  protected readonly aligns = TEXT_ALIGNS;
  protected readonly cases = CASES;
  protected readonly clamp = clamp;
  protected readonly isItalic = isItalic;
  private readonly words = viewChild<ElementRef<HTMLTextAreaElement>>('words');

  constructor() {
    // A new text wants words at once, but not again when this section opens later.
    effect(() => {
      const { newText } = this.editing;
      const id = newText();
      const field = this.words()?.nativeElement;
      // Only then: each letter that is typed makes the text another record.
      if (id === null || id !== untracked(this.text)?.id || !field) return;
      afterFrame(() => {
        if (newText() !== id) return;
        newText.set(null);
        if (field.checkVisibility()) field.select();
        else this.editing.typeInPlace?.(id);
      });
    });
  }

  /** The words show on the stage while they are typed. */
  protected type(words: string): void {
    if (words.trim()) this.editing.preview({ text: words });
  }

  /** An emptied field gets the last words back: a text without any can't be chosen any more. */
  protected typed(): void {
    this.editing.settle();
  }

  /** The keys are the studio's again, such as the space bar that plays. */
  protected leave({ isComposing }: Event & { isComposing?: boolean }, words: HTMLTextAreaElement): void {
    if (!isComposing) words.blur();
  }

  protected bold(text: TextLook): void {
    void this.fonts.wear(bold(text, this.#faces()));
  }

  protected slant(text: TextLook): void {
    void this.fonts.wear(italic(text, this.#faces()));
  }

  protected setCase(text: TextLook, wanted: TextCase): void {
    this.editing.set({ text: inCase(text.text, wanted) });
  }
}

const afterFrame = (act: () => void): void => void requestAnimationFrame(act);
