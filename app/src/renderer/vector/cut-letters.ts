import { inherited, runStyle } from '../svg/run-style.ts';
import { matrixTo } from './drawing.ts';
import { moved, pathSegments } from './path-segments.ts';
import { shapePath } from './shape-path.ts';
import { segmentData, type Unite } from './united-outlines.ts';

const isHollow = (shape: Element): boolean =>
  inherited(shape, 'fill') === 'none' || Number(inherited(shape, 'fill-opacity') ?? 1) === 0;

/** Whether a shape has an outline. */
function isOutlined(shape: Element): boolean {
  const { stroke, strokeWidth } = runStyle(shape);
  return stroke !== 'none' && strokeWidth > 0;
}

/** Takes a shape out, and the groups that held nothing else. */
function takeOut(shape: Element): void {
  const group = shape.parentElement;
  shape.remove();
  if (group && !group.childElementCount) takeOut(group);
}

/** The outlines that are drawn for a text, in its own place. Of the copies that make its look, the top filled one stays. */
function outlinesOf(text: Element): Map<string, Element> {
  const outlines = new Map<string, Element>();
  for (const shape of text.querySelectorAll('path, rect')) {
    if (shape.closest('defs, clipPath, mask, pattern')) continue;
    if (inherited(shape, 'fill') === 'none' && !isOutlined(shape)) {
      takeOut(shape);
      continue;
    }
    const data = segmentData(moved(pathSegments(shapePath(shape) ?? ''), matrixTo(text, shape)));
    const below = outlines.get(data);
    const kept = below && isHollow(shape) && !isHollow(below) ? below : shape;
    if (below) takeOut(kept === shape ? below : shape);
    outlines.delete(data);
    outlines.set(data, kept);
  }
  return outlines;
}

/** The colour in which overlapping letters look like one; none where lines between them show. */
function jointColour(shape: Element): string | undefined {
  const { fill, stroke, isOutlinedFirst } = runStyle(shape);
  const showsLines = isOutlined(shape) && stroke !== fill && !isOutlinedFirst;
  return isHollow(shape) || showsLines ? undefined : fill;
}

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
