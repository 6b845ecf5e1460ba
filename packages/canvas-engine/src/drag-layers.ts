/**
 * A frame of a drag or of a typed letter costs the same whatever else is on the page: what stays as it is below, between
 * and above the changed objects is kept as finished pictures, and only these objects are drawn. Every other drawing of a
 * page is a full one.
 */
import type { SceneCanvas, SceneObject } from './contracts.ts';
import { BaseFabricObject, type Group, hook, once } from './scene.ts';
import { looksOf } from './silent-changes.ts';
import { tellTypedFrames } from './typed-frames.ts';

type Context = CanvasRenderingContext2D;
type Draw = (context: Context, objects: SceneObject[]) => void;

/** Each picture takes the pixels of a whole canvas: of many stretches between moved objects, the longest get one. */
const MOST_PICTURES = 8;
/** Fewer objects than this are drawn as fast as a picture. */
const WORTH_A_PICTURE = 4;

/** Neighbours in the stack that either all stay as they are, or are drawn in each frame. */
interface Stretch {
  objects: SceneObject[];
  isStill: boolean;
  picture?: HTMLCanvasElement;
}

interface Layers {
  stack: readonly SceneObject[];
  /** What the pictures show apart from the objects. */
  view: readonly unknown[];
  /** The objects that are in pictures. */
  still: ReadonlySet<SceneObject>;
  /** The background and what lies below the lowest moved object. */
  ground: HTMLCanvasElement;
  above: readonly Stretch[];
  /** The list of changes that has been kept since the pictures were made. */
  notes: unknown;
  /** While somebody types: what tells changes that nobody has noted. */
  looks?: readonly unknown[];
}

/** The objects that have changed since the last frame, while something is dragged or typed. */
let changed: Set<SceneObject> | undefined;

function noteChanges(): void {
  const { _set } = BaseFabricObject.prototype;
  // It runs for every value of every object that is loaded, so it goes without the detour of `hook`.
  BaseFabricObject.prototype._set = function (this: SceneObject, key: string, value: unknown) {
    if (changed && this[key as keyof SceneObject] !== value) changed.add(this);
    return _set.call(this, key, value);
  } as typeof _set;
}

/** Lets a canvas draw only what changes while a person drags, stretches or turns something on it, or types. */
export function keepLayersOfChange(canvas: SceneCanvas): void {
  once(BaseFabricObject, '__qtvNotesChanges', noteChanges);
  let layers: Layers | undefined;
  const moved = new Set<SceneObject>();
  const typed = tellTypedFrames(canvas, () => (changed ??= new Set()));
  // A page that isn't on screen may have no size, and then no picture can be kept of it.
  const isFrameOfChange = (context: Context) =>
    context === canvas.getContext() &&
    context.canvas.width * context.canvas.height > 0 &&
    (!!canvas._currentTransform?.actionPerformed || !!typed());

  canvas.on('before:transform', () => {
    changed = new Set();
    moved.clear();
  });
  hook(canvas, '_renderBackground', (own, context: Context) => {
    if (isFrameOfChange(context)) {
      changed ??= new Set();
      const text = typed();
      if (text) changed.add(text);
      for (const object of takeChanges(canvas)) {
        moved.add(object);
        if (layers?.still.has(object)) layers = undefined;
      }
      if (layers && isCurrent(layers, canvas)) return drawPicture(context, layers.ground);
    } else if (!canvas._currentTransform) {
      changed = undefined;
      moved.clear();
    }
    layers = undefined;
    return own.call(canvas, context);
  });
  hook(canvas, '_renderObjects', (own, context: Context, objects: SceneObject[]) => {
    const draw: Draw = (...given) => own.apply(canvas, given);
    if (!isFrameOfChange(context)) return draw(context, objects);
    layers ??= makeLayers(canvas, objects, moved, draw);
    if (typed()) layers.looks ??= looksOf(layers.still);
    for (const { objects: stretch, picture } of layers.above)
      if (picture) drawPicture(context, picture);
      else draw(context, stretch);
  });
  hook(canvas, 'findTarget', (own, event: Event) => {
    // The library looks for what lies under the pointer at every move, and then goes on with what is dragged.
    const dragged = event.type.endsWith('move') && canvas._currentTransform?.target;
    return dragged ? { target: dragged, subTargets: [], currentSubTargets: [] } : own.call(canvas, event);
  });
}

