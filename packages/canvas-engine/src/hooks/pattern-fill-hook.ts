import type { SceneObject } from '../contracts.ts';
import { livePaint } from '../lib/letter-paint.ts';
import { isMotif } from '../looks/motifs.ts';
import { patternFillOf } from '../looks/pattern-fill.ts';
import { patternFillSvg, patternPictureSvg } from '../looks/pattern-svg.ts';
import { FabricText, hook, iMatrix, once, Pattern } from '../scene.ts';

/** Writes pattern fills into SVG as shapes, and other repeated pictures as they lie on the canvas; keeps both sharp in texts. */
export class PatternFillHook {
  static hook(): void {
    once(Pattern, '__qtvPatternFillSvg', () => {
      hook(Pattern.prototype, 'toSVG', function (this: Pattern, own, object?: SceneObject) {
        const fill = object?.fill === this ? patternFillOf(object) : undefined;
        if (fill && isMotif(fill.kind)) return patternFillSvg(fill, this, object!);
        return object && this.repeat === 'repeat' ? patternPictureSvg(this, object) : own.call(this, object);
      });
      hook(FabricText.prototype, 'handleFiller', paintSharply);
    });
  }
}

/** The library would draw a text's pattern on a bitmap of one pixel for each unit first, and cut it off at the text's box. */
function paintSharply(
  this: FabricText,
  own: (...given: unknown[]) => unknown,
  context: CanvasRenderingContext2D,
  property: 'fillStyle' | 'strokeStyle',
  paint: unknown,
): unknown {
  if (!(paint instanceof Pattern) || !paint.patternTransform) return own.call(this, context, property, paint);
  context[property] = livePaint(context, paint, this, iMatrix);
  return { offsetX: 0, offsetY: 0 };
}
