import { hook, IText } from '../scene.ts';
import { isMac } from './command-key.ts';

type Direction = 'Left' | 'Right';
type End = 'selectionStart' | 'selectionEnd';

const toLineEnd = ({ key }: KeyboardEvent): boolean => key === 'Home' || key === 'End';
const isFarther = ({ ctrlKey }: KeyboardEvent): boolean => ctrlKey && !isMac;

/** The end of the line that the cursor stands in, as it is broken in its box. */
function lineEnd(text: IText, from: number, direction: Direction): number {
  const { lineIndex, charIndex } = text.get2DCursorLocation(from);
  return from - charIndex + (direction === 'Left' ? 0 : text._textLines[lineIndex]!.length);
}

/**
 * Moves the cursor of a text as in any other field: with Ctrl by words, or with Home and End to the ends of the text. The
 * scene library knows only the Mac's keys for that, takes a whole paragraph for a line, and leaves the cursor at a selection
 * that Home or End should leave.
 */
export function moveCursorAsInFields(): void {
  hook(IText.prototype, '_move', function (own, event: KeyboardEvent, end: End, direction: Direction) {
    if (!toLineEnd(event)) return own.call(this, isFarther(event) ? { altKey: true } : event, end, direction);
    const before = this[end];
    const textEnd = direction === 'Left' ? 0 : this._text.length;
    this[end] = isFarther(event) ? textEnd : lineEnd(this, before, direction);
    return this[end] !== before;
  });
  for (const [direction, end] of [
    ['Left', 'selectionStart'],
    ['Right', 'selectionEnd'],
  ] as const)
    hook(IText.prototype, `moveCursor${direction}WithoutShift`, function (own, event: KeyboardEvent) {
      const leaves = this.selectionStart !== this.selectionEnd && (toLineEnd(event) || isFarther(event));
      if (leaves) this.selectionStart = this.selectionEnd = this[end];
      return own.call(this, event) || leaves;
    });
}
