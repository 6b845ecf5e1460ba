import { type Block, gap, moved, type Placed, scatter, turn } from '../dsl/index.ts';

/** Puts a block's middle at a point. */
export const centredAt = (block: Block, x: number, y: number): Placed => [
  block,
  x - block.width / 2,
  y - block.height / 2,
];

/** Blocks round the middle of a square, each turned to look outwards; the first stands at the top. */
export function ringOf(across: number, count: number, make: (index: number) => Block, lean = 0): Block {
  const places = Array.from({ length: count }, (_, index): Placed => {
    const degrees = (index * 360) / count;
    const angle = ((degrees - 90) * Math.PI) / 180;
    const block = make(index);
    const reach = (across - block.height) / 2;
    const x = across / 2 + reach * Math.cos(angle);
    const y = across / 2 + reach * Math.sin(angle);
    return centredAt(turn(block, degrees + lean), x, y);
  });
  return inBox(across, across, places);
}

/** Blocks at their places in a box of that size, whatever they reach. */
export const inBox = (width: number, height: number, parts: readonly Placed[]): Block => ({
  width,
  height,
  elements: parts.flatMap(([block, x, y]) => moved(block, x, y)),
});

/** A picture that begins so far above the edge from which it hangs. */
export const hungHigher = (block: Block, by: number): Block =>
  inBox(block.width, block.height - by, [[block, 0, -by]]);

/** Colours that take turns. */
export const inTurn = (colours: readonly string[], index: number): string => colours[index % colours.length]!;

/** Small things strewn over a box, at shares of its size. */
export const strewn = (
  width: number,
  height: number,
  places: readonly (readonly [x: number, y: number])[],
  make: (index: number) => Block,
): Block =>
  scatter(
    gap(width, height),
    places.map(([x, y], index) => centredAt(make(index), x * width, y * height)),
  );
