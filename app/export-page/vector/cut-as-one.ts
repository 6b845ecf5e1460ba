import { inherited } from '../svg/run-style.ts';
import { outlineIn, takeOut } from './cut-once.ts';
import { matrixTo } from './drawing.ts';
import { moved, pathSegments } from './path-segments.ts';
import { segmentData, type Unite } from './united-outlines.ts';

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

/** Gives shapes one outline, in the place of one of them, and answers that. What can't be united stays as it is. */
export function cutAsOne(around: Element, shapes: readonly Element[], place: Element, unite: Unite): Element {
  try {
    // Some fonts draw a letter the other way round: it would take from others what it covers of them.
    const alike = shapes.map((shape) => unite(outlineIn(around, shape), inherited(shape, 'fill-rule')));
    const united = pathSegments(unite(alike.join('')));
    if (!united.length) return place;
    const data = segmentData(moved(united, matrixTo(around, place).inverse()));
    for (const shape of shapes) if (shape !== place) takeOut(shape);
    const path = asPath(place);
    path.setAttribute('d', data);
    return path;
  } catch {
    return place;
  }
}
