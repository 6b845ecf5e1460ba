import type { SheetPlan } from './sheet-plan.ts';

/** Copies that are nearer than this, in inches, touch. */
export const TOUCHING = 0.01;

/**
 * Which half of an open card each place of a sheet holds: 0 is the left or upper one. Null where copies don't lie in pairs
 * that touch.
 */
function halvesOf({ centres, columns, rows, rotated, cell }: SheetPlan): number[] | null {
  const isStack = columns === 1 && !rotated;
  // Turned copies that are held upright follow each other down the sheet.
  const isDown = isStack || rotated;
  const next = centres[isDown ? columns : 1];
  if ((isDown ? rows : columns) % 2 || !next) return null;
  const step = isDown ? next.y - centres[0]!.y : next.x - centres[0]!.x;
  if (step > (isStack ? cell.height : cell.width) + TOUCHING) return null;
  return centres.map((_, place) => (isDown ? Math.floor(place / columns) : place % columns) % 2);
}

/**
 * Where the pages of a card lie that is folded in the middle, on the outside of its sheet and on the inside: in their order
 * they are the front, one or two pages inside, and the back. Null when there are more or fewer, or the sheet can't be folded so.
 */
export function foldedCard(plan: SheetPlan, pages: number): (number | null)[][] | null {
  const halves = pages >= 2 && pages <= 4 ? halvesOf(plan) : null;
  if (!halves) return null;
  const outside = [pages > 2 ? pages - 1 : null, 0];
  const inside = pages < 4 ? [null, 1] : [1, 2];
  return [outside, inside].map((side) => halves.map((half) => side[half]!));
}
