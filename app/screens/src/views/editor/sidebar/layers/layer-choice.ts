import type { LayerPlace } from '../../page/groups/regrouping.ts';
import type { LayerMember, LayerRow } from '../../page/elements/selection-model.ts';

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
  rows: readonly { id: string; members: readonly { id: string; depth: number }[] }[],
  { id, side }: LayerPlace,
): LayerPlace & { depth: number } {
  const list = rows.flatMap((row) => [{ id: row.id, depth: 0 }, ...row.members]);
  const at = list.findIndex((row) => row.id === id);
  const depth = list[at]?.depth ?? 0;
  let end = at;
  while (side === 'below' && (list[end + 1]?.depth ?? 0) > depth) end++;
  return { id: list[end]?.id ?? id, side, depth };
}

/** A row of the list, and whether it can be opened. */
export type Unfolded<Row> = Row & { isGroup: boolean };

function membersIn(
  members: readonly LayerMember[],
  open: ReadonlySet<string>,
): readonly Unfolded<LayerMember>[] {
  let folded = Infinity;
  return members.flatMap((member, index) => {
    if (member.depth > folded) return [];
    const isGroup = (members[index + 1]?.depth ?? 0) > member.depth;
    folded = isGroup && !open.has(member.id) ? member.depth : Infinity;
    return { ...member, isGroup };
  });
}

/** The layers with those of their members that can be seen while these groups are open. */
export const unfolded = (rows: readonly LayerRow[], open: ReadonlySet<string>) =>
  rows.map((row) => ({
    ...row,
    isGroup: row.members.length > 0,
    members: open.has(row.id) ? membersIn(row.members, open) : [],
  }));

const PART = 40;
const ROW = 32;
const MEMBER = 28;

/** The list cut into parts, with their heights. */
export function inParts<Row extends { members: readonly unknown[] }>(
  rows: readonly Row[],
): { rows: readonly Row[]; height: number }[] {
  return Array.from({ length: Math.ceil(rows.length / PART) }, (_, index) => {
    const part = rows.slice(index * PART, (index + 1) * PART);
    return { rows: part, height: part.reduce((sum, row) => sum + ROW + row.members.length * MEMBER, 0) };
  });
}
