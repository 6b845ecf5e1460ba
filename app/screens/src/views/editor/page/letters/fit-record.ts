import type { CurvedText, SceneObject } from '@vantelle/canvas-engine';
import type { Side } from '@vantelle/canvas-engine/texts/held-side';
import type { Point, Textbox } from '@vantelle/canvas-engine/scene';
import type { Edges, Place } from './word-room.ts';

/**
 * A text that keeps to its place. Words that are longer than its first ones take the room that the template leaves beside and below
 * them; where that ends, their letters become smaller, and they are as large as before once the words are short again. Texts side by
 * side share what is free between them as each needs it, and those of one font and size become smaller together as soon as half of them
 * are long. Nothing else changes, and nothing ever moves.
 */
export interface Fit {
  /** Where its lines are held. */
  side: Side;
  /** Of its letters, and the least width of its box or the radius of its circle. */
  size: number;
  width: number;
  /** Between letters on a circle. */
  spacing?: number;
  /** How wide its first words are, and how many lines they have. */
  words: number;
  lines: number;
  /** They fill the box from side to side: others stay within it. */
  isFull?: true;
  /** A person has given this share of that size to words without room, and it holds until they have some. */
  least?: number;
  /** How high the cell of a table is that the text stands in: no word reaches over that, whoever has chosen the size. */
  cell?: number;
  /** What other words have made of the text. Whatever else it is like is a person's choice. */
  now?: Fitted;
  /** What it was like before it hugged its words. */
  before?: { width: number; fit?: Fit };
  /** A person has moved it since then. */
  isMoved?: true;
}

export interface Fitted {
  size: number;
  width: number;
  /** At this share of their first size its own words have room; those of its fellows may need smaller letters. */
  need: number;
  /** How far down smaller letters stand, in the middle of their lines. */
  drop: number;
  /** How long they are in one line with letters of the first size; texts of earlier versions didn't know. */
  length?: number;
}

/** The place that a text keeps to. */
export const fitOf = (text: SceneObject): Fit | undefined => text.qtvStyles?.fit as Fit | undefined;

export type FittedText = (Textbox | CurvedText) & SceneObject;

/** How one kind of text lays out its words. */
export interface Form<Text = FittedText> {
  isFormOf(text: SceneObject): boolean;
  /** The place that a text has now. */
  firstFit(text: Text): Fit;
  /** Whether it still has the width that it got with its last words. */
  isAsGiven(text: Text, fit: Fit): boolean;
  widthOf(text: Text): number;
  /** Puts it back to the size that it had, whatever was tried with it. */
  putBack(text: Text, fit: Fit): void;
  /** Its place with the size that a person has given to it, and with another first size. */
  resized(text: Text, fit: Fit, first: number): Fit;
  /** Where its first words stand. */
  placeOf(text: Text, fit: Fit): Place;
  /** The point that never moves, so far below its top. */
  heldAt(text: Text, side: Side, down?: number): Point;
  /** How long its words are in one line with letters of their first size. */
  lengthOf(text: Text, fit: Fit): number;
  /** The largest letters, up to their first size, with which the words have room. */
  sizeIn(text: Text, fit: Fit, room: Edges): number;
  layOut(text: Text, size: number, fit: Fit, room: Edges): void;
  /** How far down smaller letters stand, in the middle of the lines that the first words have. */
  dropOf(text: Text, fit: Fit): number;
}

export const fittedOf = ({ size, width, words: length, now }: Fit): Fitted =>
  now ?? { size, width, need: 1, drop: 0, length };
