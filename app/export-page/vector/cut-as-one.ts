import { inherited } from '../svg/run-style.ts';
import { outlineIn, takeOut } from './cut-once.ts';
import { matrixTo } from './drawing.ts';
import { moved, pathSegments } from './path-segments.ts';
import { type Outliner, segmentData, type Unite } from './united-outlines.ts';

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

/** Gives shapes one outline, in the place of one of them, and answers that. What can't be united stays as it is. */
export function cutAsOne(around: Element, shapes: readonly Element[], place: Element, unite: Unite): Element {
  try {
    // Some fonts draw a letter the other way round: it would take from others what it covers of them.
    const alike = shapes.map((shape) => unite(outlineIn(around, shape), inherited(shape, 'fill-rule')));
    const united = unite(alike.join(''));
    if (!united) return place;
    for (const shape of shapes) if (shape !== place) takeOut(shape);
    return cutAlong(around, place, united);
  } catch {
    return place;
  }
}

/** Cuts a shape only as far as one that lies on it, if their outlines cross. */
export function cutBeside(
  around: Element,
  shape: Element,
  upper: Element,
  { unite, read, without }: Outliner,
): Element {
  try {
    const [own, other] = [shape, upper].map((one) =>
      unite(outlineIn(around, one), inherited(one, 'fill-rule')),
    ) as [string, string];
    const left = read(own).intersects(read(other)) && without(own, other);
    return left ? cutAlong(around, shape, left) : shape;
  } catch {
    return shape;
  }
}
