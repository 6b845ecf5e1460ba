import type { SceneObject } from '@vantelle/canvas-engine';
import { cutTogether, wholeOutline } from './cut-as-one.ts';
import { isHollow, isSeeThrough, outlineIn, shapesIn } from './cut-once.ts';
import { attempt, type Loops, meet, type Outliner } from './united-outlines.ts';

/** Whether a thing cuts its shape out of all that lies below it. */
export const isHole = ({ globalCompositeOperationInDownload: mode }: SceneObject): boolean =>
  mode === 'destination-out';

export interface Hole {
  /** Says what lies below. */
  place: Element;
  outline: string;
}

/**
 * Takes the filled shapes out of these elements of a drawing: a machine cuts what lies below along them, and no piece of their
 * own.
 */
export const takeHoles = (root: Element, places: readonly Element[], { unite }: Outliner): Hole[] =>
  places.map((place) => {
    const shapes = shapesIn(place).filter((shape) => !isHollow(shape) && !isSeeThrough(shape));
    const outline = attempt(
      () => unite(shapes.map((shape) => wholeOutline(root, shape, unite)).join('')),
      '',
    );
    for (const shape of shapes) shape.remove();
    // The element itself is taken out with what isn't seen in it.
    const mark = document.createElementNS(place.namespaceURI, 'g');
    place.before(mark);
    return { place: mark, outline };
  });

const isBelow = (shape: Element, place: Element): boolean =>
  (place.compareDocumentPosition(shape) & Node.DOCUMENT_POSITION_PRECEDING) > 0;

/** Cuts the holes into the shapes below them. A group has its holes for itself. */
export function cutHoles(root: Element, holes: readonly Hole[], { unite, read, without }: Outliner): void {
  // Uniting takes long, and most shapes of a full page lie far from each hole.
  const boxes = new Map<Element, Loops['bounds']>();
  const boxOf = (shape: Element): Loops['bounds'] => {
    const box = boxes.get(shape) ?? read(outlineIn(root, shape)).bounds;
    boxes.set(shape, box);
    return box;
  };
  for (const { place, outline } of holes) {
    const beside = outline && place.parentElement ? shapesIn(place.parentElement) : [];
    const { bounds } = read(outline);
    const isNear = (shape: Element): boolean => attempt(() => bounds.intersects(boxOf(shape)), false);
    for (const shape of beside.filter((one) => isBelow(one, place) && !isHollow(one) && isNear(one))) {
      const own = attempt(() => wholeOutline(root, shape, unite), '');
      if (!own || !meet(read(own), read(outline))) continue;
      cutTogether(
        root,
        [shape],
        shape,
        attempt(() => without(own, outline), own),
      );
    }
  }
}
