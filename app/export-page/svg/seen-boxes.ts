import { isText, isTiled, type SceneObject, textBoxSize } from '@vantelle/canvas-engine';
import { overlap } from '@vantelle/canvas-engine/lib/boxes';
import { Color, Group, Point, type TBBox, type TMat2D, util } from '@vantelle/canvas-engine/scene';
import { everyObject } from './own-writers.ts';

/** Whether an object is letters, or a photo in the shape of letters. */
export const isLettering = (object: SceneObject): boolean =>
  isText(object) || (!!object.clipPath && everyObject([object.clipPath as SceneObject]).some(isText));

/** Whether an outline shows. Older designs keep the width of one whose colour they have taken away. */
export const isOutlined = ({ stroke, strokeWidth }: SceneObject): boolean =>
  !!strokeWidth && !!stroke && (typeof stroke !== 'string' || new Color(stroke).getAlpha() > 0);

/** The box round an object's form without its outline, moved by a matrix. A text may have a box of its own behind it. */
function bareBox(object: SceneObject, matrix: TMat2D): TBBox {
  const { width, height } = textBoxSize(object) ?? object;
  const corners = [0, 1, 2, 3].map((corner) =>
    new Point(((corner % 2) - 0.5) * width, (corner > 1 ? 0.5 : -0.5) * height).transform(matrix),
  );
  return util.makeBoundingBoxFromPoints(corners);
}

/** The upright box on the page that an object would fill if nothing cut it. */
export function paintedBox(object: SceneObject): TBBox {
  object.setCoords();
  return isOutlined(object) || object instanceof Group
    ? object.getBoundingRect()
    : bareBox(object, object.calcTransformMatrix());
}

/** Where a cut-out of an object lies on the page: it cuts with its form, whatever outline it has. */
export function cutOutBox(cutOut: SceneObject, object: SceneObject): TBBox {
  const own = cutOut.calcTransformMatrix();
  return bareBox(
    cutOut,
    cutOut.absolutePositioned ? own : util.multiplyTransformMatrices(object.calcTransformMatrix(), own),
  );
}

/** The upright boxes on the page in which something of an object shows: one for each part of a group that is `wanted`. */
export function seenBoxes(object: SceneObject, wanted: (part: SceneObject) => boolean): TBBox[] {
  if (!object.visible || !wanted(object)) return [];
  const parts = object instanceof Group && !isTiled(object) ? object.getObjects() : [];
  const boxes = parts.length ? parts.flatMap((part) => seenBoxes(part, wanted)) : [paintedBox(object)];
  const cutOut = object.clipPath as SceneObject | undefined;
  if (!cutOut || cutOut.inverted) return boxes;
  const cut = cutOutBox(cutOut, object);
  return boxes.map((box) => overlap(box, cut)).filter(({ width, height }) => width > 0 && height > 0);
}
