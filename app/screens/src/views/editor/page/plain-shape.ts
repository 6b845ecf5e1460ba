/*
 * Makes a rectangle or an ellipse of a given size, with an id and a name but without a place.
 */
import { mongoObjectId, type SceneObject } from '@vantelle/canvas-engine';
import { Ellipse, Rect } from '@vantelle/canvas-engine/scene';

export type PlainShape = 'rect' | 'ellipse';

interface ShapeLook {
  width: number;
  height: number;
  fill?: string;
}

const COLOUR = '#3b6cf0';

/** A rectangle or an ellipse that is on no page yet, for `placeTogether`. */
export function makePlainShape(kind: PlainShape, { width, height, fill = COLOUR }: ShapeLook): SceneObject {
  // An ellipse is given by its radii: 200 by 100 becomes `rx` 100 and `ry` 50.
  const shape: SceneObject =
    kind === 'rect' ? new Rect({ width, height }) : new Ellipse({ rx: width / 2, ry: height / 2 });
  const look = { fill, strokeWidth: 0, qtvStyles: {} };
  return shape.set({ id: mongoObjectId(), qtvElementType: 'shape', qtvName: kind, ...look });
}
