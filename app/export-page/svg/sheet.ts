import { isTiled, type SceneObject } from '@vantelle/canvas-engine';
import { touch } from '@vantelle/canvas-engine/lib/boxes';
import { Group, type TBBox } from '@vantelle/canvas-engine/scene';
import { reachOf } from './stand-ins.ts';

/** How large a page is in print: width and height as an SVG states them: "5in". */
export interface SvgSize {
  width: string;
  height: string;
  /** Whether the page covers the whole size, however its own shape differs; otherwise all of the page is in it. */
  fill?: boolean;
}

/** Pixels of a browser's inch. */
const SCREEN_INCH = 96;

/** Such pixels that a sheet may reach further than it says: browsers end them at whole ones. */
const ROUNDED = 2;

export const grown = ({ left, top, width, height }: TBBox, by: number): TBBox => ({
  left: left - by,
  top: top - by,
  width: width + 2 * by,
  height: height + 2 * by,
});

/**
 * What a sheet can show of a drawing, in page units: its view, and what is left beside that where the sheet has another
 * shape. Nothing beyond it is ever seen.
 */
export function sheetAround(view: TBBox, { width, height, fill }: SvgSize): TBBox {
  const across = parseFloat(width);
  const down = parseFloat(height);
  const scales = [across / view.width, down / view.height];
  const scale = fill ? Math.max(...scales) : Math.min(...scales);
  const beside = Math.max(across / scale - view.width, down / scale - view.height, 0) / 2;
  const pixel = (width.endsWith('in') ? 1 / SCREEN_INCH : 1) / scale;
  return grown(view, beside + ROUNDED * pixel);
}

function liesBeside(object: SceneObject, sheet: TBBox, isCut: boolean): boolean {
  if (isTiled(object)) return false;
  object.setCoords();
  const box = object.getBoundingRect();
  return !touch(box, sheet) && (isCut || !touch(grown(box, reachOf(object)), sheet));
}

/** Objects of which nothing can show on a sheet, in groups too. Machines that cut don't see what an object throws onto it. */
export const besideSheet = (objects: readonly SceneObject[], sheet: TBBox, isCut = false): SceneObject[] =>
  objects.flatMap((object) => {
    if (liesBeside(object, sheet, isCut)) return [object];
    return object instanceof Group && !isTiled(object) ? besideSheet(object.getObjects(), sheet, isCut) : [];
  });
