import { inherited, runStyle } from '../svg/run-style.ts';
import { matrixTo } from './drawing.ts';
import { moved, pathSegments } from './path-segments.ts';
import { shapePath } from './shape-path.ts';
import { segmentData, type Unite } from './united-outlines.ts';

/** The outlines that are drawn for a text, in its own place. Copies for looks lie below it: only the top one is kept. */
function outlinesOf(text: Element): Map<string, Element> {
  const outlines = new Map<string, Element>();
  for (const shape of text.querySelectorAll('path, rect')) {
    if (shape.closest('defs, clipPath, mask, pattern')) continue;
    const data = segmentData(moved(pathSegments(shapePath(shape) ?? ''), matrixTo(text, shape)));
    outlines.get(data)?.remove();
    outlines.delete(data);
    outlines.set(data, shape);
  }
  return outlines;
}

/** The colour in which overlapping letters look like one; none where lines between them show. */
function jointColour(shape: Element): string | undefined {
  const { fill, stroke, strokeWidth, isOutlinedFirst } = runStyle(shape);
  const isHollow = fill === 'none' || Number(inherited(shape, 'fill-opacity') ?? 1) === 0;
  const isOutlined = stroke !== 'none' && strokeWidth > 0 && stroke !== fill;
  return isHollow || (isOutlined && !isOutlinedFirst) ? undefined : fill;
}

/** Gives overlapping letters of a text one outline. What can't be united stays as it is. */
export function uniteLetters(text: Element, unite: Unite): void {
  const byColour = Map.groupBy(outlinesOf(text), ([, shape]) => jointColour(shape));
  for (const [colour, outlines] of byColour) {
    const last = outlines.findLast(([, { localName }]) => localName === 'path')?.[1];
    if (colour === undefined || !last) continue;
    try {
      const united = pathSegments(unite(outlines.map(([data]) => data).join('')));
      if (!united.length) continue;
      last.setAttribute('d', segmentData(moved(united, matrixTo(text, last).inverse())));
    } catch {
      continue;
    }
    for (const [, shape] of outlines) if (shape !== last) shape.remove();
  }
}
