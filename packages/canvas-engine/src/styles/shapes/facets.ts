import { boxBlur, calmed } from '../blur.ts';
import { percentile } from '../colours.ts';
import { labChannels } from './lab.ts';
import { rng } from '../noise.ts';
import {
  channels,
  clamp01,
  longSide,
  type Channel,
  type Grid,
  type PixelBuffer,
  type Rgb,
} from '../pixels.ts';
import { colourIn, cornersOf, thinness, trianglesBetween, type Point, type Triangle } from './triangles.ts';

/** The shortest and the longest way between two points, as a share of the longer side. */
const FINE = 0.0095;
const WIDE = 0.08;
/** Where colours change less than this, triangles are never the smallest. */
const BUSY = 0.06;
/** How far points look for a better place, time after time, as a share of the longer side. */
const STEPS = [0.0046, 0.0029, 0.0015];
const WAYS = Array.from({ length: 8 }, (_, way) => [
  Math.cos((way * Math.PI) / 4),
  Math.sin((way * Math.PI) / 4),
]) as readonly Point[];
/** What a thin triangle costs, against colours that don't go together. */
const THIN = 4000;

export interface Facets {
  points: Point[];
  triangles: Triangle[];
  colours: Rgb[];
}

/** Triangles that follow what is to be seen: small where much goes on, large and even elsewhere. */
export function facetsOf(picture: PixelBuffer): Facets {
  const { width, height } = picture;
  const soft = calmed(calmed(channels(picture), width, height, 2), width, height, 2);
  const points = [...ringAround(picture), ...pointsOn(edgesOf(soft, picture), picture)];
  let triangles = trianglesBetween(points);
  for (const step of STEPS) {
    settle(points, triangles, soft, picture, step * longSide(picture));
    triangles = trianglesBetween(points);
  }
  const colours = triangles.map((triangle) => colourIn(cornersOf(points, triangle), soft, picture).mean);
  return { points, triangles, colours };
}

/** How much the colour changes at each pixel. */
function edgesOf(colours: readonly Channel[], { width, height }: Grid): Channel {
  const edges = new Float32Array(width * height);
  for (const channel of labChannels(colours))
    for (let y = 1; y < height - 1; y++)
      for (let x = 1, pixel = y * width + 1; x < width - 1; x++, pixel++) {
        const across = channel[pixel + 1]! - channel[pixel - 1]!;
        edges[pixel]! += Math.hypot(across, channel[pixel + width]! - channel[pixel - width]!);
      }
  return edges;
}

/** Points along the edges first, then between them; none is too near another. */
function pointsOn(edges: Channel, { width, height }: Grid): Point[] {
  const side = Math.max(width, height);
  const around = (values: Channel): Channel => boxBlur(values, width, height, side / 80);
  const busy = around(around(edges));
  const most = Math.max(BUSY, percentile(busy, 0.97));
  const random = rng(7);
  const wishes = edges.map((edge) => edge + 0.05 * random());
  const order = Uint32Array.from(wishes.keys()).sort((one, other) => wishes[other]! - wishes[one]!);
  const taken = new Uint8Array(width * height);
  const points: Point[] = [];
  for (const pixel of order) {
    if (taken[pixel]) continue;
    const x = pixel % width;
    const y = Math.floor(pixel / width);
    points.push([x + 0.5, y + 0.5]);
    take(
      taken,
      { width, height },
      x,
      y,
      side * (WIDE + (FINE - WIDE) * clamp01(busy[pixel]! / most) ** 0.34),
    );
  }
  return points;
}

/** Keeps a disc free of other points. */
function take(taken: Uint8Array, { width, height }: Grid, x: number, y: number, radius: number): void {
  for (let row = Math.max(0, Math.ceil(y - radius)); row <= Math.min(height - 1, y + radius); row++) {
    const half = Math.sqrt(radius * radius - (row - y) ** 2);
    const start = row * width + Math.max(0, Math.ceil(x - half));
    taken.fill(1, start, row * width + Math.min(width - 1, Math.floor(x + half)) + 1);
  }
}

/** Points outside the picture, so that triangles cover all of it. */
function ringAround({ width, height }: Grid): Point[] {
  const gap = WIDE * Math.max(width, height);
  const ring: Point[] = [];
  for (let x = -gap; x < width + 2 * gap; x += gap) ring.push([x, -0.6 * gap], [x + 0.3, height + 0.6 * gap]);
  for (let y = 0.2 * gap; y < height; y += gap) ring.push([-0.7 * gap, y], [width + 0.7 * gap, y + 0.3]);
  return ring;
}

/** Moves each point to where the triangles round it hold one colour each and aren't thin. */
function settle(
  points: Point[],
  triangles: readonly Triangle[],
  colours: readonly Channel[],
  size: Grid,
  step: number,
): void {
  const around = points.map((): Triangle[] => []);
  for (const triangle of triangles) for (const at of triangle) around[at]!.push(triangle);
  const lossAt = (at: number, place: Point): number => {
    points[at] = place;
    return around[at]!.reduce((loss, triangle) => {
      const corners = cornersOf(points, triangle);
      return loss + colourIn(corners, colours, size).spread + THIN * thinness(corners);
    }, 0);
  };
  for (const [at, own] of points.entries()) {
    if (own[0] < 0 || own[1] < 0 || own[0] > size.width || own[1] > size.height) continue;
    let [best, least] = [own, lossAt(at, own)];
    for (const [x, y] of WAYS) {
      const place: Point = [own[0] + x * step, own[1] + y * step];
      const loss = lossAt(at, place);
      if (loss < least) [best, least] = [place, loss];
    }
    points[at] = best;
  }
}
