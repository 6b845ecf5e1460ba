import type { SceneObject } from '../../contracts.ts';
import { isText } from '../../element-record.ts';
import { Canvas, holding, hook, once, type Point } from '../../scene.ts';

/** Finds texts by their letters, not by their box: a press between them goes to what lies below. */
export class TextHitTestHook {
  static hook(): void {
    once(Canvas, '__qtvFindsLetters', () => {
      hook(Canvas.prototype, '_checkTarget', function (own, object: SceneObject, point: Point) {
        const check = () => own.call(this, object, point);
        return isText(object) && !object.perPixelTargetFind
          ? holding(object, { perPixelTargetFind: true }, check)
          : check();
      });
    });
  }
}
