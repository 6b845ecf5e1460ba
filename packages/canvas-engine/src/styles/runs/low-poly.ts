import { facetsOf, type Facets } from '../shapes/facets.ts';
import { labOf, rgbOf } from '../shapes/lab.ts';
import { hash2 } from '../noise.ts';
import { ink, put, type PixelBuffer, type Rgb } from '../pixels.ts';
import { shrunk } from '../shapes/shrink.ts';
import { cornersOf, eachRow, type Point } from '../shapes/triangles.ts';

/** The longer side at which the triangles are found: every size of a photo gets the same ones. */
const SIDE = 520;

/** Folded from triangles, each in one clean colour. */
export function lowPoly(picture: PixelBuffer): void {
  const small = shrunk(picture, SIDE);
  const facets = facetsOf(small);
  const across = picture.width / small.width;
  const down = picture.height / small.height;
  const points = facets.points.map(([x, y]): Point => [x * across, y * down]);
  const colours = facets.colours.map((colour, at) => facet(colour, hash2(at, 3, 7) - 0.5));
  for (const [at, triangle] of facets.triangles.entries())
    eachRow(cornersOf(points, triangle), picture, (start, end) => {
      for (let pixel = start; pixel < end; pixel++) put(picture.data, pixel, ...colours[at]!);
    });
  smoothEdges(picture, { ...facets, points, colours });
}

/** Fresher than in the photo, and turned a little to the light or away from it. */
function facet(colour: Rgb, turn: number): Rgb {
  const [light, red, yellow] = labOf(...colour);
  return rgbOf([0.07 + 0.92 * light + 0.03 * turn, 1.12 * red, 1.12 * yellow]);
}

/** Finds each edge between two triangles, and mixes their colours along it. */
function smoothEdges(picture: PixelBuffer, { points, triangles, colours }: Facets): void {
  const sides = new Map<number, number>();
  for (const [at, corners] of triangles.entries())
    for (const [corner, from] of corners.entries()) {
      const to = corners[(corner + 1) % 3]!;
      const key = Math.min(from, to) * points.length + Math.max(from, to);
      const other = sides.get(key);
      const inner = points[corners[(corner + 2) % 3]!]!;
      if (other === undefined) sides.set(key, at);
      else smoothEdge(picture, [points[from]!, points[to]!, inner], colours[at]!, colours[other]!);
    }
}

/** Pixels that an edge cuts get both colours; the first lies on the side of the third point. */
function smoothEdge(
  { data, width, height }: PixelBuffer,
  [from, to, inner]: readonly [Point, Point, Point],
  one: Rgb,
  other: Rgb,
): void {
  const dx = to[0] - from[0];
  const dy = to[1] - from[1];
  const turn = dx * (inner[1] - from[1]) - dy * (inner[0] - from[0]) < 0 ? -1 : 1;
  const along = Math.abs(dx) > Math.abs(dy) ? 0 : 1;
  const slope = along ? dx / dy : dy / dx;
  const end = Math.max(from[along], to[along]) - 0.5;
  for (let at = Math.ceil(Math.min(from[along], to[along]) - 0.5); at < end; at++) {
    const middle = Math.floor(from[1 - along]! + (at + 0.5 - from[along]) * slope);
    for (let beside = middle - 1; beside <= middle + 1; beside++) {
      const [x, y] = along ? [beside, at] : [at, beside];
      if (x < 0 || y < 0 || x >= width || y >= height) continue;
      const away = (turn * (dx * (y + 0.5 - from[1]) - dy * (x + 0.5 - from[0]))) / Math.hypot(dx, dy);
      if (Math.abs(away) < 0.5) ink(data, y * width + x, other, one, 0.5 + away);
    }
  }
}
