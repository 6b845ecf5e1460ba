import { pathText, smoothPath, curveAt, rounded, type PathCommand, type StrokePath } from './path-text.ts';
import { dist, EvenPoints, midway, normalAt, type Place, type StrokePoint } from './points.ts';

export type Texture = 'pencil' | 'crayon';

/** The strands of a texture: where they run across the line, how thick they are and how far they stray, in line widths. */
const STRANDS: Readonly<Record<Texture, { offsets: readonly number[]; width: number; stray: number }>> = {
  pencil: { offsets: [-0.18, 0.2], width: 0.55, stray: 0.12 },
  crayon: { offsets: [-0.4, -0.2, 0, 0.2, 0.4], width: 0.3, stray: 0.08 },
};

/** Strands farther out than this are the outer ones. */
const OUTER = 0.3;

/** A number from 0 to 1 that looks like chance and is the same for the same place and seed. */
function chance(place: number, seed: number): number {
  let mixed = Math.imul(place ^ Math.imul(Math.round(seed * 1000), 0x9e3779b1), 0x85ebca6b);
  mixed = Math.imul(mixed ^ (mixed >>> 13), 0xc2b2ae35);
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 0xffffffff;
}

/** A way that strays smoothly between −1 and 1, the same for the same seed. */
export const wander =
  (seed: number) =>
  (along: number): number => {
    const at = Math.floor(along);
    const share = along - at;
    const from = chance(at, seed);
    const to = chance(at + 1, seed);
    return 2 * (from + (to - from) * share * share * (3 - 2 * share)) - 1;
  };

/** A line of pencil or crayon while it is drawn: thin strands beside each other that wander. */
export class TexturedLine {
  readonly lineWidth: number;
  readonly #look: (typeof STRANDS)[Texture];
  readonly #width: number;
  readonly #even: EvenPoints;
  readonly #noises: ((along: number) => number)[];
  /** How far along the line each even point lies, in units of the noise. */
  readonly #along: number[] = [];
  /** The strands as far as they are final, and their curves: all at once, those of a long line would take too long. */
  readonly #strands: readonly Place[][];
  readonly #curves: readonly PathCommand[][];

  constructor(width: number, texture: Texture, seed: number) {
    this.#width = Math.max(0.5, width);
    this.#look = STRANDS[texture];
    this.#even = new EvenPoints(Math.max(1, 0.6 * this.#width));
    this.#noises = this.#look.offsets.map((_, index) => wander(seed * 7 + index * 13));
    this.#strands = this.#look.offsets.map(() => []);
    this.#curves = this.#look.offsets.map(() => []);
    this.lineWidth = this.#look.width * this.#width;
  }

  /** How many of the even points are final: the others change with the next one. */
  get settled(): number {
    return Math.max(0, this.#even.points.length - 1);
  }

  add(point: StrokePoint): void {
    this.#even.add(point);
    const { points } = this.#even;
    for (let index = this.#along.length; index < points.length; index++) {
      const way = index ? dist(points[index - 1]!, points[index]!) : 0;
      this.#along.push((this.#along.at(-1) ?? 0) + way / (3 * this.#width));
    }
    const [first] = this.#strands;
    while (first!.length < this.settled)
      this.#spread(points, first!.length, this.#along[first!.length]!, this.#strands);
    this.#strands.forEach((strand, which) => {
      const curves = this.#curves[which]!;
      for (let index = curves.length + 1; index < strand.length - 1; index++)
        curves.push(curveAt(strand[index]!, strand[index + 1]!));
    });
  }

  /** Adds to each strand its place beside a point. */
  #spread(points: readonly Place[], index: number, along: number, strands: readonly Place[][]): void {
    const { x, y } = points[index]!;
    const across = normalAt(points, index);
    strands.forEach((strand, which) => {
      const stray = this.#noises[which]!(along) * this.#look.stray;
      const off = this.#width * (this.#look.offsets[which]! + stray);
      strand.push({ x: x + across.x * off, y: y + across.y * off });
    });
  }

  /** The strands from one of the even points on, up to the line's end. */
  strands(from = 0): Place[][] {
    const known = this.settled;
    // The point before has a say in the first direction.
    const start = Math.max(0, known - 1);
    const end = this.#even.end();
    const last = [...this.#even.points.slice(start), ...end];
    if (start + last.length < 2) return [last];
    const along = this.#along.slice(start);
    if (end.length) along.push(along.at(-1)! + dist(last.at(-2)!, end[0]!) / (3 * this.#width));
    const strands = this.#strands.map((strand) => strand.slice(from, known));
    for (let index = known - start; index < last.length; index++)
      this.#spread(last, index, along[index]!, strands);
    if (start + last.length >= 4)
      strands.forEach((strand, which) => {
        if (Math.abs(this.#look.offsets[which]!) > OUTER) shorten(strand, from === 0);
      });
    return strands;
  }

  /** The whole line, to be drawn with thin strands; a dot is as thick as the line. */
  path(): StrokePath {
    const known = this.settled;
    if (known < 3) {
      const strands = this.strands();
      const width = strands.length < 2 ? this.#width : this.lineWidth;
      return { path: strands.flatMap(smoothPath), width, filled: false };
    }
    const path: PathCommand[] = [];
    this.strands(known - 1).forEach((end, which) => {
      const [first, second] = this.#strands[which]!;
      const isOuter = Math.abs(this.#look.offsets[which]!) > OUTER;
      const start = isOuter ? midway(first!, second!) : first!;
      path.push(['M', rounded(start.x), rounded(start.y)]);
      for (const curve of this.#curves[which]!) path.push(curve);
      // The last places go on where the curves end.
      path.push(...smoothPath([first!, ...end]).slice(1));
    });
    return { path, width: this.lineWidth, filled: false };
  }
}

/** The outer strands of a crayon end before the others, which rounds the ends of the line. */
function shorten(places: Place[], atStart: boolean): void {
  places[places.length - 1] = midway(places.at(-1)!, places.at(-2)!);
  if (atStart) places[0] = midway(places[0]!, places[1]!);
}

/** The path of a whole line of pencil or crayon, to be drawn with thin strands. */
export function texturedData(
  points: readonly StrokePoint[],
  width: number,
  texture: Texture,
  seed = 1,
): { d: string; lineWidth: number } {
  const line = new TexturedLine(width, texture, seed);
  for (const point of points) line.add(point);
  const { path, width: lineWidth } = line.path();
  return { d: pathText(path), lineWidth };
}
