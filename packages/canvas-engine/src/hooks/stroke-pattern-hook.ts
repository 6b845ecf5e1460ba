import type { SceneObject } from '../contracts.ts';
import { BaseFabricObject, FabricText, hook, once, Pattern } from '../scene.ts';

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
  const offset = own.call(this, context, paint);
  const { stroke } = this;
  // The library already draws a uniform outline unscaled; texts scale theirs, whatever they say.
  const isScaled = !this.strokeUniform || this instanceof FabricText;
  if (isScaled && stroke instanceof Pattern && paint.stroke === stroke && !stroke.patternTransform)
    unscale(context.strokeStyle, Math.abs(this.scaleX) || 1, Math.abs(this.scaleY) || 1);
  return offset;
}

function unscale(style: CanvasRenderingContext2D['strokeStyle'], scaleX: number, scaleY: number): void {
  if (Math.abs(scaleX - 1) <= 0.001 && Math.abs(scaleY - 1) <= 0.001) return;
  if (style instanceof CanvasPattern)
    style.setTransform({ a: 1 / scaleX, b: 0, c: 0, d: 1 / scaleY, e: 0, f: 0 });
}
