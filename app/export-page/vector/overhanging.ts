import { isTiled, type SceneObject } from '@vantelle/canvas-engine';
import { FabricImage, Group, Path, Point, type TBBox, Textbox, util } from '@vantelle/canvas-engine/scene';
import { drawnPage } from '../drawn-page.ts';
import { isHole } from './cut-holes.ts';
import { shapePath } from './shape-path.ts';

/** Page units by which things may reach over the canvas and still end at the page's edge. */
export interface EdgeSlack {
  across: number;
  down: number;
}

/** The boxes round the outlines of texts: the swashes of a script reach far beyond its lines. */
type Letters = ReadonlyMap<SceneObject, TBBox>;

/** The outline of a shape round its middle; undefined for one without. */
function outlineOf(shape: SceneObject): Path | undefined {
  if (shape instanceof Path) return shape;
  const drawing = document.createElementNS('http://www.w3.org/2000/svg', 'svg');
  drawing.innerHTML = shape._toSVG().join('').replace('COMMON_PARTS', '');
  const data = drawing.firstElementChild && shapePath(drawing.firstElementChild);
  return data ? Object.assign(new Path(data), { pathOffset: new Point() }) : undefined;
}

/** The box round the outline of a shape that is turned: the corners of its own box may be empty. */
function turnedBox(shape: SceneObject): TBBox {
  const outline = outlineOf(shape);
  if (!outline) return shape.getBoundingRect();
  const path = util.transformPath(outline.path, shape.calcTransformMatrix(), outline.pathOffset);
  const { x, y } = shape.getObjectScaling();
  const strokeWidth = shape.strokeWidth * (shape.strokeUniform ? 1 : Math.max(x, y));
  return new Path(path, { strokeWidth }).getBoundingRect();
}

/** The box round an element: that of a text is often wider than its lines. */
function ownBox(object: SceneObject): TBBox {
  if (!(object instanceof Textbox))
    return object.getTotalAngle() % 90 === 0 ? object.getBoundingRect() : turnedBox(object);
  const { width, height, textLines } = object;
  const starts = textLines.map((_line, at) => object._getLineLeftOffset(at) - width / 2);
  const ends = starts.map((start, at) => start + object.getLineWidth(at));
  const matrix = object.calcTransformMatrix();
  return util.makeBoundingBoxFromPoints(
    [Math.min(...starts), Math.max(...ends)].flatMap((x) =>
      [-height / 2, height / 2].map((y) => new Point(x, y).transform(matrix)),
    ),
  );
}

/** The boxes round what is cut of an element. */
function cutBoxes(object: SceneObject, letters: Letters): TBBox[] {
  if (!object.visible || object.opacity === 0 || object instanceof FabricImage || isTiled(object)) return [];
  if (isHole(object)) return [];
  object.setCoords();
  if (object instanceof Group) return object.getObjects().flatMap((member) => cutBoxes(member, letters));
  return [letters.get(object) ?? ownBox(object)];
}

/** How many things reach over the page's edge, where the board cuts them off and a machine doesn't. */
export function countOverhanging(letters: Letters, { across, down }: EdgeSlack): number {
  const page = drawnPage();
  const { qtv_canvas_width: right = 0, qtv_canvas_height: bottom = 0 } = page;
  const isOnPage = ({ left, top, width, height }: TBBox): boolean =>
    left + width > 0 && top + height > 0 && left < right && top < bottom;
  const isBeyond = ({ left, top, width, height }: TBBox): boolean =>
    Math.max(-left, left + width - right) > across || Math.max(-top, top + height - bottom) > down;
  // What lies beside the page with its whole box isn't in the file.
  return page
    .getObjects()
    .filter((object) => cutBoxes(object, letters).some(isBeyond) && isOnPage(object.getBoundingRect()))
    .length;
}
