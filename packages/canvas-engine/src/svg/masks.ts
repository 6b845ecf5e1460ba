import type { SceneObject } from '../contracts.ts';
import { isText } from '../element-record.ts';
import type { Group } from '../scene.ts';

/** Whether an SVG can cut an object out as the canvas does. */
export const canMaskInSvg = (object: SceneObject): boolean =>
  !isText(object.clipPath) &&
  !object.clipPath?.inverted &&
  !(object.isType('group') && (object as Group).getObjects().some((member) => !canMaskInSvg(member)));
