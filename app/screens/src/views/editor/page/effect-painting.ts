import { isText, type SceneObject } from '@vantelle/canvas-engine';
import { Shadow } from '@vantelle/canvas-engine/scene';
import { seeThrough } from '../../../controls/colour.ts';
import { dashLine } from './border-looks.ts';
import { shadowStep, toOffset } from './effects-model.ts';

const NO_STROKE = { stroke: null, strokeWidth: 0, paintFirst: 'fill', strokeLineJoin: 'miter' } as const;

/** Draws an element's first outline as its looks have it; `paint` in place of the colour there. */
export function outline(element: SceneObject, paint?: SceneObject['stroke']): void {
  const { strokeColor = '#000000', strokeValue = 0, strokeOpacity = 1, strokeChecked } = element.qtvStyles!;
  // An outline grows to both sides: what it surrounds stays where it is.
  const centre = element.getRelativeCenterPoint();
  const hold = (): void => element.setPositionByOrigin(centre, 'center', 'center');
  if (!strokeChecked) {
    element.set(NO_STROKE);
    return hold();
  }
  element.set({
    stroke: paint ?? seeThrough(strokeColor, strokeOpacity),
    strokeWidth: strokeValue,
    paintFirst: 'stroke',
    strokeLineJoin: isText(element) ? 'round' : 'miter',
  });
  // Dots of a thin line would run together in a thick one.
  dashLine(element);
  hold();
}

/** Lets an element cast its first shadow as its looks have it. */
export function castShadow(element: SceneObject): void {
  const {
    shadowChecked,
    shadowColor = '#000000',
    shadowOpacity = 1,
    shadowAngle = 0,
    shadowDistance = 0,
    shadowBlur: blur = 0,
  } = element.qtvStyles ?? {};
  const { x: offsetX, y: offsetY } = toOffset(shadowAngle, shadowDistance, shadowStep(element));
  const color = seeThrough(shadowColor, shadowOpacity);
  element.set({ shadow: shadowChecked ? new Shadow({ color, blur, offsetX, offsetY }) : null, dirty: true });
}
