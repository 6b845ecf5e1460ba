import type { SceneObject } from '../contracts.ts';
import { ownReach } from '../groups/group-reach.ts';
import { clearOutline, drawAsOne } from '../looks/one-tone.ts';
import { FabricText, holding, hook, once } from '../scene.ts';

/** Gives see-through outlines one even tone: browsers draw them letter by letter, and darker where two of them meet. */
export class EvenOutlineHook {
  static hook(): void {
    once(FabricText, '__qtvEvenOutline', () => hook(FabricText.prototype, '_renderTextStroke', drawEvenly));
  }
}

function drawEvenly(
  this: FabricText,
  own: (context: CanvasRenderingContext2D) => void,
  context: CanvasRenderingContext2D,
): void {
  const clear = this.strokeWidth ? clearOutline(this) : undefined;
  if (!clear) return own.call(this, context);
  const draw = (surface: CanvasRenderingContext2D): void => {
    this._setTextStyles(surface);
    holding(this, { stroke: clear.solid }, () => own.call(this, surface));
  };
  const { x, y } = ownReach(this as SceneObject);
  drawAsOne(context, clear.opacity, draw, { frame: context.getTransform(), x, y });
}
