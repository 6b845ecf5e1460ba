import type { LayerPlace } from '../../../state/bridge/groups/regrouping.ts';
import type { LayerRow } from '../../../state/bridge/selection-model.ts';

type Chosen = Pick<LayerRow, 'id' | 'selected'>;
export type Held = Pick<MouseEvent, 'shiftKey' | 'ctrlKey' | 'metaKey'>;

/** What a click on a row chooses, and the row from which the next run starts. `rows`: all layers of the page. */
export function chooseLayers(
  rows: readonly Chosen[],
  id: string,
  anchor: string | null,
  held: Held,
): { ids: string[]; anchor: string } {
  const chosen = rows.filter(({ selected }) => selected).map((row) => row.id);
  const isAdding = held.ctrlKey || held.metaKey;
  const [from, to] = [anchor, id].map((end) => rows.findIndex((row) => row.id === end)) as [number, number];
  if (held.shiftKey && from >= 0) {
    const run = rows.slice(Math.min(from, to), Math.max(from, to) + 1).map((row) => row.id);
    return { ids: isAdding ? [...new Set([...chosen, ...run])] : run, anchor: anchor! };
  }
  if (!isAdding) return { ids: [id], anchor: id };
  return { ids: chosen.includes(id) ? chosen.filter((other) => other !== id) : [...chosen, id], anchor: id };
}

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
