import type { SceneObject } from '../contracts.ts';
import { BaseFabricObject, FabricText, holding, hook, once, Pattern } from '../scene.ts';

/** Keeps the picture on an outline at its own size when the object is scaled. */
export class StrokePatternHook {
  static hook(): void {
    once(Pattern, '__qtvStrokePatternScale', () => {
      for (const { prototype } of [BaseFabricObject, FabricText])
        hook(prototype, '_setStrokeStyles', setUnscaledPicture);
    });
  }
}

function setUnscaledPicture(
  this: SceneObject,
  own: (...given: unknown[]) => unknown,
  context: CanvasRenderingContext2D,
  paint: { stroke: unknown },
): unknown {
  const { stroke } = this;
  const draw = () => own.call(this, context, paint);
  if (!(stroke instanceof Pattern) || paint.stroke !== stroke || stroke.patternTransform) return draw();
  const { x, y } = this.getObjectScaling();
  const scaleX = x || 1;
  const scaleY = y || 1;
  if (Math.abs(scaleX - 1) <= 0.001 && Math.abs(scaleY - 1) <= 0.001) return draw();
  // Texts scale their outline whatever they say, and measure its picture from their corner.
  if (this instanceof FabricText)
    return holding(stroke, { patternTransform: [1 / scaleX, 0, 0, 1 / scaleY, 0, 0] }, draw);
  const offset = draw();
  const style = context.strokeStyle;
  // The library already draws a uniform outline unscaled.
  if (!this.strokeUniform && style instanceof CanvasPattern)
    style.setTransform({ a: 1 / scaleX, b: 0, c: 0, d: 1 / scaleY, e: 0, f: 0 });
  return offset;
}
