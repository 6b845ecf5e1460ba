import { inject, Injectable } from '@angular/core';
import { isText } from '@vantelle/canvas-engine';
import type { FabricText } from '@vantelle/canvas-engine/scene';
import { FontRegistry } from '../../../../services/media/font-registry.ts';
import { facesOf } from '../letters/letter-faces.ts';
import { haveAll } from '../letters/letter-looks.ts';
import { OpenPage } from '../open-page.ts';
import { TextStyles } from './text-styles.ts';

type Mark = 'bold' | 'italic' | 'underline';

/** The property behind each mark, and its value with the mark and without. */
export const LETTER_MARKS: readonly {
  mark: Mark;
  title: string;
  property: string;
  on: unknown;
  off: unknown;
}[] = [
  { mark: 'bold', title: 'Bold', property: 'fontWeight', on: 'bold', off: 'normal' },
  { mark: 'italic', title: 'Italic', property: 'fontStyle', on: 'italic', off: 'normal' },
  { mark: 'underline', title: 'Underlined', property: 'underline', on: true, off: false },
];

/** How the letters of the chosen texts are marked. */
@Injectable({ providedIn: 'root' })
export class LetterMarks {
  readonly #page = inject(OpenPage);
  readonly #textStyles = inject(TextStyles);
  readonly #fonts = inject(FontRegistry);

  /** Letters that differ show no mark, and the first press gives it to all of them. */
  isOn(mark: Mark): boolean {
    if (!this.#page.selection()?.textStyle) return false;
    const texts = this.#page.chosen().filter(isText) as FabricText[];
    const { read } = facesOf(this.#fonts);
    return (
      texts.length > 0 &&
      texts.every((text) =>
        haveAll(text, (look) => (mark === 'underline' ? !!look.underline : read(look)[mark])),
      )
    );
  }

  toggle({ mark, property, on, off }: (typeof LETTER_MARKS)[number]): void {
    this.#textStyles.setTextStyle(property, this.isOn(mark) ? off : on);
  }
}
