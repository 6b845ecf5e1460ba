import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { util } from '../scene.ts';
import type { Box } from './alignment.ts';

/** Nothing but the target moves in a drag: what is found out about everything else holds until the drag ends. */
export function oncePerDrag<Found>(find: (canvas: SceneCanvas, target: SceneObject) => Found) {
  const found = new WeakMap<object, Found>();
  return (canvas: SceneCanvas, target: SceneObject): Found => {
    const drag = canvas._currentTransform!;
    if (!found.has(drag)) found.set(drag, find(canvas, target));
    return found.get(drag)!;
  };
}

/**
 * The boxes of everything that can be seen beside what is dragged, the lowest first. A photo in a frame shows no edges of
 * its own, its frame does.
 */
export const neighboursOf = oncePerDrag((canvas, target): readonly Box[] => {
  const moved = new Set([target, ...canvas.getActiveObjects()]);
  // A frame goes where its photo goes.
  const frames = new Set([...moved].map(({ clipPath }) => (clipPath as SceneObject | undefined)?.id));
  const isSeen = ({ visible, opacity, clipPath, excludeFromExport }: SceneObject): boolean =>
    visible && opacity > 0 && !clipPath && !excludeFromExport;
  return canvas
    .getObjects()
    .filter((object) => isSeen(object) && !moved.has(object) && !(object.id && frames.has(object.id)))
    .map((object) => object.getBoundingRect());
});

/** The upright box around an object on the page, where it is now. */
export function boxOnPage(object: SceneObject): Box {
  const corners = Object.values(object.calcACoords());
  const toPage = object.group?.calcTransformMatrix();
  return util.makeBoundingBoxFromPoints(toPage ? corners.map((corner) => corner.transform(toPage)) : corners);
}

export function moveOnPage(object: SceneObject, x: number, y: number): void {
  const centre = object.getCenterPoint();
  object.setXY(centre.setXY(centre.x + x, centre.y + y), 'center', 'center');
  object.setCoords();
}
