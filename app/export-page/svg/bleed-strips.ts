import type { SceneCanvas } from '@vantelle/canvas-engine';
import { overlap } from '@vantelle/canvas-engine/lib/boxes';
import { holding, type TBBox } from '@vantelle/canvas-engine/scene';
import { FAR } from './cut-to.ts';
import { goOn } from './going-on.ts';
import { restoreAll, type Restore, rewrite } from './own-writers.ts';
import { type Ending, HAIR, type Side, SIDES } from './page-ends.ts';

/** Pixels for each page unit at least: most pages have 150 units to the inch. */
const LEAST_SCALE = 2;

/** Browsers draw no longer pictures. */
const MOST_PIXELS = 30_000;

/** What lies over a page for its bleed. */
export interface BleedStrips {
  /** The strips as SVG pictures. */
  pictures: string;
  /** What shows of the page itself. It ends a hair below the strips. */
  rest: TBBox;
}

/** The page, grown on each side by what is answered for that. */
function pageGrown(canvas: SceneCanvas, by: (side: Side) => number): TBBox {
  const [left, right, top, bottom] = SIDES.map(by) as [number, number, number, number];
  const { qtv_canvas_width: width = 0, qtv_canvas_height: height = 0 } = canvas;
  return { left: -left, top: -top, width: width + left + right, height: height + top + bottom };
}

/** Where the strips lie. Those at the left and the right have the corners. */
function stripBoxes(canvas: SceneCanvas, sides: readonly Side[], margin: number): TBBox[] {
  const whole = pageGrown(canvas, () => margin);
  const between = pageGrown(canvas, (side) => (side.isAcross && sides.includes(side) ? 0 : margin));
  return sides.map(({ isAcross, isFirst }) => {
    const box = isAcross ? { ...whole, width: margin } : { ...between, height: margin };
    if (isFirst) return box;
    return isAcross
      ? { ...box, left: whole.left + whole.width - margin }
      : { ...box, top: whole.top + whole.height - margin };
  });
}

/** Leaves a strip clear where it lies on the page and something shows through: the two would darken each other. */
function leaveSolid(strip: HTMLCanvasElement, { left, top, width, height }: TBBox): void {
  const context = strip.getContext('2d')!;
  const shared = context.getImageData(left, top, width, height);
  for (let at = 3; at < shared.data.length; at += 4) if (shared.data[at]! < 255) shared.data[at] = 0;
  context.putImageData(shared, left, top);
}

/** A part of the page and its bleed as an SVG picture. */
function drawStrip(canvas: SceneCanvas, box: TBBox, rest: TBBox, scale: number): string {
  const [width, height] = [box.width, box.height].map((side) => Math.ceil(side * scale - 0.01)) as [
    number,
    number,
  ];
  // A surface leaves out a last pixel that isn't whole.
  const whole = { ...box, width: (width + 0.1) / scale, height: (height + 0.1) / scale };
  const strip = canvas.toCanvasElement(scale, whole);
  const shared = overlap(box, rest);
  const places = [shared.left - box.left, shared.top - box.top, shared.width, shared.height];
  const [left, top, across, down] = places.map((place) => Math.round(place * scale)) as [
    number,
    number,
    number,
    number,
  ];
  leaveSolid(strip, { left, top, width: across, height: down });
  const place = `x="${box.left}" y="${box.top}" width="${width / scale}" height="${height / scale}"`;
  return `<image ${place} preserveAspectRatio="none" xlink:href="${strip.toDataURL()}"></image>`;
}

/**
 * What a page shows over its bleed on sides where something ends: a strip of picture for each, from the page's edge on. In
 * it, everything goes on as itself as far as it reaches, and from there as its mirror image without its words. For print, a
 * page unit has so many `dots`.
 */
export function bleedStrips(
  canvas: SceneCanvas,
  endings: readonly Ending[],
  { bleed, dots = 0 }: { bleed: number; dots?: number },
): BleedStrips {
  const sides = SIDES.filter((side) => endings.some(({ ends }) => ends.some((end) => end.side === side)));
  const { width, height } = pageGrown(canvas, () => bleed);
  const scale = Math.min(Math.max(LEAST_SCALE, dots), MOST_PIXELS / Math.max(width, height));
  // Whole pixels, and one more: sheets are cut to size once they are printed.
  const margin = Math.ceil(bleed * scale + 1) / scale;
  const rest = pageGrown(canvas, (side) => (sides.includes(side) ? HAIR : FAR));
  const restore = restoreAll(endings.map(goOn));
  try {
    const pictures = holding(canvas, { overlayImage: undefined, skipOffscreen: false }, () =>
      stripBoxes(canvas, sides, margin).map((box) => drawStrip(canvas, box, rest, scale)),
    );
    return { pictures: pictures.join(''), rest };
  } finally {
    restore();
  }
}

/** Writes what ends at the page's edge as it is stretched over that. */
export const reachOver = ({ object, matrix }: Ending): Restore =>
  rewrite(object, (write) => `<g transform="matrix(${matrix.join(' ')})">${write()}</g>\n`);

/** Lays the strips over a written page. */
export function layOver(svg: string, { pictures, rest }: BleedStrips): string {
  if (!pictures) return svg;
  const { left, top, width, height } = rest;
  const place = `x="${left}" y="${top}" width="${width}" height="${height}"`;
  const opening = `<svg ${place} viewBox="${left} ${top} ${width} ${height}"><g>`;
  return svg
    .replace('</defs>', (end) => `${end}\n${opening}`)
    .replace(/<\/svg>\s*$/, () => `</g></svg>${pictures}</svg>`);
}