/** The objects of the stack that have changed, or have a changed part. */
function takeChanges(canvas: SceneCanvas): Set<SceneObject> {
  const objects = [...(changed ?? [])].flatMap((object) =>
    object.isType('activeSelection') ? (object as Group).getObjects() : [object],
  );
  changed?.clear();
  return new Set(objects.map((object) => inStack(canvas, object)));
}

function inStack(canvas: SceneCanvas, object: SceneObject & { qtvPatternSourceId?: string }): SceneObject {
  // A tile is drawn by the object that it repeats.
  const source = object.qtvPatternSourceId && canvas.getItem(object.qtvPatternSourceId);
  if (source) return source;
  return object.parent ? inStack(canvas, object.parent) : object;
}

const viewOf = (canvas: SceneCanvas): unknown[] => [
  ...canvas.viewportTransform,
  canvas.width,
  canvas.height,
  canvas.backgroundColor,
  canvas.backgroundImage,
];

function isCurrent({ stack, view, notes, still, looks }: Layers, canvas: SceneCanvas): boolean {
  const objects = canvas._objectsToRender ?? [];
  const isSame = (one: readonly unknown[], other: readonly unknown[]) =>
    one.length === other.length && one.every((each, index) => each === other[index]);
  return (
    notes === changed &&
    isSame(stack, objects) &&
    isSame(view, viewOf(canvas)) &&
    (!looks || isSame(looks, looksOf(still)))
  );
}

/** Draws everything but the moved objects and what lies above them, and keeps both as pictures. */
function makeLayers(
  canvas: SceneCanvas,
  objects: readonly SceneObject[],
  moved: ReadonlySet<SceneObject>,
  draw: Draw,
): Layers {
  const lowest = objects.findIndex((object) => moved.has(object));
  const below = objects.slice(0, lowest < 0 ? objects.length : lowest);
  const context = canvas.getContext();
  draw(context, below);
  const above = stretchesOf(objects.slice(below.length), moved);
  const largest = above
    .filter(({ isStill, objects: stretch }) => isStill && stretch.length >= WORTH_A_PICTURE)
    .sort((one, other) => other.objects.length - one.objects.length)
    .slice(0, MOST_PICTURES);
  for (const stretch of largest)
    stretch.picture = paint(canvas, (picture) => {
      picture.setTransform(context.getTransform());
      draw(picture, stretch.objects);
    });
  return {
    stack: [...objects],
    view: viewOf(canvas),
    still: new Set([below, ...largest.map((stretch) => stretch.objects)].flat()),
    ground: paint(canvas, (picture) => picture.drawImage(canvas.lowerCanvasEl, 0, 0)),
    above,
    notes: changed,
  };
}

function stretchesOf(objects: readonly SceneObject[], moved: ReadonlySet<SceneObject>): Stretch[] {
  const stretches: Stretch[] = [];
  for (const object of objects) {
    // What blends with what lies below it can't be painted apart from it.
    const isStill = !moved.has(object) && !blends(object);
    const last = stretches.at(-1);
    if (last?.isStill === isStill) last.objects.push(object);
    else stretches.push({ objects: [object], isStill });
  }
  return stretches;
}

const blends = (object: SceneObject): boolean =>
  object.globalCompositeOperation !== 'source-over' ||
  (object.isType('group') && (object as Group).getObjects().some(blends));

function paint(canvas: SceneCanvas, draw: (context: Context) => void): HTMLCanvasElement {
  const { width, height } = canvas.lowerCanvasEl;
  const picture = Object.assign(document.createElement('canvas'), { width, height });
  draw(picture.getContext('2d')!);
  return picture;
}

function drawPicture(context: Context, picture: HTMLCanvasElement): void {
  context.save();
  context.setTransform(1, 0, 0, 1, 0, 0);
  context.drawImage(picture, 0, 0);
  context.restore();
}
