import { attr, type SceneObject, stylePasses } from '@vantelle/canvas-engine';
import { Color, type Point, type Shadow, util } from '@vantelle/canvas-engine/scene';
import { isCovered, withFill } from './covered-fills.ts';
import { replaceWriter, type Restore, rewriteAlone } from './own-writers.ts';
import { type Fall, BOX_OVERHANG, softShadow } from './soft-shadows.ts';
import { lettersReach } from './stand-ins.ts';

/** A blur ends this many deviations away. */
const BLUR_END = 3;

/** The canvas blurs alike in all directions and casts along the page's axes, whatever the object's or its group's. */
function fallOf(object: SceneObject, { nonScaling, blur, offsetX, offsetY }: Shadow, colour: Color): Fall {
  const { x, y } = nonScaling ? { x: 1, y: 1 } : object.getObjectScaling();
  return { blur: (blur * (x + y)) / 4, right: offsetX * x, below: offsetY * y, colour: colour.toRgba() };
}

const MERGED =
  '<feMerge><feMergeNode></feMergeNode><feMergeNode in="SourceGraphic"></feMergeNode></feMerge>\n';

/** The filter that puts an object, as it is drawn among its neighbours, on its shadow, or leaves the shadow alone. */
function filterSvg(
  id: string,
  object: SceneObject,
  { blur, right, below, colour }: Fall,
  isAlone: boolean,
): string {
  const around = object.group?.calcTransformMatrix() ?? ([1, 0, 0, 1, 0, 0] as const);
  const { scaleX, scaleY } = util.qrDecompose(around);
  const across = blur / Math.abs(scaleX || 1);
  const down = blur / Math.abs(scaleY || 1);
  const [a, b, c, d] = util.invertTransform(around);
  const paint = new Color(colour);
  const offset = { x: a * right + c * below, y: b * right + d * below };

  const box = util.makeBoundingBoxFromPoints(Object.values(object.calcACoords()));
  const scale = Math.max(...Object.values(object.getObjectScaling()));
  const margin = (object.strokeWidth + lettersReach(object)) * scale;
  const reachX = margin + BLUR_END * across + Math.abs(offset.x) + BOX_OVERHANG * box.width;
  const reachY = margin + BLUR_END * down + Math.abs(offset.y) + BOX_OVERHANG * box.height;
  return `<filter id="${id}" filterUnits="userSpaceOnUse" color-interpolation-filters="sRGB" x="${box.left - reachX}" y="${box.top - reachY}" width="${box.width + 2 * reachX}" height="${box.height + 2 * reachY}">
<feGaussianBlur in="SourceAlpha" stdDeviation="${across} ${down}"></feGaussianBlur>
<feOffset dx="${offset.x}" dy="${offset.y}" result="cast"></feOffset>
<feFlood flood-color="${attr(paint.toRgb())}" flood-opacity="${paint.getAlpha()}"></feFlood>
<feComposite in2="cast" operator="in"></feComposite>
${isAlone ? '' : MERGED}</filter>
`;
}

/** An object below which its shadow lies as a picture. What blends inside it doesn't blend with the shadow. */
const onPicture = (shadow: string, markup: string): string =>
  shadow + (markup.includes('mix-blend-mode') ? `<g style="isolation:isolate">${markup}</g>\n` : markup);

/** A shadow as a picture, where it can be one, and the middle of the object that cast it. */
interface CastPicture {
  picture: string | undefined;
  centre: Point;
}

/** Makes each shadow's picture once: a glow is the same shadow twice, and tiles have the same one in other places. */
function shadowPictures(dots: number) {
  const made = new Map<Shadow, CastPicture>();
  return (object: SceneObject, shadow: Shadow, fall: Fall): string | undefined => {
    const centre = object.getRelativeCenterPoint();
    const known = made.get(shadow);
    if (known?.centre.eq(centre)) return known.picture;
    // A mask that stays on the page leaves another part of each tile.
    if (known && !object.clipPath?.absolutePositioned) {
      const { x, y } = centre.subtract(known.centre);
      return known.picture && `<g transform="matrix(1 0 0 1 ${x} ${y})">${known.picture}</g>\n`;
    }
    const picture = softShadow(object, fall, dots);
    made.set(shadow, { picture, centre });
    return picture;
  };
}

/**
 * Lets shadows fall as on the canvas: behind all of an object, once its masks have cut it. The scene library puts them
 * on the parts of its markup, where masks and crops take them away and a frame throws its own onto the picture. Those
 * that would be printed with more than enough `dots` for a page unit become pictures.
 */
export function castShadows(objects: readonly SceneObject[], dots = 0): Restore[] {
  let count = 0;
  const pictureOf = shadowPictures(dots);
  return objects
    .filter((object) => object.visible && (object.shadow || stylePasses(object).length > 0))
    .flatMap((object) => {
      let colour = new Color(object.shadow?.color);
      // The library asks while the shadow has the opacity that it is drawn with.
      const noFilter = () => {
        colour = new Color(object.shadow?.color);
        return '';
      };
      const cast = (write: () => string): string => {
        const markup = write();
        if (!object.shadow) return markup;
        const fall = fallOf(object, object.shadow, colour);
        const picture = pictureOf(object, object.shadow, fall);
        if (picture) return onPicture(picture, markup);
        const id = `SHADOW_${count++}`;
        const filtered = (drawing: string, isAlone = false): string =>
          `${filterSvg(id, object, fall, isAlone)}<g style="filter: url(#${id})">${drawing}</g>\n`;
        return isCovered(object) ? filtered(withFill(object, write), true) + markup : filtered(markup);
      };
      return [replaceWriter(object, 'getSvgFilter', noFilter), rewriteAlone(object, cast)];
    });
}
