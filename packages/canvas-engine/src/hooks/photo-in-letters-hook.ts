import { maskBelow } from '../clip-copies.ts';
import type { SceneObject } from '../contracts.ts';
import { isText } from '../element-record.ts';
import { FabricObject, hook, once } from '../scene.ts';

/** Pixels to three sides, as far apart as can be: pixels become solid that are half full, and letters hardly larger. */
const SHIFTS = [
  [0, 0.8],
  [0.7, -0.4],
  [-0.7, -0.4],
] as const;

/**
 * Lets a photo in letters cover the soft edge of the text that lies below it. As soft as that, the photo would leave a
 * rim of the text's colour.
 */
export class PhotoInLettersHook {
  static hook(): void {
    once(FabricObject, '__qtvPhotoInLetters', () => {
      hook(FabricObject.prototype, 'createClipPathLayer', drawWider);
    });
  }
}

function drawWider(
  this: SceneObject,
  own: (...given: unknown[]) => HTMLCanvasElement,
  mask: SceneObject,
  cutting: Parameters<SceneObject['drawObject']>[2],
): HTMLCanvasElement {
  const layer = own.call(this, mask, cutting);
  if (!isText(mask) || mask.inverted || mask.clipPath || !maskBelow(this)) return layer;
  const context = layer.getContext('2d')!;
  const { a, b, c, d, e, f } = context.getTransform();
  for (const [right, down] of SHIFTS) {
    context.setTransform(a, b, c, d, e + right, f + down);
    mask.drawObject(context, true, cutting);
  }
  return layer;
}
