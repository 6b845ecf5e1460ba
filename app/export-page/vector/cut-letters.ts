import { runStyle } from '../svg/run-style.ts';
import { isHollow, shapesIn, takeOut } from './cut-once.ts';
import { matrixTo } from './drawing.ts';
import { moved, pathSegments } from './path-segments.ts';
import { shapePath } from './shape-path.ts';
import { segmentData, type Unite } from './united-outlines.ts';

/** The outlines of a text, in its own place. */
const outlinesOf = (text: Element): [data: string, shape: Element][] =>
  shapesIn(text).map((shape) => [
    segmentData(moved(pathSegments(shapePath(shape) ?? ''), matrixTo(text, shape))),
    shape,
  ]);

/** The colour in which overlapping letters are one piece, whatever lines are drawn on them; none for lines alone. */
const jointColour = (shape: Element): string | undefined =>
  isHollow(shape) ? undefined : runStyle(shape).fill;

/** Gives overlapping letters of a text one outline. What can't be united stays as it is. */
export function uniteLetters(text: Element, unite: Unite): void {
  const byColour = Map.groupBy(outlinesOf(text), ([, shape]) => jointColour(shape));
  for (const [colour, outlines] of byColour) {
    const last = outlines.findLast(([, { localName }]) => localName === 'path')?.[1];
    if (colour === undefined || !last) continue;
    try {
      // Some fonts draw a letter the other way round: it would take from others what it covers of them.
      const alike = outlines.map(([data]) => unite(data));
      const united = pathSegments(unite(alike.join('')));
      if (!united.length) continue;
      last.setAttribute('d', segmentData(moved(united, matrixTo(text, last).inverse())));
    } catch {
      continue;
    }
    for (const [, shape] of outlines) if (shape !== last) takeOut(shape);
  }
}
