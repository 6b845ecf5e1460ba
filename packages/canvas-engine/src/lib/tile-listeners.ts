import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { pageSize } from '../maths.ts';
import type { StaticCanvas } from '../scene.ts';
import type { CanvasListener, Tiled } from './tiled.ts';

/** Lets the tiles follow what is done with the pointer to their object, or to a selection that holds it. */
export function listenOnCanvas(master: Tiled, canvas: StaticCanvas): CanvasListener[] {
  const select = (): void => {
    master.isImagePatternSelected = (canvas as SceneCanvas).getActiveObjects().includes(master);
  };
  const begin = ({ target }: { target?: SceneObject }): void => {
    if (!target) return;
    if (target === master) master.isImagePatternSelected = true;
    if (master.isImagePatternSelected) master.beforeUpdateMinions(target);
  };
  const follow = ({ target }: { target?: SceneObject }): void => {
    if (target && master.isImagePatternSelected) master.updateMinions(target);
  };
  const move = (event: { target?: SceneObject }): void => {
    if (event.target && master.isImagePatternSelected) keepInReach(event.target, canvas);
    follow(event);
  };
  const listeners: [string, CanvasListener['handler']][] = [
    ['canvas:cleared', () => stopListening(master)],
    ['selection:created', select],
    ['selection:updated', select],
    ['selection:cleared', () => (master.isImagePatternSelected = false)],
    ['mouse:down:before', begin],
    ['object:moving', move],
    ['object:scaling', follow],
    ['object:resizing', () => master.isImagePatternSelected && master.setCoordsObjects()],
    ['object:rotating', follow],
  ];
  return listeners.map(([event, handler]) => {
    canvas.on(event as 'object:moving', handler);
    return { canvas, event, handler };
  });
}

/** Takes all of a tiled object's listeners off their canvas. */
export function stopListening(master: Tiled): void {
  for (const { canvas, event, handler } of master.__qtvCanvasListeners ?? [])
    canvas.off(event as 'object:moving', handler);
  master.__qtvCanvasListeners = [];
}

/** Keeps a dragged object in reach: it may leave the page until its far edge touches the page's edge. */
export function keepInReach(target: SceneObject, canvas: StaticCanvas): void {
  const page = pageSize(canvas);
  target.setCoords();
  const box = target.getBoundingRect();
  const centre = target.getCenterPoint();
  const x = Math.min(Math.max(centre.x, -box.width / 2), page.width + box.width / 2);
  const y = Math.min(Math.max(centre.y, -box.height / 2), page.height + box.height / 2);
  if (x === centre.x && y === centre.y) return;
  target.setXY(centre.setXY(x, y), 'center', 'center');
  target.setCoords();
}
