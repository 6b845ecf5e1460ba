export type Dot = readonly [x: number, y: number];

/** How much of each pixel something covers, from 0 to 1, row by row. */
export interface Coverage {
  width: number;
  height: number;
  values: ArrayLike<number>;
}

const EDGE = 0.5;
const TOLERANCE = 0.35;
/** Points that are closer than a 64th of a pixel are one. */
const FINE = 64;
const ROW = 2 ** 20;

const keyOf = ([x, y]: Dot): number => Math.round(y * FINE) * ROW + Math.round(x * FINE);

/** Where the edge crosses the line between two pixels. */
function crossing(from: Dot, to: Dot, a: number, b: number): Dot {
  const share = Math.abs(b - a) < 1e-6 ? 0.5 : (EDGE - a) / (b - a);
  return [from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share];
}

type Side = 'T' | 'R' | 'B' | 'L';

/**
 * From which side to which the edge runs through the square between four pixels. The bits of a row's number say which
 * of them are covered: top left 8, top right 4, bottom right 2, bottom left 1. What is covered lies on the right.
 */
const RUNS: readonly (readonly string[])[] = [
  ...[[], ['LB'], ['BR'], ['LR'], ['RT'], ['LB', 'RT'], ['BT'], ['LT']],
  ...[['TL'], ['TB'], ['TL', 'BR'], ['TR'], ['RL'], ['RB'], ['BL'], []],
];
/** The same where two opposite corners are covered and so is the middle. */
const JOINED: Readonly<Record<number, readonly string[]>> = { 5: ['LT', 'RB'], 10: ['TR', 'BL'] };

/** The edge in pieces, each filed under its start. */
function edgePieces({ width, height, values }: Coverage): Map<number, [Dot, Dot][]> {
  const pieces = new Map<number, [Dot, Dot][]>();
  // Nothing is covered outside, so that the outline closes there.
  const at = (x: number, y: number): number =>
    x < 0 || y < 0 || x >= width || y >= height ? 0 : values[y * width + x]!;
  for (let y = -1; y < height; y += 1) {
    for (let x = -1; x < width; x += 1) {
      const tl = at(x, y);
      const tr = at(x + 1, y);
      const br = at(x + 1, y + 1);
      const bl = at(x, y + 1);
      const index = (tl > EDGE ? 8 : 0) + (tr > EDGE ? 4 : 0) + (br > EDGE ? 2 : 0) + (bl > EDGE ? 1 : 0);
      if (index === 0 || index === 15) continue;
      const sides: Record<Side, () => Dot> = {
        T: () => crossing([x, y], [x + 1, y], tl, tr),
        R: () => crossing([x + 1, y], [x + 1, y + 1], tr, br),
        B: () => crossing([x, y + 1], [x + 1, y + 1], bl, br),
        L: () => crossing([x, y], [x, y + 1], tl, bl),
      };
      const isJoined = (tl + tr + br + bl) / 4 > EDGE;
      for (const run of (isJoined && JOINED[index]) || RUNS[index]!) {
        const piece: [Dot, Dot] = [sides[run[0] as Side](), sides[run[1] as Side]()];
        const filed = pieces.get(keyOf(piece[0]));
        if (filed) filed.push(piece);
        else pieces.set(keyOf(piece[0]), [piece]);
      }
    }
  }
  return pieces;
}

/** Leaves out the points of a closed line that lie closer to it than the tolerance. */
export function simplifyLoop(points: readonly Dot[], tolerance: number): readonly Dot[] {
  if (points.length < 5) return points;
  const middle = Math.floor(points.length / 2);
  const last = points.length - 1;
  const kept = new Set([0, middle, last]);
  const spans: [number, number][] = [
    [0, middle],
    [middle, last],
  ];
  for (let span = spans.pop(); span; span = spans.pop()) {
    const [from, to] = span;
    const [ax, ay] = points[from]!;
    const [bx, by] = points[to]!;
    const length = Math.hypot(bx - ax, by - ay) || 1;
    let [farthest, distance] = [from, tolerance];
    for (let index = from + 1; index < to; index += 1) {
      const [x, y] = points[index]!;
      const away = Math.abs((bx - ax) * (y - ay) - (by - ay) * (x - ax)) / length;
      if (away > distance) [farthest, distance] = [index, away];
    }
    if (farthest === from) continue;
    kept.add(farthest);
    spans.push([from, farthest], [farthest, to]);
  }
  return points.filter((_, index) => kept.has(index));
}

