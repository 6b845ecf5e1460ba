import { type Block, gap, moved, type Placed } from './block.ts';
import { rule } from './shapes.ts';
import { heldAt } from './text.ts';

type Maybe = Block | false | null | undefined | '';

/** One distance for all seams, or a list of them; a negative one lets blocks overlap. */
type Gap = number | readonly number[];

const gapAt = (distance: Gap, seam: number): number =>
  typeof distance === 'number' ? distance : (distance[seam] ?? 0);

const present = (blocks: readonly Maybe[]): Block[] => blocks.filter((block) => !!block);

/** Where each block begins when they follow one another, and where the last one ends. */
function follow(lengths: number[], distance: Gap): { starts: number[]; end: number } {
  let end = 0;
  const starts = lengths.map((length, index) => {
    const start = index ? end + gapAt(distance, index - 1) : 0;
    end = start + length;
    return start;
  });
  return { starts, end };
}

interface StackOptions {
  gap?: Gap;
  align?: 'left' | 'center' | 'right';
  width?: number;
}

/** Blocks below each other; left out ones leave no gap. Lines of text are held at the column's own edge. */
export function vstack(given: readonly Maybe[], options: StackOptions = {}): Block {
  const blocks = present(given);
  const {
    gap: distance = 0,
    align = 'center',
    width = Math.max(...blocks.map((each) => each.width)),
  } = options;
  const share = { left: 0, center: 0.5, right: 1 }[align];
  const { starts, end: height } = follow(
    blocks.map((each) => each.height),
    distance,
  );
  const elements = blocks.flatMap((each, index) =>
    moved(align === 'center' ? each : heldAt(each, align), (width - each.width) * share, starts[index]!),
  );
  return { width, height, elements };
}

interface RowOptions {
  gap?: Gap;
  /** "baseline" lines texts up by their last line, and other blocks by their foot. */
  align?: 'middle' | 'top' | 'bottom' | 'baseline';
}

const baseOf = ({ base, height }: Block): number => base ?? height;

/** At an end of a row, a line of text that nobody holds elsewhere grows away from the others. */
function heldAtNeighbour(block: Block, index: number, { length }: readonly Block[]): Block {
  const isAtEnd = length > 1 && (index === 0 || index === length - 1);
  return isAtEnd && block.elements[0]?.align === 'center' ? heldAt(block, index ? 'left' : 'right') : block;
}

/** Blocks side by side. A line of text at an end is held at its neighbour. */
export function hstack(
  given: readonly Maybe[],
  { gap: distance = 0, align = 'middle' }: RowOptions = {},
): Block {
  const blocks = present(given).map(heldAtNeighbour);
  const { starts, end: width } = follow(
    blocks.map((each) => each.width),
    distance,
  );
  const onBase = align === 'baseline';
  const highest = Math.max(...blocks.map(baseOf));
  const tallest = Math.max(...blocks.map((each) => each.height));
  const share = { top: 0, middle: 0.5, bottom: 1, baseline: 0 }[align];
  const topOf = (each: Block) => (onBase ? highest - baseOf(each) : (tallest - each.height) * share);
  return {
    width,
    height: onBase ? Math.max(...blocks.map((each) => topOf(each) + each.height)) : tallest,
    elements: blocks.flatMap((each, index) => moved(each, starts[index]!, topOf(each))),
  };
}

/** Two blocks at the ends of a row of that width, each held at its own end. */
export function ends(left: Block, right: Block, width: number): Block {
  const between = gap(Math.max(40, width - left.width - right.width));
  return hstack([heldAt(left, 'left'), between, heldAt(right, 'right')], { align: 'baseline' });
}

/** One block over the middle of another, or so far beside it. */
export function over(below: Block, above: Block, { dx = 0, dy = 0 } = {}): Block {
  const width = Math.max(below.width, above.width);
  const height = Math.max(below.height, above.height);
  const centred = (block: Block, x: number, y: number) =>
    moved(block, (width - block.width) / 2 + x, (height - block.height) / 2 + y);
  return { width, height, elements: [...centred(below, 0, 0), ...centred(above, dx, dy)] };
}

/** The box round a block and what is placed about it, and both moved into it. */
function around(block: Block, extras: readonly Placed[]) {
  const left = Math.min(0, ...extras.map(([, x]) => x));
  const top = Math.min(0, ...extras.map(([, , y]) => y));
  return {
    width: Math.max(block.width, ...extras.map(([each, x]) => x + each.width)) - left,
    height: Math.max(block.height, ...extras.map(([each, , y]) => y + each.height)) - top,
    own: moved(block, -left, -top),
    others: extras.flatMap(([each, x, y]) => moved(each, x - left, y - top)),
  };
}

/** A block with others laid on it, each at its place from the block's top left corner. */
export function scatter(block: Block, extras: readonly Placed[]): Block {
  const { width, height, own, others } = around(block, extras);
  return { width, height, elements: [...own, ...others] };
}

/** A block with others laid beneath it. */
export function backdrop(block: Block, extras: readonly Placed[]): Block {
  const { width, height, own, others } = around(block, extras);
  return { width, height, elements: [...others, ...own] };
}

/** A block between two bars; the whole row has the given width. */
export function ruled(block: Block, width: number, thickness: number, color: string, space = 20): Block {
  const side = rule(Math.max(0, (width - block.width) / 2 - space), thickness, color);
  return hstack([side, gap(space), block, gap(space), side]);
}

/** A line with an ornament in its middle. */
export const flourish = (width: number, middle: Block, thickness: number, color: string): Block =>
  ruled(middle, width, thickness, color, 12);
