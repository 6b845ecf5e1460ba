import { pathText, polygonPath, type StrokePath } from './path-text.ts';
import {
  EvenPoints,
  midway,
  normalAt,
  pressureOf,
  ThinnedLine,
  type Place,
  type StrokePoint,
} from './points.ts';

/** How wide an unpressed pen draws, as a share of its width. */
const LEAST = 0.2;
/** How many neighbours on each side have a say in the width at a point. */
const REACH = 2;
const CAP_STEPS = 8;
/** From this angle on the line goes round a corner, in radians: what bends less is smooth anyway. */
const SHARP = 0.5;
/** Outlines of more points than this lose those that nobody would miss, by this many pixels at most. */
const MANY = 2000;
const UNSEEN = 0.1;

const halfWidth = (width: number, pressure: number): number =>
  (width * (LEAST + (1 - LEAST) * Math.min(1, Math.max(0, pressure)))) / 2;

/** The pressure at a point, in which its neighbours have a say. */
function pressureRound(points: readonly StrokePoint[], index: number): number {
  const start = Math.max(0, index - REACH);
  const end = Math.min(points.length, index + REACH + 1);
  let sum = 0;
  for (let near = start; near < end; near++) sum += pressureOf(points[near]!);
  return sum / (end - start);
}

/** Places on a circle, from a point on it, against the clock. */
function round(centre: Place, from: Place, steps: number, turn: number): Place[] {
  const radius = Math.hypot(from.x - centre.x, from.y - centre.y);
  const start = Math.atan2(from.y - centre.y, from.x - centre.x);
  return Array.from({ length: steps }, (_, index) => {
    const angle = start - ((index + 1) * turn) / steps;
    return { x: centre.x + radius * Math.cos(angle), y: centre.y + radius * Math.sin(angle) };
  });
}

/** What lies on either side of a line. */
type Edges = readonly [left: Place[], right: Place[]];

/** How far a line turns at a point, in radians, to the side on which its left edge lies. */
function turnAt(points: readonly Place[], index: number): number {
  const before = points[index - 1];
  const at = points[index]!;
  const after = points[index + 1];
  if (!before || !after) return 0;
  const fromX = at.x - before.x;
  const fromY = at.y - before.y;
  const toX = after.x - at.x;
  const toY = after.y - at.y;
  return Math.atan2(fromX * toY - fromY * toX, fromX * toX + fromY * toY);
}

/** A line whose width follows the pen's pressure, while it is drawn. */
export class PressedLine {
  readonly #width: number;
  readonly #even: EvenPoints;
  /** Both edges of the line, as far as they are final. */
  readonly #edges: Edges = [[], []];
  /** The same without the places that nobody would miss. */
  readonly #thin = [new ThinnedLine<Place>(UNSEEN), new ThinnedLine<Place>(UNSEEN)] as const;
  /** Where in them each even point begins: a sharp turn has several places. */
  readonly #starts: [number, number][] = [];

  constructor(width: number) {
    this.#width = Math.max(0.5, width);
    this.#even = new EvenPoints(Math.max(0.75, 0.25 * this.#width));
  }

  /** How many of the even points are final: the others change with the next ones. */
  get settled(): number {
    return Math.max(0, this.#even.points.length - REACH);
  }

  add(point: StrokePoint): void {
    this.#even.add(point);
    const [left, right] = this.#edges;
    while (this.#starts.length < this.settled) {
      this.#starts.push([left.length, right.length]);
      this.#widen(this.#even.points, this.#starts.length - 1, this.#edges);
      this.#thin.forEach((line, side) => {
        const edge = this.#edges[side]!;
        for (let at = this.#starts.at(-1)![side]!; at < edge.length; at++) line.add(edge[at]!);
      });
    }
  }

  /** Adds what lies on both sides of a point. */
  #widen(points: readonly StrokePoint[], index: number, [left, right]: Edges): void {
    const { x, y } = points[index]!;
    const half = halfWidth(this.#width, pressureRound(points, index));
    const turn = turnAt(points, index);
    if (Math.abs(turn) < SHARP) {
      const across = normalAt(points, index);
      left.push({ x: x + across.x * half, y: y + across.y * half });
      right.push({ x: x - across.x * half, y: y - across.y * half });
      return;
    }
    // The nib is round: outside it leaves an arc. Inside, the edge goes by way of the point, so that no hole is left.
    const across = normalAt([points[index - 1]!, points[index]!], 0);
    const steps = Math.ceil((Math.abs(turn) / Math.PI) * CAP_STEPS);
    const arc = Array.from({ length: steps + 1 }, (_, step) => {
      const cos = Math.cos((turn * step) / steps);
      const sin = Math.sin((turn * step) / steps);
      return { x: (across.x * cos - across.y * sin) * half, y: (across.x * sin + across.y * cos) * half };
    });
    const isLeftInside = turn > 0;
    const [outside, side] = isLeftInside ? [right, -1] : [left, 1];
    const inside = isLeftInside ? left : right;
    for (const off of arc) outside.push({ x: x + side * off.x, y: y + side * off.y });
    for (const off of [arc[0]!, { x: 0, y: 0 }, arc.at(-1)!])
      inside.push({ x: x - side * off.x, y: y - side * off.y });
  }

  /** A copy of the edges between two of the even points whose edges are final. */
  #known(from: number, to: number): Edges {
    const [left, right] = this.#edges;
    const end = [left.length, right.length] as const;
    const starts = this.#starts[from] ?? end;
    const ends = this.#starts[to] ?? end;
    return [left.slice(starts[0], ends[0]), right.slice(starts[1], ends[1])];
  }

  /** The outline round the line between two of its even points; without the second one up to its end. */
  outline(from = 0, to = Infinity): Place[] {
    const known = Math.min(to, this.settled);
    return this.#round(this.#known(from, known), known, to);
  }

  /** Closes edges that end at an even point; those of the whole line go on up to its end first. */
  #round(edges: Edges, known: number, to = Infinity): Place[] {
    if (to === Infinity) {
      const start = Math.max(0, known - REACH);
      const last = [...this.#even.points.slice(start), ...this.#even.end()];
      if (start + last.length < 2) return this.#dot(last[0]);
      for (let index = known - start; index < last.length; index++) this.#widen(last, index, edges);
    }
    const [left, right] = edges;
    right.reverse();
    const cap = (at: Place, back: Place): Place[] => round(midway(at, back), at, CAP_STEPS, Math.PI);
    return [...left, ...cap(left.at(-1)!, right[0]!), ...right.slice(1), ...cap(right.at(-1)!, left[0]!)];
  }

  /** The whole line. */
  path(): StrokePath {
    const [left, right] = this.#edges;
    const isLong = left.length + right.length > MANY;
    const edges: Edges = isLong ? [this.#thin[0].points(), this.#thin[1].points()] : [[...left], [...right]];
    return { path: polygonPath(this.#round(edges, this.settled)), width: 0, filled: true };
  }

  #dot(at: StrokePoint = { x: 0, y: 0 }): Place[] {
    const radius = halfWidth(this.#width, pressureOf(at));
    return round(at, { x: at.x + radius, y: at.y }, 16, -2 * Math.PI);
  }
}

/** The outline, to be filled, of a line whose width follows the pen's pressure. */
export function pressureOutline(points: readonly StrokePoint[], width: number): string {
  const line = new PressedLine(width);
  for (const point of points) line.add(point);
  return pathText(line.path().path);
}
