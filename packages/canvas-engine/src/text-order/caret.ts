/*
 * Makes the cursor, the marking and the pointer of an `IText` follow the letters as drawn. Each
 * replaced step gets the library's own one and falls back to it where nothing is reordered. An
 * index becomes a position through `edgeAt` and `edgeLeft`, and a position becomes an index
 * through `edgeNear` and `placeAt`. The latter also remembers the chosen side, which `edgeAt`
 * reads when the cursor is drawn next.
 */
import { hook, IText, type TPointerEvent, util } from '../scene.ts';
import { lineStart } from './as-drawn.ts';
import { drawnLetters, edgeAt, edgeLeft, edgeNear, lineBegin, placeAt } from './edges.ts';
import { isReordered, orderOf } from './line-order.ts';

type Step<Result = void> = (...given: unknown[]) => Result;
type Place = Record<'left' | 'top', number>;
type SelectionStep = Parameters<IText['_renderSelection']>;

/** Shows the cursor and what is marked where the letters are drawn, and finds the place that somebody points at. */
export function showCaretInDrawnOrder(): void {
  hook(IText.prototype, '__getCursorBoundariesOffsets', cursorPlace);
  hook(IText.prototype, '_renderSelection', renderSelection);
  hook(IText.prototype, 'getSelectionStartFromPointer', placeUnder);
  // From line to line, the cursor keeps its distance from the left.
  hook(IText.prototype, '_getWidthBeforeCursor', function (this: IText, own, line: number, place: number) {
    return orderOf(this, line)
      ? edgeLeft(this, line, edgeAt(this, line, place))
      : own.call(this, line, place);
  });
  // `placeAt` counts from the start of the whole text, while this step answers within its line, so
  // the line's beginning is taken off.
  hook(IText.prototype, '_getIndexOnLine', function (this: IText, own, line: number, left: number) {
    if (!orderOf(this, line)) return own.call(this, line, left);
    // The library adds one.
    return placeAt(this, line, edgeNear(this, line, left)) - lineBegin(this, line) - 1;
  });
}

function cursorPlace(this: IText, own: Step<Place>, index: number): Place {
  const place = own.call(this, index);
  const { lineIndex: line, charIndex } = this.get2DCursorLocation(index);
  if (!orderOf(this, line)) return place;
  // `edgeLeft` measures from the box's left edge, and half the width turns that into a distance
  // from the centre. The library adds `_getLeftOffset()` later, so it is subtracted here.
  const left = edgeLeft(this, line, edgeAt(this, line, charIndex)) - this.width / 2;
  return { ...place, left: left - this._getLeftOffset() };
}

/** From where to where the letters from `start` to `end` are marked: in several parts where directions meet. */
function markedParts(text: IText, line: number, start: number, end: number): [number, number][] {
  const parts: [number, number][] = [];
  for (const at of drawnLetters(text, line)) {
    if (at < start || at >= end) continue;
    const { left, width } = text.__charBounds[line]![at]!;
    const last = parts.at(-1);
    // Letters that touch become one part: boxes from 0 to 10 and 10 to 20 give 0 to 20, and one at
    // 40 starts a new part.
    if (last && Math.abs(last[1] - left) < 0.01) last[1] = left + width;
    else parts.push([left, left + width]);
  }
  return parts;
}

function renderSelection(this: IText, own: Step, ...given: SelectionStep): void {
  if (!isReordered(this)) return own.apply(this, given);
  const [context, { selectionStart, selectionEnd }, boundaries] = given;
  const [start, end] = [selectionStart, selectionEnd].map((index) => this.get2DCursorLocation(index));
  const isComposed = this['inCompositionMode'];
  context.fillStyle = isComposed ? this.compositionColor || 'black' : this.selectionColor;
  let top = boundaries.top + boundaries.topOffset;
  for (let line = start!.lineIndex; line <= end!.lineIndex; line++) {
    const isLast = line === end!.lineIndex;
    const height = this.getHeightOfLine(line);
    // Only the marked height changes here; the next line still begins `height` further down.
    const shown = isLast || this.lineHeight < 1 ? this['getHeightOfLineImpl'](line) : height;
    const from = line === start!.lineIndex ? start!.charIndex : 0;
    const parts = markedParts(this, line, from, isLast ? end!.charIndex : Infinity);
    const left = lineStart(this, line) - this.width / 2;
    for (const [first, last] of parts)
      if (isComposed) context.fillRect(left + first, top + shown, last - first, 1);
      else context.fillRect(left + first, top, last - first, shown);
    top += height;
  }
}

function placeUnder(this: IText, own: Step<number>, event: TPointerEvent): number {
  if (!isReordered(this)) return own.call(this, event);
  const { x, y } = this.canvas!.getScenePoint(event).transform(
    util.invertTransform(this.calcTransformMatrix()),
  );
  let line = 0;
  let bottom = this._getTopOffset() + this.getHeightOfLine(0);
  // With a top of -60 and three lines of 40, the bottoms are -20, 20 and 60, so a `y` of 0 finds
  // the second line. Places above or below the text fall to the first or last line.
  while (bottom <= y && line < this._textLines.length - 1) bottom += this.getHeightOfLine(++line);
  return placeAt(this, line, edgeNear(this, line, x + this.width / 2));
}
