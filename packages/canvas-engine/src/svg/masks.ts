import type { SceneObject } from '../contracts.ts';
import { isText } from '../element-record.ts';
import type { Group } from '../scene.ts';

/** Whether an inverted mask cuts an object, or something in a group. */
const isCutInverted = (object: SceneObject): boolean =>
  !!object.clipPath?.inverted ||
  (object.isType('group') && (object as Group).getObjects().some(isCutInverted));

/** Whether an SVG can cut an object out as the canvas does. Texts and inverted masks can't: such an object goes in as a picture. */
export const canMaskInSvg = (object: SceneObject): boolean =>
  !isCutInverted(object) && !isText(object.clipPath);
