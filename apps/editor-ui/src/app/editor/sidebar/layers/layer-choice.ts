import type { LayerRow } from '../../../state/bridge/selection-model.ts';

type Chosen = Pick<LayerRow, 'id' | 'selected'>;
type Held = Pick<MouseEvent, 'shiftKey' | 'ctrlKey' | 'metaKey'>;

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

/** The place in the stack for a row that was dropped above or below another; the list shows the front first. */
export function droppedIndex(dragged: number, target: number, side: 'above' | 'below'): number {
  const isBehind = dragged < target;
  if (side === 'above') return isBehind ? target : target + 1;
  return isBehind ? target - 1 : target;
}
