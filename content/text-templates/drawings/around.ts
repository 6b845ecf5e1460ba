import { type Block, gap, moved, type Placed, rect, scatter, turn } from '../dsl/index.ts';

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

/** Of its width, what runs along an edge is drawn so far beyond both ends: as far as the widest pages reach. */
const FARTHER = 1.3;

/** Parts that repeat along an edge and go on beyond both ends; the first within the box has the index 0. */
export function alongEdge(
  width: number,
  height: number,
  count: number,
  make: (index: number) => readonly Placed[],
): Block {
  const more = Math.ceil(count * FARTHER);
  const parts = Array.from({ length: count + 2 * more }, (_, place) => make(place - more));
  return inBox(width, height, parts.flat());
}

/** Things side by side on a floor that is as wide as the page. */
export const onFloor = (width: number, row: Block, floor: string): Block =>
  inBox(width, row.height + 45, [
    [rect(width, 90, { fill: floor }), 0, row.height - 45],
    [row, (width - row.width) / 2, 0],
  ]);

/** A picture that begins so far above the edge from which it hangs. */
export const hungHigher = (block: Block, by: number): Block =>
  inBox(block.width, block.height - by, [[block, 0, -by]]);

/** Colours that take turns. */
export const inTurn = (colours: readonly string[], index: number): string =>
  colours.at(index % colours.length)!;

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
