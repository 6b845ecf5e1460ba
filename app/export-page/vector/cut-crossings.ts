import { runStyle } from '../svg/run-style.ts';
import { wholeOutline } from './cut-as-one.ts';
import { drawnIn, isHollow } from './cut-once.ts';
import { meetingParts, partOf } from './cut-parts.ts';
import { attempt, type Outliner } from './united-outlines.ts';

/** Pairs of a page's shapes that a machine cuts through each other. */
export interface Crossings {
  crossings: number;
  /** The same for pairs of two colours, which only a file with colours keeps apart. */
  colourCrossings: number;
}

/** Which shapes of a page still cross when all is united that can be. */
export function crossingsOn(root: SVGSVGElement, outliner: Outliner): Crossings {
  const shapes = drawnIn(root).filter((shape) => shape.localName !== 'image' && !isHollow(shape));
  const parts = shapes.map((shape) => partOf(root, shape, outliner.read));
  const found = { crossings: 0, colourCrossings: 0 };
  for (const [lower, upper] of meetingParts(parts)) {
    if (!parts[lower]!.loops.intersects(parts[upper]!.loops)) continue;
    const pair = [shapes[lower]!, shapes[upper]!] as const;
    const cross = attempt(() => {
      const [one, other] = pair.map((shape) => wholeOutline(root, shape, outliner.unite)) as [string, string];
      return outliner.cross(one, other);
    }, true);
    const isOneColour = runStyle(pair[0]).fill === runStyle(pair[1]).fill;
    if (cross) found[isOneColour ? 'crossings' : 'colourCrossings']++;
  }
  return found;
}
