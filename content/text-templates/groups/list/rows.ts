import { type Block, gap, hstack, text, vstack } from '../../dsl/index.ts';

/** Blocks below each other at one distance, whichever letters hang below their lines. */
export function evenRows(rows: readonly Block[], pitch: number): Block {
  const lines = rows.map((row) => {
    const rest = pitch - row.height;
    return vstack([gap(row.width, Math.max(0, rest / 2)), row, gap(1, Math.max(0, rest / 2))], {
      align: 'left',
    });
  });
  return vstack(lines, { align: 'left' });
}

/** A line of text as high as its capitals, so that marks beside it stand in its middle. */
export function lineOf(words: string, font: string, size: number, color: string): Block {
  const line = text(words, font, { size, color, align: 'left' });
  const { height } = text('H', font, { size });
  // What reaches higher or lower than a capital sticks out.
  const up = line.base! - height;
  return { width: line.width, height, elements: line.elements.map((each) => ({ ...each, y: each.y - up })) };
}

/** Two blocks at the ends of a row. */
export const ends = (left: Block, right: Block, width: number): Block =>
  hstack([left, gap(Math.max(40, width - left.width - right.width)), right]);

/** A heading above rows. */
export const headed = (head: Block, rows: Block, distance = 50): Block =>
  vstack([head, rows], { gap: distance, align: 'left' });
