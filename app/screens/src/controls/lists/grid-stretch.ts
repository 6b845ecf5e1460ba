/** How cards of one height fill a width; lengths in pixels. */
export interface GridShape {
  columns: number;
  height: number;
  gap: number;
}

/** A run of cards, and the room that the ones above and below it take. */
export interface Stretch {
  first: number;
  /** The card after the last one. */
  end: number;
  above: number;
  below: number;
}

/** The cards between two heights of a grid: as many whole rows as touch them. */
export function stretchBetween(shape: GridShape, count: number, top: number, bottom: number): Stretch {
  const { columns, gap } = shape;
  const pitch = shape.height + gap;
  const rows = Math.ceil(count / columns);
  const from = Math.min(Math.max(0, Math.floor(top / pitch)), Math.max(0, rows - 1));
  const to = Math.min(rows, Math.max(from + 1, Math.ceil(bottom / pitch)));
  return {
    first: from * columns,
    end: Math.min(count, to * columns),
    above: from * pitch,
    below: Math.max(0, rows - to) * pitch,
  };
}
