import { FabricText, type GraphemeBBox, holding, hook, once, Textbox } from '../scene.ts';
import { moveInDrawnOrder } from '../text-order/arrow-keys.ts';
import { asDrawn, lineStart } from '../text-order/as-drawn.ts';
import { showCaretInDrawnOrder } from '../text-order/caret.ts';
import { letterWidths } from '../text-order/letter-widths.ts';
import { areUnspaced } from '../text-order/line-breaks.ts';
import { directionOf, hasLeftward, isReordered, type LineOrder, orderOf } from '../text-order/line-order.ts';
import { isWhole, type Piece, piecesOf } from '../text-order/pieces.ts';

type Context = CanvasRenderingContext2D;
type Method = 'fillText' | 'strokeText';
type Step = (...given: unknown[]) => void;

/** A step of the scene library that its types keep to themselves. */
interface SpanWriter {
  _createTextCharSpan(letters: string, style: object, left: number, top: number, box: GraphemeBBox): string;
}

/**
 * Sets lines with Hebrew or Arabic letters in the order of their scripts, on the canvas and in SVG, and lets the cursor
 * follow it. The scene library sets all letters from left to right as soon as they have spaces or styles. Lines of other
 * scripts stay with the library.
 */
export class TextOrderHook {
  static hook(): void {
    once(FabricText, '__qtvTextOrder', () => {
      hook(FabricText.prototype, '_measureLine', measureLine);
      hook(Textbox.prototype, '_measureWord', measureWord);
      hook(FabricText.prototype, 'enlargeSpaces', enlargeSpaces);
      hook(FabricText.prototype, '_getLineLeftOffset', lineOffset);
      hook(FabricText.prototype, '_renderChars', renderLetters);
      hook(FabricText.prototype, '_setSVGTextLineText', writeLetters);
      for (const step of ['_renderTextDecoration', '_renderTextLinesBackground'])
        hook(FabricText.prototype, step, drawAlong);
      showCaretInDrawnOrder();
      moveInDrawnOrder();
    });
  }
}

/** Puts the boxes of a line's letters side by side, from left to right as they are drawn. */
function placeBoxes(boxes: GraphemeBBox[], { drawn }: LineOrder, spacing: number): void {
  let left = 0;
  for (const at of drawn) {
    boxes[at]!.left = left;
    left += boxes[at]!.width;
  }
  boxes.at(-1)!.left = Math.max(0, left - spacing);
}

/** The library walks along the line as it is drawn, for the sake of texts on a path, and finds the boxes ready. */
function measureLine(this: FabricText, own: (line: number) => { width: number }, line: number): unknown {
  const order = orderOf(this, line);
  if (!order) return own.call(this, line);
  const boxes = letterWidths(this, this._textLines[line]!, line).map((width, at): GraphemeBBox => {
    const { fontSize: height, deltaY } = this.getCompleteStyleDeclaration(line, at);
    return { width, kernedWidth: width, height, deltaY, left: 0 };
  });
  const walk = { _getGraphemeBox: (_letter: string, _line: number, at: number) => boxes[order.drawn[at]!] };
  const measured = own.call(Object.assign(Object.create(this), walk), line);
  const end = this.__charBounds[line]!.at(-1)!;
  this.__charBounds[line] = [...boxes, end];
  placeBoxes(this.__charBounds[line], order, this._getWidthOfCharSpacing());
  return measured;
}

function measureWord(
  this: Textbox,
  own: (...given: unknown[]) => number,
  word: string[],
  line: number,
  from = 0,
): number {
  if (!hasLeftward(word)) return own.call(this, word, line, from);
  return letterWidths(this, word, line, from).reduce((sum, width) => sum + width, 0);
}

/** Lines without blanks whose letters stand apart, by their letters' boxes. */
const spread = new WeakSet<readonly GraphemeBBox[]>();

/** Thai, Japanese and the like have no blanks to widen, so their letters are spaced. */
function spreadLetters(text: FabricText, line: number): void {
  const letters = text._textLines[line]!;
  const boxes = text.__charBounds[line]!;
  const gap = (text.width - text.getLineWidth(line)) / (letters.length - 1);
  const words = letters.join('');
  // A short line that stood far apart would be read as single letters.
  const isClose = gap > 0 && gap < text.fontSize;
  if (!isClose || /\s/.test(words) || !areUnspaced(letters) || text.isEndOfWrapping(line)) return;
  boxes.forEach((box, at) => {
    box.left += Math.min(at, letters.length - 1) * gap;
    if (at >= letters.length - 1) return;
    box.width += gap;
    box.kernedWidth += gap;
  });
  spread.add(boxes);
}

