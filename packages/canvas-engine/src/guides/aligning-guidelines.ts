import { pageFrame } from '../arrange.ts';
import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { util } from '../scene.ts';
import { type Box, type Line, sharedLines, type Stops, stopsOf, wayToStop } from './alignment.ts';
import { snappedAxes } from './snapped-axes.ts';
import { clearTopLayer, drawGuide } from './top-layer.ts';

/** Screen pixels within which a dragged object is drawn to a line. */
const aligningLineMargin = 4;

/** Snaps a dragged object to the edges and middles of others, and shows where it lines up. */
export function initAligningGuidelines(canvas: SceneCanvas): void {
  let stops: Record<'x' | 'y', Stops> | undefined;
  let verticalLines: Line[] = [];
  let horizontalLines: Line[] = [];
  let isShown = false;

  clearTopLayer(canvas);
  canvas.on('mouse:down', () => {
    stops = undefined;
  });
  canvas.on('object:moving', (move) => {
    if (!canvas._currentTransform) return;
    const { target } = move;
    // Nothing but the target moves in a drag, so what it can line up with is gathered once.
    stops ??= stopsAround(canvas, target);
    const reach = aligningLineMargin / canvas.getZoom();
    const taken = snappedAxes(move);
    const box = boxOf(target);
    const x = taken.x ? undefined : wayToStop(box, stops.x, 'x', reach);
    const y = taken.y ? undefined : wayToStop(box, stops.y, 'y', reach);
    if (x || y) moveOnPage(target, x ?? 0, y ?? 0);
    const placed = { ...box, left: box.left + (x ?? 0), top: box.top + (y ?? 0) };
    verticalLines = x === undefined ? [] : sharedLines(placed, stops.x, 'x');
    horizontalLines = y === undefined ? [] : sharedLines(placed, stops.y, 'y');
    Object.assign(taken, { x: taken.x || x !== undefined, y: taken.y || y !== undefined });
  });
  canvas.on('after:render', () => {
    for (const { at, from, to } of verticalLines) drawGuide(canvas, { x: at, y: from }, { x: at, y: to });
    for (const { at, from, to } of horizontalLines) drawGuide(canvas, { x: from, y: at }, { x: to, y: at });
    isShown = verticalLines.length + horizontalLines.length > 0;
    verticalLines = [];
    horizontalLines = [];
  });
  canvas.on('mouse:up', () => {
    if (isShown) canvas.requestRenderAll();
  });
}

/** The upright box around an object on the page, where it is now. */
function boxOf(object: SceneObject): Box {
  const corners = Object.values(object.calcACoords());
  const toPage = object.group?.calcTransformMatrix();
  return util.makeBoundingBoxFromPoints(toPage ? corners.map((corner) => corner.transform(toPage)) : corners);
}

function moveOnPage(object: SceneObject, x: number, y: number): void {
  const centre = object.getCenterPoint();
  object.setXY(centre.setXY(centre.x + x, centre.y + y), 'center', 'center');
  object.setCoords();
}

/** Everything that can be seen and is not moved itself. A photo in a frame shows no edges of its own, its frame does. */
function stopsAround(canvas: SceneCanvas, target: SceneObject): Record<'x' | 'y', Stops> {
  const moved = new Set([target, ...canvas.getActiveObjects()]);
  const others = canvas
    .getObjects()
    .filter((object) => object.visible && !object.excludeFromExport && !object.clipPath && !moved.has(object))
    .map((object) => object.getBoundingRect());
  const page = pageFrame(canvas);
  return { x: stopsOf(others, page, 'x'), y: stopsOf(others, page, 'y') };
}
