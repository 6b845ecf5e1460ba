import type { PathCommand } from './glyph-outlines.ts';

interface Point {
  x: number;
  y: number;
}

/** How many times as far as its sides a corner moves at most. */
const LONGEST = 4;

/** How many handles a step has before its end. */
const HANDLES = { M: 0, L: 0, Q: 1, C: 2, Z: -1 } as const;

/** The points of a step, its handles first. */
const pointsOf = ({ type, x = 0, y = 0, x1 = 0, y1 = 0, x2 = 0, y2 = 0 }: PathCommand): Point[] =>
  [
    { x: x1, y: y1 },
    { x: x2, y: y2 },
  ]
    .slice(0, Math.max(0, HANDLES[type]))
    .concat(HANDLES[type] < 0 ? [] : { x, y });

/** Twice the area within: less than nothing for a contour that goes the other way round. */
const areaOf = (points: readonly Point[]): number =>
  points.reduce((sum, { x, y }, at) => {
    const next = points[(at + 1) % points.length]!;
    return sum + x * next.y - next.x * y;
  }, 0);

/** The direction from a point to the nearest one beside it that lies elsewhere. */
function directionFrom(points: readonly Point[], at: number, step: 1 | -1): Point {
  const { x, y } = points[at]!;
  for (let away = 1; away < points.length; away++) {
    const other = points.at((at + step * away) % points.length)!;
    const length = Math.hypot(other.x - x, other.y - y);
    if (length > 1e-6) return { x: (other.x - x) / length, y: (other.y - y) / length };
  }
  return { x: 0, y: 0 };
}

/** Where a point comes to lie when both sides of its corner move out. */
function movedOut(points: readonly Point[], at: number, by: number): Point {
  const [back, on] = [directionFrom(points, at, -1), directionFrom(points, at, 1)];
  const opening = 1 - back.x * on.x - back.y * on.y;
  const share = by / Math.max(opening, 2 / LONGEST ** 2);
  const { x, y } = points[at]!;
  return { x: x + share * (on.y - back.y), y: y - share * (on.x - back.x) };
}

/** The outlines of a letter, further out by so much on all sides; its openings become smaller. */
export function thickerOutlines(commands: readonly PathCommand[], by: number): PathCommand[] {
  const begins = commands.flatMap(({ type }, at) => (type === 'M' ? at : []));
  const contours = begins.map((begin, at) => commands.slice(begin, begins[at + 1]));
  const points = contours.map((contour) => contour.flatMap(pointsOf));
  const outward = by * Math.sign(points.reduce((sum, contour) => sum + areaOf(contour), 0));
  return contours.flatMap((contour, index) => {
    const moved = points[index]!.map((_point, at) => movedOut(points[index]!, at, outward));
    return contour.map(({ type }): PathCommand => {
      if (type === 'Z') return { type };
      const [first, second] = moved.splice(0, HANDLES[type]);
      const end = moved.shift()!;
      return { type, x1: first?.x, y1: first?.y, x2: second?.x, y2: second?.y, x: end.x, y: end.y };
    });
  });
}
