import type { LayerPlace } from '../../page/operations/regrouping.ts';
import type { LayerRow } from '../../page/selection-model.ts';

/**
 * Where a layer lands that is held over a row: above or below it, or in the group whose row it is. `at`: how far down
 * the row the pointer is, from 0 to 1.
 */
export function dropSide(at: number, isGroup: boolean): LayerPlace['side'] {
  if (isGroup && at > 0.3 && at < 0.7) return 'into';
  return at < 0.5 ? 'above' : 'below';
}

/** Which row shows the place, and how many groups it lies in: what is below a group comes after the group's members. */
export function dropMark(
  rows: readonly Pick<LayerRow, 'id' | 'members'>[],
  { id, side }: LayerPlace,
): LayerPlace & { depth: number } {
  const list = rows.flatMap((row) => [{ id: row.id, depth: 0 }, ...row.members]);
  const at = list.findIndex((row) => row.id === id);
  const depth = list[at]?.depth ?? 0;
  let end = at;
  while (side === 'below' && (list[end + 1]?.depth ?? 0) > depth) end++;
  return { id: list[end]?.id ?? id, side, depth };
}

const [PART, ROW, MEMBER] = [40, 32, 28];

/** The list cut into parts, with their heights. */
export function inParts(rows: readonly LayerRow[]): { rows: readonly LayerRow[]; height: number }[] {
  return Array.from({ length: Math.ceil(rows.length / PART) }, (_, index) => {
    const part = rows.slice(index * PART, (index + 1) * PART);
    return { rows: part, height: part.reduce((sum, row) => sum + ROW + row.members.length * MEMBER, 0) };
  });
}
