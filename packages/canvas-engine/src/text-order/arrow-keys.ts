import { IText } from '../scene.ts';
import { drawnLetters, edgeAt, edgeLeft, placeAt } from './edges.ts';
import { directionOf, isLeftward, isReordered, orderOf } from './line-order.ts';

type Move = (this: IText, event: KeyboardEvent) => void;

/** Lets the arrow keys move the cursor to the side that they show, whatever direction the letters have there. */
export function moveInDrawnOrder(): void {
  const { moveCursorLeft, moveCursorRight } = IText.prototype;
  const hooked = (own: Move): Move =>
    function (event) {
      const toRight = event.key === 'ArrowRight';
      if (!isReordered(this) || !(toRight || event.key === 'ArrowLeft')) return own.call(this, event);
      if (!event.ctrlKey && !event.altKey && !event.metaKey)
        return moveByLetter(this, toRight, event.shiftKey);
      // By words and to the ends of a line, the library knows the way in the order of reading.
      const isForward = toRight !== meetsLeftward(this, toRight);
      (isForward ? moveCursorRight : moveCursorLeft).call(this, event);
    };
  Object.assign(IText.prototype, {
    moveCursorLeft: hooked(moveCursorLeft),
    moveCursorRight: hooked(moveCursorRight),
  });
}

/** The end of the selection that moves with Shift. */
const movingEnd = (text: IText): number =>
  text['_selectionDirection'] === 'right' ? text.selectionEnd : text.selectionStart;

/** What the cursor has beside it in its line: the letter that it would step over, if there is one. */
function besides(text: IText, index: number, toRight: boolean): { line: number; letter?: number } {
  const { lineIndex: line, charIndex } = text.get2DCursorLocation(index);
  const drawn = drawnLetters(text, line);
  const edge = edgeAt(text, line, charIndex);
  const gap = edge ? drawn.indexOf(edge.at) + (edge.isRight ? 1 : 0) : 0;
  return { line, letter: drawn[toRight ? gap : gap - 1] };
}

function meetsLeftward(text: IText, toRight: boolean): boolean {
  const { line, letter } = besides(text, movingEnd(text), toRight);
  const order = orderOf(text, line);
  return letter === undefined ? directionOf(text, line) === 'rtl' : !!order && isLeftward(order, letter);
}

function stepFrom(text: IText, index: number, toRight: boolean): number {
  const { line, letter } = besides(text, index, toRight);
  if (letter !== undefined) return placeAt(text, line, { at: letter, isRight: toRight });
  const next = line + (toRight === (directionOf(text, line) !== 'rtl') ? 1 : -1);
  if (!text._textLines[next]) return index;
  const at = drawnLetters(text, next).at(toRight ? 0 : -1);
  return placeAt(text, next, at === undefined ? undefined : { at, isRight: !toRight });
}

/** The end of what is marked that lies on this side; in several lines, the one that lies there in the order of lines. */
function endOn(text: IText, toRight: boolean): number {
  const ends = [text.selectionStart, text.selectionEnd];
  const places = ends.map((index) => text.get2DCursorLocation(index));
  const [first, last] = places.map(({ lineIndex, charIndex }) =>
    edgeLeft(text, lineIndex, edgeAt(text, lineIndex, charIndex)),
  );
  const isOneLine = places[0]!.lineIndex === places[1]!.lineIndex;
  const startsLeft = isOneLine ? first! <= last! : directionOf(text, places[0]!.lineIndex) !== 'rtl';
  return ends[startsLeft === toRight ? 1 : 0]!;
}

function moveByLetter(text: IText, toRight: boolean, isMarking: boolean): void {
  const { selectionStart: start, selectionEnd: end } = text;
  if (isMarking) text.setSelectionStartEndWithShift(start, end, stepFrom(text, movingEnd(text), toRight));
  else
    text.selectionStart = text.selectionEnd =
      start === end ? stepFrom(text, start, toRight) : endOn(text, toRight);
  text.abortCursorAnimation();
  text.initDelayedCursor();
  text._fireSelectionChanged();
  text._updateTextarea();
}
