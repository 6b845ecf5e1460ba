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

const isWithin = ({ x, y }: Point, contour: readonly Point[]): boolean =>
  contour.filter((from, at) => {
    const to = contour[(at + 1) % contour.length]!;
    return from.y > y !== to.y > y && x < from.x + ((y - from.y) / (to.y - from.y)) * (to.x - from.x);
  }).length %
    2 ===
  1;

/** Whether a contour lies in another. Where they touch, a single point says nothing. */
const liesIn = (contour: readonly Point[], other: readonly Point[]): boolean =>
  [0, 1 / 3, 2 / 3].filter((share) => isWithin(contour[Math.floor(share * contour.length)]!, other)).length >
  1;

/** For each contour, whether it is an opening. Fonts draw the parts of one letter either way round. */
function areOpenings(contours: readonly Point[][]): boolean[] {
  const turns = contours.map((contour) => Math.sign(areaOf(contour)));
  return contours.map((contour, at) => {
    const around = contours.reduce(
      (sum, other, index) => (index !== at && liesIn(contour, other) ? sum + turns[index]! : sum),
      0,
    );
    return around !== 0 && around + turns[at]! === 0;
  });
}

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
  const back = directionFrom(points, at, -1);
  const on = directionFrom(points, at, 1);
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
  const openings = areOpenings(points);
  return contours.flatMap((contour, index) => {
    const outward = by * Math.sign(areaOf(points[index]!)) * (openings[index] ? -1 : 1);
    const moved = points[index]!.map((_point, at) => movedOut(points[index]!, at, outward));
    return contour.map(({ type }): PathCommand => {
      if (type === 'Z') return { type };
      const [first, second] = moved.splice(0, HANDLES[type]);
      const end = moved.shift()!;
      return { type, x1: first?.x, y1: first?.y, x2: second?.x, y2: second?.y, x: end.x, y: end.y };
    });
  });
}