/** The library draws letters one by one where they are spaced. */
const oneByOne = (text: FabricText, line: number, step: () => void): void =>
  spread.has(text.__charBounds[line]!) ? holding(text, { charSpacing: text.charSpacing || 1 }, step) : step();

/** The last line of a justified paragraph keeps its spaces. The library widens them, too, where the side isn't named. */
function enlargeSpaces(this: FabricText, own: Step): void {
  const isWhole = this.textAlign === 'justify';
  own.call(isWhole ? Object.assign(Object.create(this), { textAlign: 'justify-left' }) : this);
  this.__charBounds.forEach((boxes, line) => {
    const order = orderOf(this, line);
    if (order) placeBoxes(boxes, order, this._getWidthOfCharSpacing());
    else spreadLetters(this, line);
  });
}

/** The last line of a justified paragraph, which may be shorter, stands where the paragraph begins. */
function lineOffset(this: FabricText, own: (line: number) => number, line: number): number {
  const isLast = this.textAlign === 'justify' && this.direction !== 'rtl' && this.isEndOfWrapping(line);
  if (!isLast || directionOf(this, line) !== 'rtl') return own.call(this, line);
  this.getLineWidth(line);
  const filled = this.__charBounds[line]!.slice(0, -1).reduce((sum, { width }) => sum + width, 0);
  return Math.max(0, this.width - filled);
}

function renderLetters(this: FabricText, own: Step, ...given: unknown[]): void {
  const [method, context, , , top, line] = given as [Method, Context, string[], number, number, number];
  const order = orderOf(this, line);
  if (!order || isWhole(this, line)) return oneByOne(this, line, () => own.apply(this, given));
  const left = lineStart(this, line) - this.width / 2;
  const baseline = top - this['getHeightOfLineImpl'](line) * this._fontSizeFraction;
  for (const piece of piecesOf(this, line, order)) {
    const draw = (x: number, y: number) =>
      this._renderChar(method, context, line, piece.start, piece.letters, x, y);
    context.save();
    context.textAlign = 'left';
    context.direction = piece.isLeftward ? 'rtl' : 'ltr';
    if (this.path) {
      const { renderLeft = 0, renderTop = 0, angle = 0 } = piece.box;
      context.translate(renderLeft, renderTop);
      context.rotate(angle);
      draw(-piece.width / 2, 0);
    } else draw(left + piece.left, baseline);
    context.restore();
  }
}

const LETTERS_ONLY = /^(?:[\p{L}\p{M}\u200c\u200d]+|\s+)$/u;

/** A piece as text that stands by itself: signs and blanks at its ends would take the direction of the whole. */
function isolated({ letters, isLeftward }: Piece, isBaseLeftward: boolean): string {
  if (isLeftward === isBaseLeftward || LETTERS_ONLY.test(letters)) return letters;
  return `${isLeftward ? '\u2067' : '\u2066'}${letters}\u2069`;
}

function writeLetters(this: FabricText, own: Step, ...given: unknown[]): void {
  const [spans, line, , top] = given as [string[], number, number, number];
  const order = orderOf(this, line);
  if (!order || isWhole(this, line)) return oneByOne(this, line, () => own.apply(this, given));
  const isBaseLeftward = this.direction === 'rtl';
  const spacing = this._getWidthOfCharSpacing();
  const left = lineStart(this, line) - this.width / 2;
  const baseline = top + this['getHeightOfLineImpl'](line) * (1 - this._fontSizeFraction);
  for (const piece of piecesOf(this, line, order)) {
    // A text that runs from right to left begins at the right edge of its letters.
    const x = left + piece.left + (isBaseLeftward ? piece.width - spacing : 0);
    const box = isBaseLeftward ? { ...piece.box, width: 2 * spacing - piece.width } : piece.box;
    const style = this._getStyleDeclaration(line, piece.start);
    const letters = isolated(piece, isBaseLeftward);
    spans.push((this as unknown as SpanWriter)._createTextCharSpan(letters, style, x, baseline, box));
  }
}

function drawAlong(this: FabricText, own: Step, ...given: unknown[]): void {
  own.apply(isReordered(this) ? asDrawn(this) : this, given);
}
