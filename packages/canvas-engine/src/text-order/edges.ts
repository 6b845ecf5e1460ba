import type { IText } from '../scene.ts';
import { lineStart } from './as-drawn.ts';
import { isLeftward, type LineOrder, orderOf } from './line-order.ts';

/** A side of a letter, where the cursor can stand. */
export interface Edge {
  /** The letter, by its place in the line. */
  at: number;
  isRight: boolean;
}

/**
 * Between two directions, one place in a text is two places on the page: after the letter before it, and before the next.
 * This remembers who put the cursor before the next letter; else it stays with the letter that was typed last.
 */
const beforeNext = new WeakMap<IText, number>();

/** Whether a letter is read from its right side on. */
const startsRight = (order: LineOrder | undefined, at: number): boolean => !!order && isLeftward(order, at);

/** A line's letters from left to right. */
export const drawnLetters = (text: IText, line: number): readonly number[] =>
  orderOf(text, line)?.drawn ?? text._textLines[line]!.map((_, at) => at);

/** Where a line begins in its text. */
export const lineBegin = (text: IText, line: number): number =>
  text._textLines
    .slice(0, line)
    .reduce((sum, { length }, at) => sum + length + text.missingNewlineOffset(at), 0);

/** Where the cursor stands at a place in a line; nothing in an empty one. */
export function edgeAt(text: IText, line: number, place: number): Edge | undefined {
  const { length } = text._textLines[line]!;
  if (length === 0) return undefined;
  const order = orderOf(text, line);
  const isBefore =
    place === 0 || (place < length && (!order || beforeNext.get(text) === lineBegin(text, line) + place));
  const at = isBefore ? place : Math.min(place, length) - 1;
  return { at, isRight: isBefore === startsRight(order, at) };
}

/** The place in the text at a side of a letter, or in an empty line. The cursor will stand on that side. */
export function placeAt(text: IText, line: number, edge: Edge | undefined): number {
  if (!edge) return lineBegin(text, line);
  const isBefore = edge.isRight === startsRight(orderOf(text, line), edge.at);
  const place = lineBegin(text, line) + edge.at + (isBefore ? 0 : 1);
  if (isBefore) beforeNext.set(text, place);
  else beforeNext.delete(text);
  return place;
}

/** How far the cursor stands from the left edge of the text's box. */
export function edgeLeft(text: IText, line: number, edge: Edge | undefined): number {
  const box = edge && text.__charBounds[line]![edge.at]!;
  return lineStart(text, line) + (box ? box.left + (edge.isRight ? box.width : 0) : 0);
}

/** The side of a letter that is nearest to a place, measured from the left edge of the text's box. */
export function edgeNear(text: IText, line: number, left: number): Edge | undefined {
  const boxes = text.__charBounds[line]!;
  const along = left - lineStart(text, line);
  const drawn = drawnLetters(text, line);
  const at = drawn.find((letter) => along <= boxes[letter]!.left + boxes[letter]!.width) ?? drawn.at(-1);
  return at === undefined ? undefined : { at, isRight: along > boxes[at]!.left + boxes[at]!.width / 2 };
}
