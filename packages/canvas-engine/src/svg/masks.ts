import type { SceneObject } from '../contracts.ts';
import { isText } from '../element-record.ts';
import type { Group } from '../scene.ts';

/** Whether a mask can be written, with what cuts it in turn. */
const isPlain = (mask: SceneObject | undefined): boolean =>
  !mask ||
  (!isText(mask) &&
    !mask.inverted &&
    !(mask.isType('group') && (mask as Group).getObjects().some(({ clipPath }) => clipPath)) &&
    isPlain(mask.clipPath as SceneObject | undefined));

/** Whether an SVG can cut an object out as the canvas does. */
export const canMaskInSvg = (object: SceneObject): boolean =>
  isPlain(object.clipPath as SceneObject | undefined) &&
  !(object.isType('group') && (object as Group).getObjects().some((member) => !canMaskInSvg(member)));
