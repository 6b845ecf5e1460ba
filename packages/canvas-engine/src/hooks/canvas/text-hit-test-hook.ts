import type { SceneObject } from '../../contracts.ts';
import { isText } from '../../element-record.ts';
import { Canvas, holding, hook, once, type Point } from '../../scene.ts';

/** Finds texts by their letters, not by their box: a press beside them goes to what lies below. */
export class TextHitTestHook {
  static hook(): void {
    once(Canvas, '__qtvFindsLetters', () => {
      hook(Canvas.prototype, '_checkTarget', function (own, object: SceneObject, point: Point) {
        const check = () => own.call(this, object, point);
        return isText(object) && !object.perPixelTargetFind
          ? holding(object, { perPixelTargetFind: true }, check)
          : check();
      });
      hook(
        Canvas.prototype,
        'isTargetTransparent',
        function (own, target: SceneObject, x: number, y: number) {
          const near = this.targetFindTolerance;
          const letters = isText(target) ? target.fontSize * target.getObjectScaling().y * this.getZoom() : 0;
          if (!(letters / 2 > near)) return own.call(this, target, x, y);
          // A press between two lines means the text, however large it is.
          this.setTargetFindTolerance(letters / 2);
          const isTransparent = own.call(this, target, x, y);
          this.setTargetFindTolerance(near);
          return isTransparent;
        },
      );
    });
  }
}
