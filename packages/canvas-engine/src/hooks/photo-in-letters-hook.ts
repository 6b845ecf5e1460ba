import { maskBelow } from '../clip-copies.ts';
import { isText } from '../element-record.ts';
import { FabricObject, hook, once } from '../scene.ts';

/** Pixels by which a shape is painted over itself: to one side, to the other, and in its place. */
const SHIFTS = [0.5, -0.5, 0];

/**
 * Lets a photo in letters cover the soft edge of the text that lies below it. As soft as that, the photo would leave a
 * rim of the text's colour.
 */
export class PhotoInLettersHook {
  static hook(): void {
    once(FabricObject, '__qtvPhotoInLetters', () => {
      hook(FabricObject.prototype, 'createClipPathLayer', function (own, mask: FabricObject, ...given) {
        const layer = own.call(this, mask, ...given) as HTMLCanvasElement;
        if (isText(mask) && !mask.inverted && maskBelow(this)) fillEdges(layer);
        return layer;
      });
    });
  }
}

/** Makes pixels solid that are half full, and hardly a shape larger. */
function fillEdges(layer: HTMLCanvasElement): void {
  const context = layer.getContext('2d')!;
  context.save();
  context.resetTransform();
  context.globalAlpha = 1;
  for (const shift of SHIFTS) context.drawImage(layer, shift, shift);
  context.restore();
}
