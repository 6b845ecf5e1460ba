import { type Block, framed, gap, over, rect, turn, vstack } from '../../dsl/index.ts';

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

/** A heading above rows. */
export const headed = (head: Block, rows: Block, distance = 50): Block =>
  vstack([head, rows], { gap: distance, align: 'left' });

/** A list on a card of its own, if it has a ground. */
export const onCard = (ground: string | undefined, list: Block): Block =>
  ground ? framed(list, [76, 84], { fill: ground, radius: 40 }) : list;

/** The mark of what is not to be. */
export function cross(across: number, fill: string): Block {
  const stroke = rect(across * 1.1, across * 0.18, { fill, radius: across * 0.09 });
  return over(turn(stroke, 45), turn(stroke, -45));
}
