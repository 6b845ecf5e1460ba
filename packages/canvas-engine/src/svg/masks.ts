import type { SceneObject } from '../contracts.ts';
import { isText } from '../element-record.ts';

/** Whether an SVG can cut an object out as the canvas does. Texts and inverted masks can't: such an object goes in as a picture. */
export const canMaskInSvg = ({ clipPath }: SceneObject): boolean =>
  !clipPath || !(clipPath.inverted || isText(clipPath));
