import { areasOf, sizesOf, type Areas } from '../areas.ts';
import type { Channel } from '../pixels.ts';
import { distance, type Lab } from './lab.ts';

/** How many pixels of each level lie along each area, one area after the other. */
function borders({ of, count }: Areas, levels: Uint8Array, width: number, kinds: number): Int32Array {
  const along = new Int32Array(count * kinds);
  const meet = (one: number, other: number): void => {
    if (levels[one] === levels[other]) return;
    along[of[one]! * kinds + levels[other]!]!++;
    along[of[other]! * kinds + levels[one]!]!++;
  };
  for (let pixel = 1; pixel < of.length; pixel++) {
    if (pixel % width) meet(pixel - 1, pixel);
    if (pixel >= width) meet(pixel - width, pixel);
  }
  return along;
}

/** The levels that an area may go to. */
type Heirs = readonly [first: number, second: number];

/**
 * Gives areas smaller than this to the level round them, and seams whose colour lies between those on either side to both.
 * What differs much may be smaller: an eye stays.
 */
export function sweepCrumbs(
  levels: Uint8Array,
  width: number,
  [light, red, yellow]: readonly Channel[],
  colours: readonly Lab[],
  least: number,
): void {
  const areas = areasOf(levels, width);
  const sizes = sizesOf(areas);
  const along = borders(areas, levels, width, colours.length);
  const known = new Map<number, Heirs | undefined>();
  const gap = (level: number, pixel: number): number =>
    distance(colours[level]!, light![pixel]!, red![pixel]!, yellow![pixel]!);
  for (let pixel = 0; pixel < levels.length; pixel++) {
    const area = areas.of[pixel]!;
    if (!known.has(area)) {
      const beside = along.subarray(area * colours.length, (area + 1) * colours.length);
      known.set(area, heirsOf(levels[pixel]!, sizes[area]!, beside, colours, least));
    }
    const heirs = known.get(area);
    if (heirs) levels[pixel] = gap(heirs[0], pixel) <= gap(heirs[1], pixel) ? heirs[0] : heirs[1];
  }
}

function heirsOf(
  own: number,
  size: number,
  beside: Int32Array,
  colours: readonly Lab[],
  least: number,
): Heirs | undefined {
  const order = [...beside.keys()].sort((one, other) => beside[other]! - beside[one]!);
  const [first, second] = order as [number, number];
  if (!beside[first]) return undefined;
  const gap = (one: number, other: number): number => Math.sqrt(distance(colours[one]!, ...colours[other]!));
  const isThin = size < 2 * beside.reduce((sum, count) => sum + count, 0);
  const isBetween = gap(first, own) + gap(own, second) < 1.4 * gap(first, second);
  if (isThin && isBetween && beside[second]! > 0.25 * beside[first]!) return [first, second];
  const isCrumb = size < least / 4 || size * (4 * gap(own, first)) ** 2 < least;
  return isCrumb ? [first, first] : undefined;
}
