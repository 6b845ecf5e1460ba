import { inherited } from '../svg/run-style.ts';
import { outlineIn, takeOut } from './cut-once.ts';
import { matrixTo } from './drawing.ts';
import { moved, pathSegments } from './path-segments.ts';
import { attempt, type Outliner, segmentData, type Unite } from './united-outlines.ts';

/** What only other shapes than paths have. */
const GEOMETRY: ReadonlySet<string> = new Set('x y width height rx ry cx cy r points'.split(' '));

/** The same element as a path, whatever shape it was. */
function asPath(shape: Element): Element {
  if (shape.localName === 'path') return shape;
  const path = document.createElementNS(shape.namespaceURI, 'path');
  for (const { name, value } of shape.attributes) if (!GEOMETRY.has(name)) path.setAttribute(name, value);
  shape.replaceWith(path);
  return path;
}

/** Gives a shape another outline, which lies in the units of an element around it, and answers the shape. */
function cutAlong(around: Element, shape: Element, outline: string): Element {
  const path = asPath(shape);
  path.setAttribute('d', segmentData(moved(pathSegments(outline), matrixTo(around, path).inverse())));
  return path;
}

/**
 * Gives shapes one outline, which lies in the units of an element around them, in the place of one of them, and answers that.
 * Without an outline nothing is left of them.
 */
export function cutTogether(
  around: Element,
  shapes: readonly Element[],
  place: Element,
  outline: string,
): Element | undefined {
  const kept = outline ? place : undefined;
  for (const shape of shapes) if (shape !== kept) takeOut(shape);
  return kept && cutAlong(around, kept, outline);
}

/** The outline of a shape without crossings, in the units of an element around it. */
export const wholeOutline = (around: Element, shape: Element, unite: Unite): string =>
  // Some fonts draw a letter the other way round: it would take from others what it covers of them.
  unite(outlineIn(around, shape), inherited(shape, 'fill-rule'));

/** Makes one shape of several, in the place of one of them. What can't be united stays as it is. */
export function cutAsOne(around: Element, shapes: readonly Element[], place: Element, unite: Unite): void {
  const united = attempt(() => unite(shapes.map((shape) => wholeOutline(around, shape, unite)).join('')), '');
  if (united) cutTogether(around, shapes, place, united);
}

/** Cuts a shape only as far as one that lies on it, if their outlines cross. */
export function cutBeside(
  around: Element,
  shape: Element,
  upper: Element,
  { unite, read, without }: Outliner,
): Element {
  const left = attempt(() => {
    const [own, other] = [shape, upper].map((one) => wholeOutline(around, one, unite)) as [string, string];
    return read(own).intersects(read(other)) && without(own, other);
  }, '');
  return left ? cutAlong(around, shape, left) : shape;
}
