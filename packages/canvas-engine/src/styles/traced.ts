import type { Flow } from './flow.ts';
import type { Channel } from './pixels.ts';

/** A line of a drawing: x and y in turn, and how strong it is at each point. */
export interface TracedLine {
  points: number[];
  strengths: number[];
}

/** Lines are followed from where they are as strong as the first to where they are as weak as the second. */
interface Strengths {
  strong: number;
  weak: number;
}

const LONGEST = 400;

class Tracer {
  readonly #lines: Channel;
  readonly #width: number;
  readonly #flow: Flow;
  readonly #taken: Uint8Array;

  constructor(lines: Channel, width: number, flow: Flow) {
    this.#lines = lines;
    this.#width = width;
    this.#flow = flow;
    this.#taken = new Uint8Array(lines.length);
  }

  /** The line on one side of a place, or nothing when it has been followed before. */
  follow(start: number, way: number, weak: number): TracedLine {
    const { across, down } = this.#flow;
    const width = this.#width;
    const line: TracedLine = { points: [], strengths: [] };
    let [x, y, place] = [(start % width) + 0.5, Math.floor(start / width) + 0.5, start];
    let [dx, dy] = [way * across[place]!, way * down[place]!];
    while (line.strengths.length < LONGEST && this.#lines[place]! > weak && !this.#taken[place]) {
      line.points.push(x, y);
      line.strengths.push(this.#lines[place]!);
      [x, y] = [x + dx, y + dy];
      if (x < 0 || x >= width) break;
      place = Math.floor(y) * width + Math.floor(x);
      const same = across[place]! * dx + down[place]! * dy < 0 ? -1 : 1;
      [dx, dy] = [same * across[place]!, same * down[place]!];
    }
    return line;
  }

  /** Keeps others from following the same line beside it. */
  take({ points }: TracedLine): void {
    for (let at = 0; at < points.length; at += 2)
      for (let row = -1; row <= 1; row++) {
        const place = (Math.floor(points[at + 1]!) + row) * this.#width + Math.floor(points[at]!);
        if (place > 0) this.#taken.fill(1, place - 1, place + 2);
      }
  }
}

/** The lines of a drawing, the strongest first. */
export function traced(lines: Channel, width: number, flow: Flow, { strong, weak }: Strengths): TracedLine[] {
  const tracer = new Tracer(lines, width, flow);
  const starts: number[] = [];
  for (let place = 0; place < lines.length; place++) if (lines[place]! > strong) starts.push(place);
  starts.sort((one, other) => lines[other]! - lines[one]!);
  return starts.flatMap((start) => {
    const halves = [tracer.follow(start, 1, weak), tracer.follow(start, -1, weak)];
    halves.forEach((half) => tracer.take(half));
    return halves.filter(({ points }) => points.length > 2);
  });
}
