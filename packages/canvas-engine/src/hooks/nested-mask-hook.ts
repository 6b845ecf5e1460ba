import { FabricObject, hook, once, util } from '../scene.ts';

interface Moving {
  transform(context: CanvasRenderingContext2D): void;
}

interface MaskContext {
  parentClipPaths: Moving[];
}

/** The object that each mask cuts. */
const cutBy = new WeakMap<Moving, FabricObject>();

/** Lets a mask that is placed on the page stay there while another one cuts it: the library takes it for a part of the object. */
export class NestedMaskHook {
  static hook(): void {
    once(FabricObject, '__qtvNestedMasks', () => {
      hook(FabricObject.prototype, 'createClipPathLayer', drawInPlace);
    });
  }
}

function drawInPlace(
  this: FabricObject,
  own: (mask: FabricObject, context: MaskContext) => HTMLCanvasElement,
  mask: FabricObject,
  context: MaskContext,
): HTMLCanvasElement {
  cutBy.set(mask, this);
  const parentClipPaths = context.parentClipPaths.map((outer) => ({
    transform(layer: CanvasRenderingContext2D): void {
      const object = cutBy.get(outer);
      if (object && (outer as FabricObject).absolutePositioned)
        layer.transform(...util.invertTransform(object.calcTransformMatrix()));
      outer.transform(layer);
    },
  }));
  return own.call(this, mask, { ...context, parentClipPaths });
}
