import { maskBelow, type SceneObject } from '@vantelle/canvas-engine';
import { holding, Point } from '@vantelle/canvas-engine/scene';
import type { Size } from '@vantelle/design-format';
import { drawnPage, withoutGround } from '../drawn-page.ts';
import { cutTo, FAR } from './cut-to.ts';
import { type Restore, rewriteAlone } from './own-writers.ts';
import { surfaceOf } from './picture-files.ts';
import { isLettering, isOutlined } from './seen-boxes.ts';
import { type Box, boxOf } from './stand-ins.ts';

/** Pixels along the longer side of the drawing that tells whether a photo covers what lies below it. */
const SIDE = 400;

/** From here on, a pixel is full. The photo's own edges may be a little soft. */
const MOSTLY = 128;
const FULL = 250;

/** How solid each pixel of a drawing is. */
function alphasOf(context: CanvasRenderingContext2D): Uint8ClampedArray {
  const { width, height } = context.canvas;
  return context.getImageData(0, 0, width, height).data.filter((_, at) => at % 4 === 3);
}

/** An object as the page draws it when nothing cuts it. */
function drawnAlone(object: SceneObject, box: Box, paint: object): CanvasRenderingContext2D {
  const page = drawnPage();
  const scale = SIDE / Math.max(box.width, box.height);
  const draw = () => page.toCanvasElement(scale, { ...box });
  const drawn = withoutGround(page, () =>
    holding(page, { _objects: [object] }, () => holding(object, { clipPath: undefined, ...paint }, draw)),
  );
  return drawn.getContext('2d')!;
}

/** How far a fill reaches below the edge of a photo that ends on it, in page units: a light line would show between them. */
const UNDER = 0.5;

/** The outline of a picture on the page, a little within its edge. */
function outlineOf(picture: SceneObject): string {
  const { x: across, y: down } = picture.getTotalObjectScaling();
  const right = picture.width / 2 - UNDER / Math.abs(across);
  const bottom = picture.height / 2 - UNDER / Math.abs(down);
  const matrix = picture.calcTransformMatrix();
  const corners = [
    [-right, -bottom],
    [right, -bottom],
    [right, bottom],
    [-right, bottom],
  ] as const;
  const places = corners.map(([x, y]) => new Point(x, y).transform(matrix));
  return `M${places.map(({ x, y }) => `${x} ${y}`).join('L')}Z`;
}

/** How solid the inside of an outline is in each pixel of a drawing that shows a box of the page. */
function alphasWithin(outline: string, box: Box, { width, height }: Size): Uint8ClampedArray {
  const context = surfaceOf(width, height);
  context.scale(width / box.width, height / box.height);
  context.translate(-box.left, -box.top);
  context.fill(new Path2D(outline));
  return alphasOf(context);
}

/** Where nothing of a fill can be seen through the picture that it cuts out. */
type Cover = 'everywhere' | 'nowhere' | { within: string };

function coverOf(picture: SceneObject, mask: SceneObject, bleed: number): Cover {
  if (picture.globalCompositeOperation !== 'source-over') return 'nowhere';
  // What ends at the page's edge goes on over the bleed by itself, but for photos in letters.
  const box = boxOf(mask, drawnPage(), isLettering(picture) ? bleed : 0);
  const form = drawnAlone(mask, box, { fill: '#000000', stroke: null, shadow: null, qtvStyles: {} });
  const photo = alphasOf(drawnAlone(picture, box, { shadow: null }));
  const isHidden = (alpha: number, at: number): boolean => alpha < MOSTLY || photo[at]! >= FULL;
  const alphas = alphasOf(form);
  if (alphas.every(isHidden)) return 'everywhere';
  // An outline hides the edge of the fill.
  if (isOutlined(mask)) return 'nowhere';
  const outline = outlineOf(picture);
  const inside = alphasWithin(outline, box, form.canvas);
  const isHiddenThere = alphas.every((alpha, at) => inside[at]! < FULL || isHidden(alpha, at));
  return isHiddenThere ? { within: outline } : 'nowhere';
}

const covered = new WeakSet<SceneObject>();

/** Whether an object is written without some or all of its fill, but with all that this casts and is outlined with. */
export const isCovered = (object: SceneObject): boolean => covered.has(object);

/** Runs a step while a covered object writes its fill, too. */
export function withFill<Result>(object: SceneObject, step: () => Result): Result {
  covered.delete(object);
  try {
    return step();
  } finally {
    covered.add(object);
  }
}

const FILLS = /(?<=[" ;])fill: [^;"]*/g;

const EVERYWHERE = `M${-FAR} ${-FAR}H${FAR}V${FAR}H${-FAR}Z`;

/** The text or shape that cuts a picture out and lies below that. */
function formBelow(picture: SceneObject, objects: readonly SceneObject[]): SceneObject | undefined {
  const { clipPath, visible } = picture;
  const mask = visible && clipPath && !clipPath.inverted && !clipPath.clipPath ? maskBelow(picture) : null;
  if (!mask?.visible || !mask.hasFill() || mask.isType('group')) return undefined;
  return objects.indexOf(mask) < objects.indexOf(picture) ? mask : undefined;
}

/**
 * Leaves out the letters and shapes that a photo covers with the very same form, or the part of them that it covers: along
 * their soft edges, a rim of them would show. The words stay in the form.
 */
export const leaveOutCoveredFills = (objects: readonly SceneObject[], bleed: number): Restore[] =>
  objects.flatMap((picture, index) => {
    const mask = formBelow(picture, objects);
    const cover = mask ? coverOf(picture, mask, bleed) : 'nowhere';
    if (!mask || cover === 'nowhere') return [];
    const { fill } = mask;
    covered.add(mask);
    const restore = rewriteAlone(mask, (write) => {
      const markup = write();
      // Its glow has a colour of its own.
      if (!isCovered(mask) || mask.fill !== fill) return markup;
      return cover === 'everywhere'
        ? markup.replace(FILLS, 'fill: none')
        : cutTo(EVERYWHERE + cover.within, markup, `COVERED_${index}`);
    });
    return [
      () => {
        restore();
        covered.delete(mask);
      },
    ];
  });
