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

/** Leaves a part of a strip clear where something shows through: it would darken the same colours below it. */
function leaveSolid(strip: HTMLCanvasElement, { left, top, width, height }: TBBox, scale: number): void {
  const pixels = [left, top, width, height].map((length) => Math.round(length * scale));
  const [x, y, across, down] = pixels as [number, number, number, number];
  if (!across || !down) return;
  const context = strip.getContext('2d')!;
  const part = context.getImageData(x, y, across, down);
  for (let at = 3; at < part.data.length; at += 4) if (part.data[at]! < 255) part.data[at] = 0;
  context.putImageData(part, x, y);
}

/** A part of the page and its bleed as an SVG picture. In the boxes `below`, something shows the same below it. */
function drawStrip(canvas: SceneCanvas, box: TBBox, below: readonly TBBox[], scale: number): string {
  const wholePixels = (length: number): number => Math.ceil(length * scale - 0.01) / scale;
  const [width, height] = [wholePixels(box.width), wholePixels(box.height)];
  // A surface would leave out a last pixel that lacks a crumb.
  const crumb = 0.1 / scale;
  const strip = canvas.toCanvasElement(scale, { ...box, width: width + crumb, height: height + crumb });
  for (const other of below) {
    const { left, top, ...shared } = overlap(box, other);
    leaveSolid(strip, { ...shared, left: left - box.left, top: top - box.top }, scale);
  }
  const place = `x="${box.left}" y="${box.top}" width="${width}" height="${height}"`;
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
      stripBoxes(canvas, sides, margin).map((box, index, boxes) =>
        drawStrip(canvas, box, [rest, ...boxes.slice(0, index)], scale),
      ),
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
