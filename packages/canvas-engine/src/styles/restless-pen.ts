import type { Channel, Grid } from './pixels.ts';

/** How a hand turns: its loops bend by so much a step, and it looks this far to either side for where ink is wanted. */
const LOOP = 0.24;
const TURN = 0.22;
const TURNS = 3;
/** How often a loop goes on the other way round. */
const CHANGE = 0.012;
/** So many steps without wanted ink lift the pen. Lines of fewer steps than `SHORTEST` aren't worth putting it down. */
const PATIENCE = 7;
const SHORTEST = 30;
const LONGEST = 6000;

/**
 * A pen that never rests: it loops on to where a drawing still wants ink, and lifts when there is none near. Lengths are
 * in the places that the wanted ink is given for.
 */
export class RestlessPen {
  readonly #want: Channel;
  readonly #ground: Grid;
  readonly #random: () => number;
  /** How far it goes at a time, and how much ink that leaves. */
  readonly #step: number;
  readonly #ink: number;

  constructor(want: Channel, ground: Grid, thick: number, random: () => number) {
    this.#want = want;
    this.#ground = ground;
    this.#random = random;
    this.#step = 2.4 * thick;
    this.#ink = thick * this.#step;
  }

  /** How much a place calls for the pen. */
  #call(x: number, y: number): number {
    const want = this.#want[this.#place(x, y)]!;
    return want < 0 ? 1.5 * want - 0.03 : want;
  }

  #place(x: number, y: number): number {
    const { width, height } = this.#ground;
    const column = x < 1 ? 1 : x >= width - 1 ? width - 2 : x | 0;
    const row = y < 1 ? 1 : y >= height - 1 ? height - 2 : y | 0;
    return row * width + column;
  }

  #ahead(x: number, y: number, angle: number): number {
    const dx = this.#step * Math.cos(angle);
    const dy = this.#step * Math.sin(angle);
    const near = this.#call(x + 1.5 * dx, y + 1.5 * dy) + this.#call(x + 3.5 * dx, y + 3.5 * dy);
    return near + 0.8 * this.#call(x + 7 * dx, y + 7 * dy);
  }

  /** Takes the ink of one step from what is wanted, or gives it back. */
  #leave(x: number, y: number, ink: number): void {
    const want = this.#want;
    const { width } = this.#ground;
    const place = this.#place(x, y);
    for (let row = -1; row <= 1; row++) {
      const at = place + row * width;
      const share = row ? 0.25 * ink : 0.5 * ink;
      want[at - 1]! -= 0.25 * share;
      want[at]! -= 0.5 * share;
      want[at + 1]! -= 0.25 * share;
    }
  }

  #start(x: number, y: number): number {
    const angles = Array.from({ length: 8 }, (_, turn) => ((turn + this.#random()) * Math.PI) / 4);
    const calls = angles.map((angle) => this.#ahead(x, y, angle));
    return angles[calls.indexOf(Math.max(...calls))]!;
  }

  /** The way on from here that the most ink is wanted on, when loops bend by so much. */
  #next(x: number, y: number, heading: number): number {
    let [best, most] = [heading, -Infinity];
    for (let turn = -TURNS; turn <= TURNS; turn++) {
      const angle = heading + turn * TURN;
      const call = this.#ahead(x, y, angle) - 0.037 * turn * turn + 0.06 * this.#random();
      if (call > most) [best, most] = [angle, call];
    }
    return best;
  }

  /** The line that it draws from a place, as x and y in turn; an empty one when it isn't worth it. */
  line(startX: number, startY: number): number[] {
    let [x, y, heading, idle] = [startX, startY, this.#start(startX, startY), 0];
    let loop = this.#random() < 0.5 ? -LOOP : LOOP;
    const points = [x, y];
    while (idle < PATIENCE && points.length < 2 * LONGEST) {
      heading = this.#next(x, y, heading + loop);
      if (this.#random() < CHANGE) loop = -loop;
      x += this.#step * Math.cos(heading);
      y += this.#step * Math.sin(heading);
      points.push(x, y);
      idle = this.#call(x, y) < 0.015 ? idle + 1 : Math.max(0, idle - 2);
      this.#leave(x, y, this.#ink);
    }
    points.length -= 2 * Math.max(0, idle - 1);
    if (points.length >= 2 * SHORTEST) return points;
    for (let at = 2; at < points.length; at += 2) this.#leave(points[at]!, points[at + 1]!, -this.#ink);
    return [];
  }
}
