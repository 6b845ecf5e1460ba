import { maskBelow } from '../groups/clip-copies.ts';
import type { SceneObject } from '../contracts.ts';
import { isText } from '../element-record.ts';
import { FabricObject, hook, once } from '../scene.ts';

/** Pixels to three sides, as far apart as can be: pixels become solid that are half full, and shapes hardly larger. */
const SHIFTS = [
  [0, 0.8],
  [0.7, -0.4],
  [-0.7, -0.4],
] as const;

/**
 * Lets a photo in letters or a shape cover the soft edge of what lies below it in the same form. As soft as that, the
 * photo would leave a rim of the letters' colour.
 */
export class PhotoInLettersHook {
  static hook(): void {
    once(FabricObject, '__qtvPhotoInLetters', () => {
      hook(FabricObject.prototype, 'createClipPathLayer', drawWider);
    });
  }
}

/** Frames have no colour, and upright boxes no soft edge. Drawings of many parts would take long. */
const leavesRim = (mask: SceneObject, below: SceneObject | null): boolean =>
  !!below?.hasFill() &&
  !mask.isType('group') &&
  (isText(mask) || !mask.isType('rect') || mask.angle % 90 !== 0);

function drawWider(
  this: SceneObject,
  own: (...given: unknown[]) => HTMLCanvasElement,
  mask: SceneObject,
  cutting: Parameters<SceneObject['drawObject']>[2],
): HTMLCanvasElement {
  const layer = own.call(this, mask, cutting);
  if (mask.inverted || mask.clipPath || !leavesRim(mask, maskBelow(this))) return layer;
  const context = layer.getContext('2d')!;
  const { a, b, c, d, e, f } = context.getTransform();
  for (const [right, down] of SHIFTS) {
    context.setTransform(a, b, c, d, e + right, f + down);
    mask.drawObject(context, true, cutting);
  }
  return layer;
}
