import { polygon } from './path-text.ts';
import { EvenPoints, normalAt, pressureOf, type Place, type StrokePoint } from './points.ts';

/** How wide an unpressed pen draws, as a share of its width. */
const LEAST = 0.2;
/** How many neighbours on each side have a say in the width at a point. */
const REACH = 2;
const CAP_STEPS = 8;

const halfWidth = (width: number, pressure: number): number =>
  (width * (LEAST + (1 - LEAST) * Math.min(1, Math.max(0, pressure)))) / 2;

/** Places on a circle, from a point on it, against the clock. */
function round(centre: Place, from: Place, steps: number, turn: number): Place[] {
  const radius = Math.hypot(from.x - centre.x, from.y - centre.y);
  const start = Math.atan2(from.y - centre.y, from.x - centre.x);
  return Array.from({ length: steps }, (_, index) => {
    const angle = start - ((index + 1) * turn) / steps;
    return { x: centre.x + radius * Math.cos(angle), y: centre.y + radius * Math.sin(angle) };
  });
}

/** A line whose width follows the pen's pressure, while it is drawn. */
export class PressedLine {
  readonly #width: number;
  readonly #even: EvenPoints;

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
  }

  /** The outline round the line between two of its even points; without the second one up to its end. */
  outline(from = 0, to?: number): Place[] {
    const start = Math.max(0, from - REACH);
    const stop = to === undefined ? undefined : to + REACH;
    const ending = to === undefined ? this.#even.end() : [];
    const points = [...this.#even.points.slice(start, stop), ...ending];
    const [only = { x: 0, y: 0 }] = points;
    if (points.length < 2) {
      const radius = halfWidth(this.#width, pressureOf(only));
      return round(only, { x: only.x + radius, y: only.y }, 16, -2 * Math.PI);
    }
    const kept = points.slice(from - start, to === undefined ? undefined : to - start);
    const sides = kept.map((point, index) => this.#sides(points, point, from - start + index));
    const [left, right] = [sides.map(([one]) => one), sides.map(([, other]) => other).toReversed()];
    return [
      ...left,
      ...round(kept.at(-1)!, left.at(-1)!, CAP_STEPS, Math.PI),
      ...right.slice(1),
      ...round(kept[0]!, right.at(-1)!, CAP_STEPS, Math.PI),
    ];
  }

  #sides(points: readonly StrokePoint[], { x, y }: Place, index: number): [Place, Place] {
    const near = points.slice(Math.max(0, index - REACH), index + REACH + 1).map(pressureOf);
    const half = halfWidth(this.#width, near.reduce((sum, each) => sum + each, 0) / near.length);
    const across = normalAt(points, index);
    const off = { x: across.x * half, y: across.y * half };
    return [
      { x: x + off.x, y: y + off.y },
      { x: x - off.x, y: y - off.y },
    ];
  }
}

/** The outline, to be filled, of a line whose width follows the pen's pressure. */
export function pressureOutline(points: readonly StrokePoint[], width: number): string {
  const line = new PressedLine(width);
  for (const point of points) line.add(point);
  return polygon(line.outline());
}
