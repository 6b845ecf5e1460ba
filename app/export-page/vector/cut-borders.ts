import { area, contours, type Dot } from '@vantelle/design-format/collage/contours';
import { inherited, runStyle } from '../svg/run-style.ts';
import { FINEST, isHollow, isOutlined, isSeeThrough, shapesIn } from './cut-once.ts';
import { matrixTo, scaleOf } from './drawing.ts';
import { moved, pathSegments, type Segment } from './path-segments.ts';
import { shapePath } from './shape-path.ts';

/** Pixels along the longer side of a text whose border is followed, and the most to the millimetre. */
const LONGEST = 3000;
const FINE = 25;

/** Millimetres from which on a line round hollow letters is a piece with two edges: a narrower one is cut along its middle. */
const RING = 2;

interface Letters {
  data: string;
  /** From the units of the letters to those of their text. */
  matrix: DOMMatrix;
  outline: Segment[];
  width: number;
  join: CanvasLineJoin;
  mitre: number;
}

/** What a border goes round. */
function lettersOf(text: Element, shape: Element): Letters {
  const matrix = matrixTo(text, shape);
  const data = shapePath(shape) ?? '';
  return {
    data,
    matrix,
    outline: moved(pathSegments(data), matrix),
    width: runStyle(shape).strokeWidth,
    join: (inherited(shape, 'stroke-linejoin') ?? 'miter') as CanvasLineJoin,
    mitre: Number(inherited(shape, 'stroke-miterlimit') ?? 4),
  };
}

/**
 * The outer edge of letters with the border round them, and of the openings that it leaves, as path data. A unit has
 * `perUnit` millimetres; hollow letters are open but for their border.
 */
function edgeOf(letters: readonly Letters[], perUnit: number, areHollow: boolean): string {
  const reaches = letters.map(({ width, mitre, matrix: { a, b, c, d } }) => {
    return (width / 2) * Math.max(mitre, 2) * Math.max(Math.hypot(a, b), Math.hypot(c, d));
  });
  const margin = Math.max(...reaches);
  const numbers = letters.flatMap(({ outline }) => outline.flatMap(([, ...places]): number[] => places));
  const [left, right, top, bottom] = [0, 1].flatMap((axis) => {
    const places = numbers.filter((_value, at) => at % 2 === axis);
    const [least, most] = places.reduce(
      ([from, to], at) => [Math.min(from, at), Math.max(to, at)],
      [Infinity, -Infinity],
    );
    return [least - margin, most + margin];
  }) as [number, number, number, number];
  const width = right - left;
  const height = bottom - top;
  const scale = Math.min(LONGEST / Math.max(width, height), FINE * perUnit);
  const canvas = new OffscreenCanvas(Math.ceil(width * scale), Math.ceil(height * scale));
  const context = canvas.getContext('2d', { willReadFrequently: true })!;
  const toPixels = new DOMMatrix([scale, 0, 0, scale, -left * scale, -top * scale]);
  for (const { data: drawn, matrix, width: lineWidth, join: lineJoin, mitre: miterLimit } of letters) {
    const path = new Path2D(drawn);
    Object.assign(context, { lineWidth, lineJoin, miterLimit });
    context.setTransform(toPixels.multiply(matrix));
    if (!areHollow) context.fill(path);
    context.stroke(path);
    // A line that is wider than a letter's dot leaves a hole round it; one of pieces with round ends has none.
    context.lineCap = 'round';
    context.setLineDash([lineWidth, 0]);
    context.stroke(path);
    context.setLineDash([]);
  }
  const { data } = context.getImageData(0, 0, canvas.width, canvas.height);
  const values = new Float32Array(data.length / 4).map((_value, at) => data[4 * at + 3]! / 255);
  const place = ([x, y]: Dot): string =>
    [left + (x + 0.5) / scale, top + (y + 0.5) / scale].map((value) => value.toFixed(3)).join(' ');
  const crumb = ((FINEST * scale) / perUnit) ** 2;
  return contours({ width: canvas.width, height: canvas.height, values })
    .filter((loop) => area(loop) > crumb)
    .map((loop) => `M${loop.map(place).join('L')}Z`)
    .join('');
}

/**
 * Makes pieces of the borders round a text's letters, to be cut and laid below them: a machine follows the letters alone.
 * Hollow letters stay lines unless these are so wide that they are pieces themselves.
 */
export function cutBorders(root: Element, text: Element, unitsPerMm: number): void {
  const shapes = shapesIn(text).filter((shape) => !isSeeThrough(shape));
  const areHollow = shapes.every(isHollow);
  const finest = areHollow ? RING / 2 : FINEST;
  const perUnit = scaleOf(matrixTo(root, text)) / unitsPerMm;
  const outlined = shapes.filter(isOutlined);
  // A shadow repeats a border far below it: each counts where it is drawn last.
  const borders = Map.groupBy(
    outlined.toReversed(),
    (shape) => `${runStyle(shape).strokeWidth} ${runStyle(shape).stroke}`,
  );
  const pieces = [...borders.values()].toReversed().flatMap((around) => {
    const letters = around.map((shape) => lettersOf(text, shape)).filter(({ outline }) => outline.length);
    if (!letters.some(({ width, matrix }) => (width / 2) * scaleOf(matrix) * perUnit >= finest)) return [];
    const piece = document.createElementNS(text.namespaceURI, 'path');
    piece.setAttribute('d', edgeOf(letters, perUnit, areHollow));
    piece.setAttribute('fill', runStyle(around[0]!).stroke);
    piece.setAttribute('stroke', 'none');
    for (const shape of around) (shape as SVGElement).style.stroke = 'none';
    return piece;
  });
  // A finer line that is drawn on such a piece would cut it in two.
  if (areHollow && pieces.length) for (const shape of outlined) (shape as SVGElement).style.stroke = 'none';
  text.prepend(...pieces);
  // What has one colour in a text becomes one piece, which would hide a border of another colour between its parts.
  const colours = shapesIn(text).map((shape) => runStyle(shape).fill);
  const hiding = pieces.findLastIndex((_piece, at) => {
    const other = colours.findIndex((colour, above) => above > at && colour !== colours[at]);
    return other > 0 && other < pieces.length && colours.includes(colours[at]!, other);
  });
  text.before(...pieces.slice(0, hiding + 1));
}
