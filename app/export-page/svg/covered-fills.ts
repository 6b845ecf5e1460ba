import { maskBelow, type SceneObject } from '@vantelle/canvas-engine';
import { holding } from '@vantelle/canvas-engine/scene';
import { drawnPage, withoutGround } from '../drawn-page.ts';
import { type Restore, rewriteAlone } from './own-writers.ts';
import { type Box, boxOf } from './stand-ins.ts';

/** Pixels along the longer side of the drawing that tells whether a photo covers what lies below it. */
const SIDE = 400;

/** From here on, a pixel is full. The photo's own edges may be a little soft. */
const MOSTLY = 128;
const FULL = 250;

/** How much of each pixel an object fills when nothing cuts it. */
function filledBy(object: SceneObject, box: Box, paint: object): Uint8ClampedArray {
  const page = drawnPage();
  const scale = SIDE / Math.max(box.width, box.height);
  const draw = () => page.toCanvasElement(scale, { ...box });
  const drawn = withoutGround(page, () =>
    holding(page, { _objects: [object] }, () => holding(object, { clipPath: undefined, ...paint }, draw)),
  );
  const { width, height } = drawn;
  return drawn
    .getContext('2d')!
    .getImageData(0, 0, width, height)
    .data.filter((_, at) => at % 4 === 3);
}

/** Whether nothing of a text's letters, or of a shape, can be seen through the picture that they cut out. */
function covers(picture: SceneObject, mask: SceneObject): boolean {
  if (picture.globalCompositeOperation !== 'source-over') return false;
  const box = boxOf(mask, drawnPage(), 0);
  const form = filledBy(mask, box, { fill: '#000000', stroke: null, shadow: null, qtvStyles: {} });
  const photo = filledBy(picture, box, { shadow: null });
  return form.every((alpha, at) => alpha < MOSTLY || photo[at]! >= FULL);
}

const covered = new WeakSet<SceneObject>();

/** Whether an object is written without its fill, but with all that this casts and is outlined with. */
export const isCovered = (object: SceneObject): boolean => covered.has(object);

/** Runs a step while a covered object writes its fill, too. */
export function withFill<Result>(object: SceneObject, step: () => Result): Result {
  covered.delete(object);
  try {
    return step();
  } finally {
    covered.add(object);
  }
}

const FILLS = /(?<=[" ;])fill: [^;"]*/g;

/** The text or shape that cuts a picture out, where it lies below that and is covered by it. */
function coveredBy(picture: SceneObject, objects: readonly SceneObject[]): SceneObject | undefined {
  const { clipPath, visible } = picture;
  const mask = visible && clipPath && !clipPath.inverted && !clipPath.clipPath ? maskBelow(picture) : null;
  if (!mask?.visible || !mask.hasFill() || mask.isType('group')) return undefined;
  return objects.indexOf(mask) < objects.indexOf(picture) && covers(picture, mask) ? mask : undefined;
}

/**
 * Leaves out the letters and shapes that a photo covers with the very same form: along their soft edges, a rim of them
 * would show. The words stay in the form.
 */
export const leaveOutCoveredFills = (objects: readonly SceneObject[]): Restore[] =>
  objects.flatMap((picture) => {
    const mask = coveredBy(picture, objects);
    if (!mask) return [];
    const { fill } = mask;
    covered.add(mask);
    const restore = rewriteAlone(mask, (write) => {
      const markup = write();
      // Its glow has a colour of its own.
      return isCovered(mask) && mask.fill === fill ? markup.replace(FILLS, 'fill: none') : markup;
    });
    return [
      () => {
        restore();
        covered.delete(mask);
      },
    ];
  });
