import { circ, p, points, radians, taper, TAU, times, type Point } from '../drawing-kit/index.ts';
import { INK } from '../palette.ts';

/** A line with its greatest width, and the drop that may hang at its end. */
export interface Stroke {
  line: readonly Point[];
  width: number;
  drop?: number;
}

const STEP = 2;

/**
 * A line whose bend grows and eases evenly, as a practised hand draws it. Each leg is a length and how many degrees per
 * unit the line turns at its end, clockwise.
 */
export function scroll(from: Point, heading: number, legs: string): Point[] {
  const line: Point[] = [from];
  let [[x, y], way, bend] = [from, heading, 0];
  for (const [length, end] of points(legs)) {
    const steps = Math.round(length / STEP);
    const more = (end - bend) / steps;
    for (let step = 0; step < steps; step++) {
      bend += more;
      way += bend * STEP;
      x += Math.cos(radians(way)) * STEP;
      y += Math.sin(radians(way)) * STEP;
      line.push([x, y]);
    }
  }
  return line;
}

/** A scroll that leaves another line at a share of its way, so many degrees aside. */
export function offshoot(line: readonly Point[], share: number, aside: number, legs: string): Point[] {
  const at = Math.round(share * (line.length - 2));
  const [x, y] = line[at]!;
  const [toX, toY] = line[at + 1]!;
  return scroll([x, y], (Math.atan2(toY - y, toX - x) * 180) / Math.PI + aside, legs);
}

type Move = (point: Point) => Point;

const withCopy =
  (move: Move) =>
  (strokes: readonly Stroke[]): Stroke[] => [
    ...strokes,
    ...strokes.map((stroke) => ({ ...stroke, line: stroke.line.map(move) })),
  ];

/** Strokes with their image on the other side of the upright, of the level or of the falling axis, or turned half round. */
export const besides = withCopy(([x, y]) => [-x, y]);
export const below = withCopy(([x, y]) => [x, -y]);
export const across = withCopy(([x, y]) => [y, x]);
export const opposite = withCopy(([x, y]) => [-x, -y]);

/** So many images of strokes, turned round the origin. */
export const round = (count: number, strokes: readonly Stroke[]): Stroke[] =>
  times(count, (i) => {
    const cos = Math.cos((i * TAU) / count);
    const sin = Math.sin((i * TAU) / count);
    const turned: Move = ([x, y]) => [x * cos - y * sin, x * sin + y * cos];
    return strokes.map((stroke) => ({ ...stroke, line: stroke.line.map(turned) }));
  }).flat();

/** How full a stroke is on its way: a pen's swells softly, a blade's is broad early and ends in a sharp point. */
const penned = (t: number): number => 0.2 + 0.8 * Math.sin(Math.PI * t ** 0.85) ** 1.3;
const bladed = (t: number): number =>
  t < 0.35 ? Math.sin((Math.PI * t) / 0.7) : 1 - ((t - 0.35) / 0.65) ** 1.5;

function fitted(
  strokes: readonly Stroke[],
  [width, height]: Point,
  profile: (t: number) => number,
  fill: string,
): string {
  const edge = strokes.flatMap(({ line, width, drop = 0 }) => {
    const last = line.length - 1;
    return line.map(
      ([x, y], i) => [x, y, Math.max((width / 2) * profile(i / last), i === last ? drop : 0)] as const,
    );
  });
  const left = Math.min(...edge.map(([x, , r]) => x - r));
  const right = Math.max(...edge.map(([x, , r]) => x + r));
  const top = Math.min(...edge.map(([, y, r]) => y - r));
  const bottom = Math.max(...edge.map(([, y, r]) => y + r));
  const scale = Math.min((width - 6) / (right - left), (height - 6) / (bottom - top));
  const place: Move = ([x, y]) => [
    width / 2 + (x - (left + right) / 2) * scale,
    height / 2 + (y - (top + bottom) / 2) * scale,
  ];
  return strokes
    .map(({ line, width, drop }) => {
      const placed = line.map(place);
      const end = drop ? p(circ(...placed.at(-1)!, drop * scale), fill) : '';
      return p(taper(placed, width * scale, profile), fill) + end;
    })
    .join('');
}

/** Strokes of a pen, as large as the box lets them be. */
export const flourish = (strokes: readonly Stroke[], box: Point = [100, 100], fill: string = INK): string =>
  fitted(strokes, box, penned, fill);

/** Strokes with sharp points, as large as the box lets them be. */
export const blades = (strokes: readonly Stroke[], box: Point = [100, 100], fill: string = INK): string =>
  fitted(strokes, box, bladed, fill);

/** An arc of an ellipse round the origin, in degrees. */
export const oval = (rx: number, ry: number, from: number, to: number): Point[] =>
  times(40, (i) => {
    const angle = radians(from + ((to - from) * i) / 39);
    return [rx * Math.cos(angle), ry * Math.sin(angle)];
  });
