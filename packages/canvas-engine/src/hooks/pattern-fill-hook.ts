import type { SceneObject } from '../contracts.ts';
import { isMotif } from '../looks/motifs.ts';
import { patternFillOf, patternFillSvg } from '../looks/pattern-fill.ts';
import { hook, once, Pattern } from '../scene.ts';

/** Writes pattern fills into SVG as shapes, not as bitmaps. */
export class PatternFillHook {
  static hook(): void {
    once(Pattern, '__qtvPatternFillSvg', () => {
      hook(Pattern.prototype, 'toSVG', function (this: Pattern, own, object?: SceneObject) {
        const fill = object?.fill === this ? patternFillOf(object) : undefined;
        return fill && isMotif(fill.kind) ? patternFillSvg(fill, this.id, object!) : own.call(this, object);
      });
    });
  }
}
