import { type Block, circle, ellipse, leaf, over, rect, scatter, turn } from '../dsl/index.ts';
import { centredAt, inBox, inTurn, ringOf } from './around.ts';

/** An upright twig with leaves on both sides, and one at its tip. */
export function twig(length: number, greens: readonly string[], pairs = 5): Block {
  const width = length * 0.42;
  const size = length / (pairs + 1);
  const leaves = Array.from({ length: pairs * 2 }, (_, index) => {
    const side = index % 2 ? 1 : -1;
    const row = Math.floor(index / 2);
    const blade = turn(leaf(size * 0.5, size * 1.25, { fill: inTurn(greens, row) }), side * 48);
    return centredAt(blade, width / 2 + side * size * 0.52, size * (1.35 + row * 0.9));
  });
  const stalk = rect(Math.max(4, length / 90), length - size, { fill: greens[0], radius: 3 });
  const tip = leaf(size * 0.5, size * 1.2, { fill: greens[0] });
  return inBox(width, length, [
    centredAt(stalk, width / 2, length / 2 + size / 2),
    centredAt(tip, width / 2, size * 0.6),
    ...leaves,
  ]);
}

/** Leaves round a circle, with berries between them. */
export function wreath(across: number, greens: readonly string[], berry: string, count = 30): Block {
  const blades = ringOf(
    across,
    count,
    (index) => leaf(across * 0.052, across * 0.15, { fill: inTurn(greens, index) }),
    62,
  );
  const berries = ringOf(across * 0.97, count / 3, () => circle(across * 0.026, { fill: berry }));
  return over(blades, berries);
}

/** A flower seen from above. */
export function flower(across: number, petal: string, middle: string, count = 8): Block {
  const petals = ringOf(across, count, () => ellipse(across * 0.3, across * 0.44, { fill: petal }));
  return over(petals, circle(across * 0.28, { fill: middle }));
}

/** A flower on its stalk. */
export function standingFlower(height: number, petal: string, middle: string, green: string): Block {
  const across = height * 0.42;
  const stalk = rect(height * 0.025, height - across / 2, { fill: green });
  const blade = (side: number) => turn(leaf(height * 0.09, height * 0.3, { fill: green }), side * 40);
  return inBox(across, height, [
    [stalk, across / 2 - height * 0.0125, across / 2],
    centredAt(blade(-1), across * 0.26, height * 0.78),
    centredAt(blade(1), across * 0.74, height * 0.7),
    [flower(across, petal, middle), 0, 0],
  ]);
}

/** Flowers that stand side by side, as high as told. */
export const meadow = (
  width: number,
  heights: readonly number[],
  petals: readonly string[],
  middle: string,
  green: string,
): Block => {
  const tallest = Math.max(...heights);
  const step = width / heights.length;
  return scatter(
    { width, height: tallest, elements: [] },
    heights.map((height, index) => {
      const one = standingFlower(height, inTurn(petals, index), middle, green);
      return [one, step * (index + 0.5) - one.width / 2, tallest - height];
    }),
  );
};