/** The outlines of what is covered, as closed lines: around it clockwise, around its holes the other way. */
export function contours(coverage: Coverage): (readonly Dot[])[] {
  const pieces = edgePieces(coverage);
  const loops: (readonly Dot[])[] = [];
  for (const [start, filed] of pieces) {
    for (let piece = filed.pop(); piece; piece = filed.pop()) {
      const loop = [piece[0]];
      for (let end = piece[1]; keyOf(end) !== start;) {
        loop.push(end);
        const next = pieces.get(keyOf(end))?.pop();
        if (!next) break;
        end = next[1];
      }
      const simple = simplifyLoop(loop, TOLERANCE);
      if (simple.length > 2) loops.push(simple);
    }
  }
  return loops;
}

/** A part of a closed line on the near side of a limit: it begins and ends at the limit, at these places of it. */
interface Chain {
  points: Dot[];
  start: number;
  end: number;
}

/** Takes apart a line that crosses a limit; its points are turned so that it comes in from outside first. */
function chainsOf(
  points: readonly Dot[],
  isIn: (dot: Dot) => boolean,
  meet: (a: Dot, b: Dot) => Dot,
  along: 0 | 1,
) {
  const first = points.findIndex((dot, index) => !isIn(dot) && isIn(points[(index + 1) % points.length]!));
  const turned = [...points.slice(first), ...points.slice(0, first + 1)];
  const chains: Chain[] = [];
  turned.slice(1).forEach((dot, index) => {
    const before = turned[index]!;
    const wasIn = isIn(before);
    const isNow = isIn(dot);
    if (wasIn !== isNow) {
      const met = meet(before, dot);
      if (isNow) chains.push({ points: [met], start: met[along], end: 0 });
      else Object.assign(chains.at(-1)!, { end: met[along] }).points.push(met);
    }
    if (isNow) chains.at(-1)!.points.push(dot);
  });
  return chains;
}

/** Joins chains along the limit, from where one ends to the next place where another begins. */
function joined(chains: readonly Chain[]): Dot[][] {
  const places = chains
    .flatMap((chain) => [
      { at: chain.start, begins: chain, ends: undefined },
      { at: chain.end, begins: undefined, ends: chain },
    ])
    .toSorted((one, other) => one.at - other.at);
  // What is covered lies between the first place and the second, the third and the fourth, and so on.
  const next = new Map(
    places.map((place, index) => [place.ends, places[index % 2 ? index - 1 : index + 1]?.begins] as const),
  );
  const left = new Set(chains);
  const loops: Dot[][] = [];
  for (const chain of left) {
    const loop: Dot[] = [];
    for (let one: Chain | undefined = chain; one && left.delete(one); one = next.get(one))
      loop.push(...one.points);
    loops.push(loop);
  }
  return loops;
}

/** The parts of outlines on one side of a limit, across (0) or down (1). */
function cut(
  loops: readonly (readonly Dot[])[],
  axis: 0 | 1,
  limit: number,
  side: 1 | -1,
): (readonly Dot[])[] {
  const along = axis === 0 ? 1 : 0;
  const isIn = (dot: Dot): boolean => (dot[axis] - limit) * side >= 0;
  const meet = (from: Dot, to: Dot): Dot => {
    const share = (limit - from[axis]) / (to[axis] - from[axis]);
    const across = from[along] + (to[along] - from[along]) * share;
    return axis === 0 ? [limit, across] : [across, limit];
  };
  const whole = loops.filter((loop) => loop.every(isIn));
  const crossing = loops.filter((loop) => loop.some(isIn) && !loop.every(isIn));
  return [...whole, ...joined(crossing.flatMap((loop) => chainsOf(loop, isIn, meet, along)))];
}

export interface Edges {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** The parts of outlines, holes and all, that lie inside a rectangle; each part is a closed line of its own. */
export function clip(loops: readonly (readonly Dot[])[], { left, top, right, bottom }: Edges) {
  const across = cut(cut(loops, 0, left, 1), 0, right, -1);
  return cut(cut(across, 1, top, 1), 1, bottom, -1);
}

export function area(points: readonly Dot[]): number {
  const sum = points.reduce((total, [x, y], index) => {
    const [nextX, nextY] = points[(index + 1) % points.length]!;
    return total + x * nextY - nextX * y;
  }, 0);
  return Math.abs(sum) / 2;
}
