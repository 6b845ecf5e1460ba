import { isText, shadowsOf, strokesOf, type SceneObject } from '@vantelle/canvas-engine';
import { Shadow } from '@vantelle/canvas-engine/scene';
import { seeThrough } from '../../../../controls/colour/colour.ts';
import { dashLine } from './border-dashes.ts';
import { shadowStep } from './effects-model.ts';

const NO_STROKE = { stroke: null, strokeWidth: 0, paintFirst: 'fill', strokeLineJoin: 'miter' } as const;

/** Draws an element's first outline as its looks have it; `paint` in place of the colour there. */
export function outline(element: SceneObject, paint?: SceneObject['stroke']): void {
  const [{ enabled, color, opacity, width }] = strokesOf(element.qtvStyles!);
  // An outline grows to both sides: what it surrounds stays where it is.
  const centre = element.getRelativeCenterPoint();
  const hold = (): void => element.setPositionByOrigin(centre, 'center', 'center');
  if (!enabled) {
    element.set(NO_STROKE);
    return hold();
  }
  element.set({
    stroke: paint ?? seeThrough(color, opacity),
    strokeWidth: width,
    paintFirst: 'stroke',
    strokeLineJoin: isText(element) ? 'round' : 'miter',
  });
  // Dots of a thin line would run together in a thick one.
  dashLine(element);
  hold();
}

/** Lets an element cast its first shadow as its looks have it. */
export function castShadow(element: SceneObject): void {
  const [{ enabled, color, opacity, blur, x, y }] = shadowsOf(element.qtvStyles!, shadowStep(element));
  const shadow = { color: seeThrough(color, opacity), blur, offsetX: x, offsetY: y };
  element.set({ shadow: enabled ? new Shadow(shadow) : null, dirty: true });
}
