/** A page as finished pictures of what stays as it is, with the objects between them that are drawn in each frame. */
import { blends } from '../groups/blending.ts';
import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { endOfSameLooks, looksOf } from './silent-changes.ts';

type Context = CanvasRenderingContext2D;
export type Draw = (context: Context, objects: SceneObject[]) => void;

/** Each picture takes the pixels of a whole canvas: of many stretches between moved objects, the longest get one. */
const MOST_PICTURES = 8;
/** Fewer objects than this are drawn as fast as a picture. */
const WORTH_A_PICTURE = 4;

/** Neighbours in the stack, with their picture when they stay as they are. */
export interface Stretch {
  objects: SceneObject[];
  picture?: HTMLCanvasElement;
}

export interface Layers {
  /** The background and what lies below the lowest moved object, with the way from the page to the picture's pixels. */
  ground: Required<Stretch> & { place: DOMMatrix };
  /** The other pictures, by the lowest object that each of them shows. */
  above: ReadonlyMap<SceneObject, Stretch>;
  /** The objects that are in pictures. */
  still: Set<SceneObject>;
  /** What the pictures show apart from the objects. */
  view: readonly unknown[];
  /** Unless something is dragged: what tells changes that nobody has noted. */
  looks?: readonly unknown[];
}

const backgroundOf = (canvas: SceneCanvas): unknown[] => [canvas.backgroundColor, canvas.backgroundImage];

const viewOf = (canvas: SceneCanvas): unknown[] => [
  ...backgroundOf(canvas),
  ...canvas.viewportTransform,
  canvas.width,
  canvas.height,
];

const isSame = (one: readonly unknown[], other: readonly unknown[]): boolean =>
  one.length === other.length && one.every((each, index) => each === other[index]);

const inPictures = ({ still }: Layers, { backgroundImage }: SceneCanvas): Iterable<SceneObject> =>
  backgroundImage ? [backgroundImage as SceneObject, ...still] : still;

/** Notes how everything in the pictures looks now. */
export const noteLooks = (layers: Layers, canvas: SceneCanvas): unknown[] =>
  looksOf(inPictures(layers, canvas));

/** Whether nothing in the pictures was changed without a word. */
export const looksAsKept = (layers: Layers, canvas: SceneCanvas): boolean =>
  !layers.looks || endOfSameLooks(inPictures(layers, canvas), layers.looks) === layers.looks.length;

const holds = ({ objects }: Stretch, stack: readonly SceneObject[], from: number): boolean =>
  objects.every((object, index) => object === stack[from + index]);

/** Whether the ground's picture is one of the whole page as it is now, though maybe of another view. */
export function showsAll(layers: Layers, canvas: SceneCanvas): boolean {
  const stack = canvas._objectsToRender ?? [];
  const background = backgroundOf(canvas);
  return (
    layers.ground.objects.length === stack.length &&
    holds(layers.ground, stack, 0) &&
    isSame(layers.view.slice(0, background.length), background) &&
    looksAsKept(layers, canvas)
  );
}

/**
 * What a frame draws above the ground, from the bottom: objects may have come and gone between the pictures. Undefined
 * when the pictures don't show the page any more.
 */
export function stretchesAbove(layers: Layers, canvas: SceneCanvas): Stretch[] | undefined {
  const stack = canvas._objectsToRender ?? [];
  const { ground, above, view } = layers;
  if (!holds(ground, stack, 0) || !isSame(view, viewOf(canvas)) || !looksAsKept(layers, canvas))
    return undefined;
  const stretches: Stretch[] = [];
  for (let index = ground.objects.length; index < stack.length;) {
    const object = stack[index]!;
    const kept = above.get(object);
    const last = stretches.at(-1);
    if (kept && !holds(kept, stack, index)) return undefined;
    if (!kept && last && !last.picture) last.objects.push(object);
    else stretches.push(kept ?? { objects: [object] });
    index += kept?.objects.length ?? 1;
  }
  return stretches;
}

/**
 * Draws what lies below the lowest moved object, and keeps that and what lies between and above the others as pictures. The
 * ground is painted over an earlier one that nobody needs any more: a new canvas takes longer than drawing a crowded page.
 */
export function makeLayers(
  canvas: SceneCanvas,
  objects: readonly SceneObject[],
  moved: ReadonlySet<SceneObject>,
  draw: Draw,
  earlierGround?: HTMLCanvasElement,
): Layers {
  const lowest = objects.findIndex((object) => moved.has(object));
  const below = objects.slice(0, lowest < 0 ? objects.length : lowest);
  const context = canvas.getContext();
  draw(context, below);
  const largest = stillStretches(objects.slice(below.length), moved)
    .filter(({ length }) => length >= WORTH_A_PICTURE)
    .sort((one, other) => other.length - one.length)
    .slice(0, MOST_PICTURES);
  const pictured = (stretch: SceneObject[]): [SceneObject, Stretch] => {
    const picture = paint(canvas, (onto) => {
      onto.setTransform(context.getTransform());
      draw(onto, stretch);
    });
    return [stretch[0]!, { objects: stretch, picture }];
  };
  return {
    view: viewOf(canvas),
    still: new Set([below, ...largest].flat()),
    ground: {
      objects: below,
      picture: paint(canvas, (onto) => onto.drawImage(canvas.lowerCanvasEl, 0, 0), earlierGround),
      place: context.getTransform(),
    },
    above: new Map(largest.map(pictured)),
  };
}

/** Neighbours that all stay as they are. */
function stillStretches(objects: readonly SceneObject[], moved: ReadonlySet<SceneObject>): SceneObject[][] {
  const stretches: SceneObject[][] = [[]];
  for (const object of objects)
    // What blends with what lies below it can't be painted apart from it.
    if (moved.has(object) || blends(object)) stretches.push([]);
    else stretches.at(-1)!.push(object);
  return stretches;
}

/** Paints what lies right above the ground and has come to rest into the ground's picture, which is kept longer then. */
export function settle(
  layers: Layers,
  lowest: Stretch | undefined,
  isResting: (object: SceneObject) => boolean,
  draw: (onto: Context, objects: SceneObject[]) => void,
): void {
  const { ground, still } = layers;
  if (!lowest || lowest.picture) return;
  const end = lowest.objects.findIndex((object) => !isResting(object));
  const resting = lowest.objects.splice(0, end < 0 ? lowest.objects.length : end);
  if (!resting.length) return;
  draw(ground.picture.getContext('2d')!, resting);
  ground.objects.push(...resting);
  for (const object of resting) still.add(object);
  delete layers.looks;
}

function paint(
  canvas: SceneCanvas,
  draw: (context: Context) => void,
  picture = document.createElement('canvas'),
): HTMLCanvasElement {
  const { width, height } = canvas.lowerCanvasEl;
  if (picture.width !== width || picture.height !== height) Object.assign(picture, { width, height });
  const context = picture.getContext('2d')!;
  context.reset();
  draw(context);
  return picture;
}

export function drawPicture(context: Context, picture: HTMLCanvasElement): void {
  context.save();
  context.setTransform(1, 0, 0, 1, 0, 0);
  context.drawImage(picture, 0, 0);
  context.restore();
}
