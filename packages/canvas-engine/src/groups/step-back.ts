import { pageSize } from '../maths.ts';
import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { hook, Rect } from '../scene.ts';

const VEIL = 'rgba(255, 255, 255, 0.66)';

/**
 * Lets a canvas show and offer only some of its objects: the others lie pale below them, and no press, rectangle or
 * key reaches them. `chosen` answers null while all are to be had; whoever changes its answer calls what this answers.
 */
export function stepBack(canvas: SceneCanvas, chosen: () => readonly SceneObject[] | null): () => void {
  const only = (objects: readonly SceneObject[]): readonly SceneObject[] => {
    const members = chosen();
    return members ? objects.filter((object) => members.includes(object)) : objects;
  };
  hook(canvas, '_chooseObjectsToRender', (own) => {
    const objects: SceneObject[] = own.call(canvas);
    const members = chosen();
    if (!members) return objects;
    const look = { ...pageSize(canvas), fill: VEIL, strokeWidth: 0, objectCaching: false };
    const veil = new Rect({ ...look, left: 0, top: 0, originX: 'left', originY: 'top' });
    return [...objects.filter((object) => !members.includes(object)), veil, ...only(objects)];
  });
  hook(canvas, 'searchPossibleTargets', (own, objects: SceneObject[], point) =>
    own.call(canvas, objects === canvas._objects ? only(objects) : objects, point),
  );
  hook(canvas, 'collectObjects', (own, ...given) => only(own.apply(canvas, given) as SceneObject[]));
  return () => {
    canvas._objectsToRender = undefined;
    canvas.requestRenderAll();
  };
}
