import type { SceneObject } from '../contracts.ts';
import { isMotif } from '../looks/motifs.ts';
import { patternFillOf } from '../looks/pattern-fill.ts';
import { patternFillSvg, patternPictureSvg } from '../looks/pattern-svg.ts';
import { hook, once, Pattern } from '../scene.ts';

/** Writes pattern fills into SVG as shapes, and other repeated pictures as they lie on the canvas. */
export class PatternFillHook {
  static hook(): void {
    once(Pattern, '__qtvPatternFillSvg', () => {
      hook(Pattern.prototype, 'toSVG', function (this: Pattern, own, object?: SceneObject) {
        const fill = object?.fill === this ? patternFillOf(object) : undefined;
        if (fill && isMotif(fill.kind)) return patternFillSvg(fill, this, object!);
        return object && this.repeat === 'repeat' ? patternPictureSvg(this, object) : own.call(this, object);
      });
    });
  }
}
