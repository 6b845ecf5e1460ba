/**
 * A frame of a drag, of a typed letter or of a slider's step costs the same whatever else is on the page: what stays as it
 * is below, between and above the changed objects is kept as finished pictures, and only these objects are drawn. Every
 * other drawing of a page is a full one.
 */
import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { hearReasons } from './frame-reasons.ts';
import {
  drawPicture,
  type Draw,
  type Layers,
  looksAsKept,
  makeLayers,
  noteLooks,
  settle,
  type Stretch,
  stretchesAbove,
} from './kept-layers.ts';
import { stickingOut } from '../page/page-margin.ts';
import { BaseFabricObject, type Group, hook, once } from '../scene.ts';
import { ZoomFrames } from './zoom-frames.ts';

type Context = CanvasRenderingContext2D;

/** From so many objects on, a picture of the whole page is kept: a click needs no more than that. */
const WORTH_KEEPING = 100;

/** A canvas that hears which objects have changed since its last frame. */
interface Hearing {
  qtvChanged?: Set<SceneObject>;
}

function noteChanges(): void {
  const { _set } = BaseFabricObject.prototype;
  // It runs for every value of every object that is loaded, so it goes without the detour of `hook`.
  BaseFabricObject.prototype._set = function (this: SceneObject, key: string, value: unknown) {
    const changed = (this.canvas as Hearing | undefined)?.qtvChanged;
    if (changed && this[key as keyof SceneObject] !== value) changed.add(this);
    return _set.call(this, key, value);
  } as typeof _set;
}

/** Lets a canvas draw only what changes, while a person drags something on it, and wherever a frame's reasons are known. */
export function keepLayersOfChange(canvas: SceneCanvas): void {
  once(BaseFabricObject, '__qtvNotesChanges', noteChanges);
  const noted = ((canvas as Hearing).qtvChanged = new Set<SceneObject>());
  const reasons = hearReasons(canvas);
  const zoom = new ZoomFrames(canvas);
  let isZooming = false;
  /** What has changed for this frame, and all that has since the last full one. */
  let changed = new Set<SceneObject>();
  const moved = new Set<SceneObject>();
  let layers: Layers | undefined;
  let lastGround: HTMLCanvasElement | undefined;
  /** What this frame draws above the ground. */
  let stretches: Stretch[] | undefined;
  // A page that isn't on screen may have no size, and then no picture can be kept of it.
  const isFrame = (context: Context): boolean =>
    context === canvas.getContext() && context.canvas.width * context.canvas.height > 0;
  const isFrameOfChange = (context: Context): boolean =>
    isFrame(context) && (!!canvas._currentTransform?.actionPerformed || !!reasons());

  /** Whether the kept pictures show all that hasn't changed. */
  const takeChanges = (): boolean => {
    changed = inStackOf(canvas, [...noted, ...(reasons() ?? []), ...stickingOut(canvas)]);
    noted.clear();
    for (const object of changed) moved.add(object);
    const isInPicture = [...changed].some((object) => layers?.still.has(object));
    stretches = layers && !isInPicture ? stretchesAbove(layers, canvas) : undefined;
    return !!stretches;
  };
  canvas.on('before:transform', () => moved.clear());
  hook(canvas, '_renderBackground', (own, context: Context) => {
    if (!isFrame(context)) {
      // Whoever only looks at the page draws changes that no frame has shown yet, and takes their marks away.
      if (layers && !looksAsKept(layers, canvas)) layers = undefined;
      return own.call(canvas, context);
    }
    if (isFrameOfChange(context) && takeChanges()) return undefined;
    isZooming = !!layers && !isFrameOfChange(context) && !noted.size && zoom.canShow(layers);
    if (isZooming) return undefined;
    if (!isFrameOfChange(context) && !canvas._currentTransform) moved.clear();
    noted.clear();
    [layers, stretches] = [undefined, undefined];
    return own.call(canvas, context);
  });
  hook(canvas, '_renderObjects', (own, context: Context, objects: SceneObject[]) => {
    if (isFrame(context) && isZooming) zoom.show(context, layers!);
    else drawObjects((...given) => own.apply(canvas, given), context, objects);
    if (isFrame(context)) zoom.end();
  });
  const drawObjects = (draw: Draw, context: Context, objects: SceneObject[]): void => {
    const isKept = isFrame(context) && objects.length >= WORTH_KEEPING && !stickingOut(canvas).length;
    if (!isFrameOfChange(context) && !isKept) return draw(context, objects);
    if (stretches) drawGround(layers!, context, draw);
    else {
      layers = makeLayers(canvas, objects, moved, draw, lastGround);
      lastGround = layers.ground.picture;
      stretches = stretchesAbove(layers, canvas)!;
    }
    for (const { objects: stretch, picture } of stretches)
      if (picture) drawPicture(context, picture);
      else draw(context, stretch);
    if (!canvas._currentTransform) layers!.looks ??= noteLooks(layers!, canvas);
  };
  const drawGround = (kept: Layers, context: Context, draw: Draw): void => {
    const isResting = (object: SceneObject): boolean => !canvas._currentTransform && !changed.has(object);
    settle(kept, stretches![0], isResting, (onto, objects) => {
      onto.setTransform(context.getTransform());
      draw(onto, objects);
    });
    drawPicture(context, kept.ground.picture);
  };
  hook(canvas, 'findTarget', (own, event: Event) => {
    // The library looks for what lies under the pointer at every move, and then goes on with what is dragged.
    const dragged = event.type.endsWith('move') && canvas._currentTransform?.target;
    return dragged ? { target: dragged, subTargets: [], currentSubTargets: [] } : own.call(canvas, event);
  });
}

/** The objects of the stack that have changed, or have a changed part. */
function inStackOf(canvas: SceneCanvas, changed: readonly SceneObject[]): Set<SceneObject> {
  const objects = changed.flatMap((object) =>
    object.isType('activeSelection') ? (object as Group).getObjects() : [object],
  );
  return new Set(objects.map((object) => inStack(canvas, object)));
}

function inStack(canvas: SceneCanvas, object: SceneObject & { qtvPatternSourceId?: string }): SceneObject {
  // A tile is drawn by the object that it repeats.
  const source = object.qtvPatternSourceId && canvas.getItem(object.qtvPatternSourceId);
  if (source) return source;
  return object.parent ? inStack(canvas, object.parent) : object;
}
