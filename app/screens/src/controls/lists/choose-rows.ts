interface Row {
  id: string;
  selected: boolean;
}

/** The keys that are held at a click. */
export type Held = Pick<MouseEvent, 'shiftKey' | 'ctrlKey' | 'metaKey'>;

/** What a click on a row of a list chooses, and the row from which the next run starts. */
export function chooseRows(
  rows: readonly Row[],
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
