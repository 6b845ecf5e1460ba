import { isText, maskBelow, type SceneObject } from '@vantelle/canvas-engine';
import { holding } from '@vantelle/canvas-engine/scene';
import { drawnPage, withoutGround } from '../drawn-page.ts';
import { type Restore, rewriteAlone } from './own-writers.ts';
import { type Box, boxOf } from './stand-ins.ts';

/** Pixels along the longer side of the drawing that tells whether a photo covers a text. */
const SIDE = 400;

/** From here on, a pixel is full. The photo's own edges may be a little soft. */
const [MOSTLY, FULL] = [128, 250];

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

/** Whether nothing of a text's letters can be seen through the picture that they cut out. */
function covers(picture: SceneObject, text: SceneObject): boolean {
  if (picture.globalCompositeOperation !== 'source-over') return false;
  const box = boxOf(text, drawnPage(), 0);
  const letters = filledBy(text, box, { fill: '#000000', stroke: null, shadow: null, qtvStyles: {} });
  const photo = filledBy(picture, box, { shadow: null });
  return letters.every((alpha, at) => alpha < MOSTLY || photo[at]! >= FULL);
}

const covered = new WeakSet<SceneObject>();

/** Whether an object is written without its letters, but with all that they cast and are outlined with. */
export const isCovered = (object: SceneObject): boolean => covered.has(object);

/** Runs a step while a covered text writes its letters, too. */
export function withLetters<Result>(object: SceneObject, step: () => Result): Result {
  covered.delete(object);
  try {
    return step();
  } finally {
    covered.add(object);
  }
}

const FILLS = /(?<=[" ;])fill: [^;"]*/g;

/** The text that cuts a picture out, where it lies below that and is covered by it. */
function textBelow(picture: SceneObject, objects: readonly SceneObject[]): SceneObject | undefined {
  const { clipPath: mask, visible } = picture;
  const text = visible && mask && !mask.inverted && !mask.clipPath ? maskBelow(picture) : null;
  if (!text || objects.indexOf(text) > objects.indexOf(picture)) return undefined;
  return text.visible && isText(text) && covers(picture, text) ? text : undefined;
}

/**
 * Leaves letters out that a photo covers with the very same form: along their soft edges, a rim of them would show. The
 * words stay in the form.
 */
export const leaveOutCoveredLetters = (objects: readonly SceneObject[]): Restore[] =>
  objects.flatMap((picture) => {
    const text = textBelow(picture, objects);
    if (!text) return [];
    const { fill } = text;
    covered.add(text);
    const restore = rewriteAlone(text, (write) => {
      const markup = write();
      // Its glow has a colour of its own.
      return isCovered(text) && text.fill === fill ? markup.replace(FILLS, 'fill: none') : markup;
    });
    return [
      () => {
        restore();
        covered.delete(text);
      },
    ];
  });
