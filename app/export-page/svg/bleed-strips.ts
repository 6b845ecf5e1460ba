import type { SceneCanvas } from '@vantelle/canvas-engine';
import { overlap } from '@vantelle/canvas-engine/lib/boxes';
import { holding, type TBBox } from '@vantelle/canvas-engine/scene';
import { withoutGround } from '../drawn-page.ts';
import { goOn } from './going-on.ts';
import { type Restore, restoreAll, rewrite } from './own-writers.ts';
import { type EdgeObject, HAIR, type Side, SIDES } from './page-ends.ts';
import { fileOf, isOpaque, surfaceOf } from './picture-files.ts';
import { besideSheet, grown } from './sheet.ts';
import { boxOf, reachOf } from './stand-ins.ts';

type Context = CanvasRenderingContext2D;

/** Pixels for each page unit at least: most pages have 150 units to the inch. */
const LEAST_SCALE = 2;

/** Browsers draw no longer pictures. */
const MOST_PIXELS = 30_000;

/** A picture with more pixels takes long. Posters are looked at from farther away. */
const MOST_IN_ONE = 8e6;

/** What a page needs to be written with its bleed. */
export interface Bleed {
  /** SVG pictures that lie over the page. */
  strips: string;
  /** Puts back how what ends at the page's edge is written. */
  restore: Restore[];
}

/** The page, grown on each side by what is answered for that. */
function pageGrown(canvas: SceneCanvas, by: (side: Side) => number): TBBox {
  const [left, right, top, bottom] = SIDES.map(by) as [number, number, number, number];
  const { qtv_canvas_width: width = 0, qtv_canvas_height: height = 0 } = canvas;
  return { left: -left, top: -top, width: width + left + right, height: height + top + bottom };
}

/** Where the strips lie. Those at the left and the right have the corners, and the others reach a hair over them. */
function stripBoxes(canvas: SceneCanvas, sides: readonly Side[], margin: number): TBBox[] {
  const whole = pageGrown(canvas, () => margin);
  const between = pageGrown(canvas, (side) => (side.isAcross && sides.includes(side) ? HAIR : margin));
  return sides.map(({ isAcross, isFirst }) => {
    const box = isAcross ? { ...whole, width: margin } : { ...between, height: margin };
    if (isFirst) return box;
    return isAcross
      ? { ...box, left: whole.left + whole.width - margin }
      : { ...box, top: whole.top + whole.height - margin };
  });
}

/** How far from what stands on the page something of it may show: its shadow, for one. */
const farthestReach = (canvas: SceneCanvas): number =>
  Math.max(0, ...canvas.getObjects().map(reachOf).filter(Number.isFinite));

/** Draws a part of a whole. Browsers leave out the shadow of a picture beside the surface, so that has room around. */
function drawPart(canvas: SceneCanvas, box: TBBox, whole: TBBox, scale: number): Context {
  const [width, height] = [box.width, box.height].map((length) => Math.ceil(length * scale - 0.01));
  const part = surfaceOf(width!, height!);
  const room = Math.ceil(farthestReach(canvas) * scale + 1) / scale;
  // A surface would leave out a last pixel that lacks a crumb.
  const area = overlap(grown(box, room), grown(whole, 1 / scale));
  const [x, y] = [area.left - box.left, area.top - box.top].map((length) => Math.round(length * scale));
  part.drawImage(canvas.toCanvasElement(scale, area), x!, y!);
  return part;
}

/** A drawn part of the page as an SVG picture in its place. */
function pictureOf(
  { canvas }: Context,
  { left, top }: TBBox,
  scale: number,
  file = canvas.toDataURL(),
): string {
  const place = `x="${left}" y="${top}" width="${canvas.width / scale}" height="${canvas.height / scale}"`;
  return `<image ${place} preserveAspectRatio="none" xlink:href="${file}"></image>`;
}

/** Leaves a strip clear where something shows through: it would darken what lies below it. */
function leaveSolid(strip: Context): void {
  const { width, height } = strip.canvas;
  const image = strip.getImageData(0, 0, width, height);
  for (let at = 3; at < image.data.length; at += 4) if (image.data[at]! < 255) image.data[at] = 0;
  strip.putImageData(image, 0, 0);
}

/** Writes what ends at the page's edge as it is stretched over that. */
const reachOver = ({ object, matrix }: EdgeObject): Restore =>
  rewrite(object, (write) => `<g transform="matrix(${matrix.join(' ')})">${write()}</g>\n`);

/**
 * Gives a page a strip of picture over its bleed on each side where something ends, from the page's edge on. In it,
 * everything goes on as itself as far as it reaches, and from there as its mirror image without its words. Where the paper
 * shows through, two drawings side by side would show a line: there, a thing that can be seen through is one picture with
 * its bleed. For print, a page unit has so many `dots`.
 */
export function drawBleed(
  canvas: SceneCanvas,
  endings: readonly EdgeObject[],
  { bleed, dots = 0 }: { bleed: number; dots?: number },
): Bleed {
  const sides = SIDES.filter((side) => endings.some(({ ends }) => ends.some((end) => end.side === side)));
  const { width, height } = pageGrown(canvas, () => bleed + farthestReach(canvas));
  const scale = Math.min(Math.max(LEAST_SCALE, dots), MOST_PIXELS / Math.max(width, height));
  // Whole pixels, and one more: sheets are cut to size once they are printed.
  const margin = Math.ceil(bleed * scale + 1) / scale;
  const whole = pageGrown(canvas, () => margin);
  const inOnePicture = ({ object }: EdgeObject): Restore => {
    const { opacity } = object;
    const box = overlap(grown(boxOf(object, canvas, margin), margin), whole);
    const fitting = Math.min(scale, Math.sqrt(MOST_IN_ONE / (box.width * box.height)));
    const draw = () => holding(object, { opacity: 1 }, () => drawPart(canvas, box, whole, fitting));
    const drawn = withoutGround(canvas, () => holding(canvas, { _objects: [object] }, draw));
    const picture = `<g opacity="${opacity}">${pictureOf(drawn, box, fitting, fileOf(drawn.canvas))}</g>\n`;
    return rewrite(object, () => picture);
  };
  const stopGoingOn = restoreAll(endings.map(goOn));
  try {
    return holding(canvas, { overlayImage: undefined, skipOffscreen: false }, () => {
      const boxes = stripBoxes(canvas, sides, margin);
      const strips = boxes.map((box) => {
        // What goes on reaches as far as the bleed.
        const beside = new Set(besideSheet(canvas.getObjects(), grown(box, margin)));
        const _objects = canvas.getObjects().filter((object) => !beside.has(object));
        return holding(canvas, { _objects }, () => drawPart(canvas, box, whole, scale));
      });
      const isSolid = strips.every((strip) => isOpaque(strip));
      if (!isSolid) strips.forEach(leaveSolid);
      return {
        strips: strips.map((strip, index) => pictureOf(strip, boxes[index]!, scale)).join(''),
        restore: endings.map((ending) =>
          !isSolid && ending.ends.some(({ isFaint }) => isFaint) ? inOnePicture(ending) : reachOver(ending),
        ),
      };
    });
  } finally {
    stopGoingOn();
  }
}
