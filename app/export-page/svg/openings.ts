import { type TBBox, util } from '@vantelle/canvas-engine/scene';
import type { Size } from '@vantelle/design-format';
import { matrixTo, scaleOf } from '../vector/drawing.ts';
import { shapePath } from '../vector/shape-path.ts';
import { isOpaque, surfaceOf } from './picture-files.ts';
import { grown } from './sheet.ts';

/** Letters reach out of their boxes by this share of their size. */
export const OVERHANG = 0.5;

/** The longest side of a drawn mask, in pixels: its edges lie beside what shows. */
const MOST = 512;

/** Shapes in the page through which a picture shows: an element with all that is in it. */
export interface Opening {
  shapes: SVGGraphicsElement;
  /** The way from the units within the element to the picture's pixels. */
  toPicture: DOMMatrix;
}

/** The upright box round a box that is moved so. */
export function moved({ left, top, width, height }: TBBox, matrix: DOMMatrix): TBBox {
  const corners = [0, 1, 2, 3].map((corner) =>
    matrix.transformPoint({ x: left + (corner % 2) * width, y: top + (corner > 1 ? height : 0) }),
  );
  return util.makeBoundingBoxFromPoints(corners);
}

/** Colours at an edge are mixed with those beside it: so much stays round what shows of a picture, in its pixels. */
export const rimOf = ({ width, height }: Size): number => 2 + 0.015 * Math.max(width, height);

const partsOf = <Kind extends Element>(shapes: Element, kind: string): Kind[] => [
  ...(shapes.matches(kind) ? [shapes as Kind] : []),
  ...shapes.querySelectorAll<Kind>(kind),
];

/** Where letters may paint, in the units of what they stand in. */
export function reachOf(element: SVGGraphicsElement): TBBox {
  const sizes = partsOf(element, 'text, tspan').map((text) => parseFloat(getComputedStyle(text).fontSize));
  const { x, y, width, height } = element.getBBox();
  return grown({ left: x, top: y, width, height }, OVERHANG * Math.max(0, ...sizes));
}

/** The box round what an opening lets through, in the picture's pixels. */
export const openingBox = ({ shapes, toPicture }: Opening): TBBox => moved(reachOf(shapes), toPicture);

/** Writing that stands as it is typed: one letter after the other, from left to right. */
const PLAIN = /^[\u0020-\u024f\u2010-\u2026]*$/;

/** Draws letters where the browser has them in an SVG; false for those that it sets otherwise on a canvas. */
function drawLetters(context: CanvasRenderingContext2D, run: SVGTextContentElement): boolean {
  const words = run.textContent;
  if (!words.trim()) return true;
  if (!PLAIN.test(words) || run.closest('[rotate], [textLength]')) return false;
  const { fontStyle, fontWeight, fontSize, fontFamily } = getComputedStyle(run);
  context.font = `${fontStyle} ${fontWeight} ${fontSize} ${fontFamily}`;
  const size = parseFloat(fontSize);
  const { x, y } = run.getStartPositionOfChar(0);
  const end = run.getEndPositionOfChar(run.getNumberOfChars() - 1);
  const isAlike =
    Math.abs(context.measureText(words).width - (end.x - x)) < 0.02 * size &&
    Math.abs(end.y - y) < 0.01 * size;
  if (!isAlike) return false;
  context.fillText(words, x, y);
  context.strokeText(words, x, y);
  return true;
}

function drawText(context: CanvasRenderingContext2D, text: SVGTextElement): void {
  const spans = [...text.querySelectorAll('tspan')].filter((span) => !span.querySelector('tspan'));
  const runs: SVGTextContentElement[] = spans.length ? spans : [text];
  if (runs.every((run) => drawLetters(context, run))) return;
  const { left, top, width, height } = reachOf(text);
  context.fillRect(left, top, width, height);
}

/** Draws what is let through, with a rim of so many of the picture's pixels. */
function drawOpening(
  context: CanvasRenderingContext2D,
  { shapes, toPicture }: Opening,
  ground: DOMMatrix,
  rim: number,
): void {
  for (const shape of partsOf<SVGGraphicsElement>(
    shapes,
    'path, rect, circle, ellipse, polygon, polyline, text',
  )) {
    const way = toPicture.multiply(matrixTo(shapes, shape));
    context.setTransform(ground.multiply(way));
    context.lineWidth = (2 * rim) / (scaleOf(way) || 1);
    if (shape instanceof SVGTextElement) {
      drawText(context, shape);
      continue;
    }
    const outline = new Path2D(shapePath(shape) ?? '');
    context.fill(outline, /evenodd/.test(shape.getAttribute('clip-rule') ?? '') ? 'evenodd' : 'nonzero');
    context.stroke(outline);
  }
}

/** What shows of a picture in one place: a box of its pixels, where each of these masks has an opening. */
export interface Sight {
  box: TBBox;
  masks: readonly Opening[][];
}

/** Draws one sight of a picture, solid where something of it shows. */
function drawSight(size: Size, { box, masks }: Sight, ground: DOMMatrix, rim: number): CanvasImageSource {
  const whole = surfaceOf(size.width, size.height);
  const { left, top, width, height } = grown(box, rim);
  whole.setTransform(ground);
  whole.fillRect(left, top, width, height);
  whole.resetTransform();
  whole.globalCompositeOperation = 'destination-in';
  for (const openings of masks) {
    const one = surfaceOf(size.width, size.height);
    one.lineJoin = 'round';
    for (const opening of openings) drawOpening(one, opening, ground, rim);
    whole.drawImage(one.canvas, 0, 0);
  }
  return whole.canvas;
}

/** A small picture over a part of a picture, solid where one of these sights shows it; undefined where that is everywhere. */
export function sightPicture(sights: readonly Sight[], part: TBBox, rim: number): string | undefined {
  const scale = Math.min(1, MOST / Math.max(part.width, part.height));
  const size = {
    width: Math.max(1, Math.round(part.width * scale)),
    height: Math.max(1, Math.round(part.height * scale)),
  };
  const ground = new DOMMatrix()
    .scale(size.width / part.width, size.height / part.height)
    .translate(-part.left, -part.top);
  const all = surfaceOf(size.width, size.height);
  for (const sight of sights) all.drawImage(drawSight(size, sight, ground, rim), 0, 0);
  return isOpaque(all) ? undefined : all.canvas.toDataURL();
}
