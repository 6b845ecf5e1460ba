import { isTiled, type SceneObject } from '@vantelle/canvas-engine';
import { touch } from '@vantelle/canvas-engine/lib/boxes';
import { Group, type TBBox } from '@vantelle/canvas-engine/scene';
import { MARK_ZONE } from '@vantelle/design-format';
import { reachOf } from './stand-ins.ts';

/** How large a page is in print: width and height as an SVG states them: "5in". */
export interface SvgSize {
  width: string;
  height: string;
  /** Whether the page covers the whole size, however its own shape differs; otherwise all of the page is in it. */
  fill?: boolean;
}

/** Pixels of a browser's inch, for drawings that have no size in print. */
const SCREEN_INCH = 96;

export const grown = ({ left, top, width, height }: TBBox, by: number): TBBox => ({
  left: left - by,
  top: top - by,
  width: width + 2 * by,
  height: height + 2 * by,
});

/**
 * What a sheet can show of a drawing, in page units: its view, what is left beside that where the sheet has another shape,
 * and the margin that trim marks take. There, a print shop finds colour to cut through; nothing beyond it is ever seen.
 */
export function sheetAround(view: TBBox, { width, height, fill }: SvgSize): TBBox {
  const [across, down] = [parseFloat(width), parseFloat(height)];
  const scales = [across / view.width, down / view.height];
  const scale = fill ? Math.max(...scales) : Math.min(...scales);
  const beside = Math.max(across / scale - view.width, down / scale - view.height, 0) / 2;
  const inch = (width.endsWith('in') ? 1 : SCREEN_INCH) / scale;
  return grown(view, beside + MARK_ZONE * inch);
}

function liesBeside(object: SceneObject, sheet: TBBox): boolean {
  if (isTiled(object)) return false;
  object.setCoords();
  const box = object.getBoundingRect();
  return !touch(box, sheet) && !touch(grown(box, reachOf(object)), sheet);
}

/** Objects of which nothing can show on a sheet, in groups too. */
export const besideSheet = (objects: readonly SceneObject[], sheet: TBBox): SceneObject[] =>
  objects.flatMap((object) => {
    if (liesBeside(object, sheet)) return [object];
    return object instanceof Group && !isTiled(object) ? besideSheet(object.getObjects(), sheet) : [];
  });
