import type { SceneObject } from '../contracts.ts';
import { BaseFabricObject, FabricObject, holding, hook } from '../scene.ts';

/** Dashes that repeat within less than this part of a pixel look like a line; browsers draw each of them, for minutes. */
const FINEST = 0.25;

const areFine = (dashes: readonly number[], scale: number): boolean =>
  scale * dashes.reduce((sum, dash) => sum + Math.abs(dash), 0) < FINEST;

/** Draws outlines whose dashes nobody can tell apart as lines, on the board and in files. */
export function joinFineDashes(): void {
  hook(BaseFabricObject.prototype, '_setLineDash', function (own, context: CanvasRenderingContext2D, dashes) {
    if (!dashes?.length) return;
    const { a, b, c, d } = context.getTransform();
    const scale = Math.max(Math.hypot(a, b), Math.hypot(c, d));
    if (!areFine(dashes, scale)) own.call(this, context, dashes);
  });
  hook(FabricObject.prototype, 'getSvgStyles', function (this: SceneObject, own, skipShadow?: boolean) {
    const { strokeDashArray, strokeUniform } = this;
    const { x, y } = this.getTotalObjectScaling();
    const scale = strokeUniform ? 1 : Math.max(Math.abs(x), Math.abs(y));
    if (!strokeDashArray?.length || !areFine(strokeDashArray, scale)) return own.call(this, skipShadow);
    return holding(this, { strokeDashArray: null }, () => own.call(this, skipShadow));
  });
}
