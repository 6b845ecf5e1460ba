import { runStyle } from '../svg/run-style.ts';
import { cutAsOne } from './cut-as-one.ts';
import { isHollow, shapesIn } from './cut-once.ts';
import type { Unite } from './united-outlines.ts';

/** Gives overlapping letters of a text one outline for each of its colours, whatever lines are drawn on them. */
export function uniteLetters(text: Element, unite: Unite): void {
  const letters = shapesIn(text).filter((shape) => !isHollow(shape));
  for (const alike of Map.groupBy(letters, (shape) => runStyle(shape).fill).values())
    cutAsOne(text, alike, alike.at(-1)!, unite);
}
