import { holdInPlace } from '@vantelle/canvas-engine/texts/held-side';
import type { IText } from '@vantelle/canvas-engine/scene';
import type { Way } from '../../undo/design-history.ts';

interface Said {
  text: string;
  styles: IText['styles'];
  /** What was marked, or where the cursor stood. */
  start: number;
  end: number;
}

/** So many words can be taken back. */
const MOST = 200;
/** Between words; Chinese and Japanese have such signs alone. */
const BETWEEN = /[\s、。]/;

const read = ({ text, styles, selectionStart: start, selectionEnd: end }: IText): Said => ({
  text,
  styles: structuredClone(styles),
  start,
  end,
});

/** What somebody types into a text, word by word, so that they can take it back while they type. */
export class TypedSteps {
  readonly #text: IText;
  readonly #steps: Record<Way, Said[]> = { back: [], forward: [] };
  #kind = '';
  #caret = 0;

  constructor(text: IText) {
    this.#text = text;
  }

  /** Something is about to be typed or deleted; a new word, or another place, begins a step. */
  begin({ inputType, data }: InputEvent): void {
    const { selectionStart: start, selectionEnd: end, _text: letters } = this.#text;
    const kind = inputType.startsWith('delete') ? 'delete' : 'insert';
    const isNewWord =
      kind === 'insert' && !!data && !BETWEEN.test(data) && BETWEEN.test(letters[start - 1] ?? '');
    const goesOn = kind === this.#kind && start === end && start === this.#caret && !isNewWord;
    if (!goesOn || !this.#steps.back.length)
      this.#steps.back = [...this.#steps.back.slice(1 - MOST), read(this.#text)];
    this.#steps.forward = [];
    this.#kind = kind;
  }

  /** It has been typed. */
  end(): void {
    this.#caret = this.#text.selectionStart;
  }

  /** Whether words were taken back and not repeated. */
  get haveTakenBack(): boolean {
    return this.#steps.forward.length > 0;
  }

  /** Takes back the last word, or repeats it; false when there is none. */
  walk(way: Way): boolean {
    const said = this.#steps[way].pop();
    if (!said) return false;
    const text = this.#text;
    this.#steps[way === 'back' ? 'forward' : 'back'].push(read(text));
    this.#kind = '';
    holdInPlace(text, () => text.set({ text: said.text, styles: said.styles }).initDimensions());
    if (text.hiddenTextarea) text.hiddenTextarea.value = said.text;
    text.setSelectionStart(said.start);
    text.setSelectionEnd(said.end);
    text.canvas!.fire('text:changed', { target: text });
    return true;
  }

  /** Repeats all that was taken back, at once. */
  repeatAll(): void {
    this.#steps.forward = this.#steps.forward.slice(0, 1);
    this.walk('forward');
  }
}
