import { lightness, put, type PixelBuffer } from './pixels.ts';
import type { Reduced } from './reduced.ts';
import type { Regions } from './regions.ts';

/** How far round a place its regions are weighed. */
const REACH = 2;

/** How much the places round one count for a pixel that lies in it at this share of its side. */
const weightsAt = (share: number): number[] =>
  [-2, -1, 0, 1, 2].map((away) => Math.exp(-((away - share) ** 2) / 2));

/** Which places have another region so near that the outline between them may show there. */
function outlinedPlaces({ of }: Regions, width: number): Uint8Array {
  const near = new Uint8Array(of.length);
  const mark = (place: number): void => {
    for (let row = -REACH; row <= REACH; row++) {
      const middle = place + row * width;
      near.fill(1, Math.max(0, middle - REACH), Math.max(0, middle + REACH + 1));
    }
  };
  for (let place = 1; place < of.length; place++) {
    const besides = place % width !== 0 && of[place] !== of[place - 1];
    if (besides || (place >= width && of[place] !== of[place - width])) mark(place);
  }
  return near;
}

/** The two regions that count most in a pixel, and by how much the first does more: 1 where it is alone. */
class Meeting {
  first = 0;
  second = 0;
  lead = 1;
  readonly #weights: Float32Array;
  readonly #of: Int32Array;
  readonly #small: Reduced;

  constructor({ of, count }: Regions, small: Reduced) {
    this.#weights = new Float32Array(count);
    this.#of = of;
    this.#small = small;
  }

  /** Weighs the regions round a place. */
  weigh(column: number, row: number, across: readonly number[], down: readonly number[]): void {
    const { width, height } = this.#small;
    const left = Math.max(0, column - REACH);
    const right = Math.min(width - 1, column + REACH);
    const top = Math.max(0, row - REACH);
    const bottom = Math.min(height - 1, row + REACH);
    for (let y = top; y <= bottom; y++)
      for (let x = left; x <= right; x++)
        this.#weights[this.#of[y * width + x]!]! += down[y - row + REACH]! * across[x - column + REACH]!;
    let [most, next] = [0, 0];
    for (let y = top; y <= bottom; y++)
      for (let x = left; x <= right; x++) {
        const region = this.#of[y * width + x]!;
        const weight = this.#weights[region]!;
        this.#weights[region] = 0;
        if (weight > most) {
          [this.second, next] = [this.first, most];
          [this.first, most] = [region, weight];
        } else if (weight > next) [this.second, next] = [region, weight];
      }
    this.lead = (most - next) / (most + next);
  }
}

/** Outlines are drawn between regions whose light differs by more than the first, and get wider up to the second. */
const FAINT = 70;
const STRONG = 200;

/**
 * Paints regions of a reduced picture over the whole one, with smooth edges. Each pixel's alpha tells how much ink an
 * outline between regions leaves on it.
 */
export function paintFlat(picture: PixelBuffer, small: Reduced, regions: Regions): Uint8ClampedArray {
  const { width, height } = picture;
  const { times } = small;
  const painted = new Uint8ClampedArray(4 * width * height);
  const outlined = outlinedPlaces(regions, small.width);
  const meeting = new Meeting(regions, small);
  const weights = Array.from({ length: times }, (_, at) => weightsAt((at + 0.5) / times - 0.5));
  for (let y = 0, pixel = 0; y < height; y++)
    for (let x = 0; x < width; x++, pixel++) {
      const column = Math.floor(x / times);
      const row = Math.floor(y / times);
      const place = row * small.width + column;
      if (outlined[place]) {
        meeting.weigh(column, row, weights[x % times]!, weights[y % times]!);
        paintMeeting(painted, pixel, meeting, regions, times);
      } else {
        const colour = regions.colours[regions.of[place]!]!;
        put(painted, pixel, colour[0], colour[1], colour[2]);
      }
    }
  return painted;
}

function paintMeeting(
  painted: Uint8ClampedArray,
  pixel: number,
  { first, second, lead }: Meeting,
  { colours }: Regions,
  times: number,
): void {
  const a = colours[first]!;
  const b = colours[second]!;
  const share = Math.max(0, 0.5 - 1.2 * times * lead);
  put(
    painted,
    pixel,
    a[0] + (b[0] - a[0]) * share,
    a[1] + (b[1] - a[1]) * share,
    a[2] + (b[2] - a[2]) * share,
  );
  const wide = Math.min(0.95, (Math.abs(lightness(...a) - lightness(...b)) - FAINT) / (STRONG - FAINT));
  painted[4 * pixel + 3] = 255 * 2.2 * times * Math.max(0, wide - lead);
}
