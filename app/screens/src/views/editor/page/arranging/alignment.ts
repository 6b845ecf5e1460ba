// Where elements go when several are lined up or spaced: pure arithmetic on their boxes.
export interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

export interface Shift {
  x: number;
  y: number;
}

export type Edge = 'left' | 'center' | 'right' | 'top' | 'middle' | 'bottom';
export type Axis = 'horizontal' | 'vertical';

interface Span {
  start: number;
  size: number;
}

const across = ({ left, width }: Box): Span => ({ start: left, size: width });
const down = ({ top, height }: Box): Span => ({ start: top, size: height });
const along = (axis: Axis): ((box: Box) => Span) => (axis === 'horizontal' ? across : down);
const shift = (axis: Axis, by: number): Shift => (axis === 'horizontal' ? { x: by, y: 0 } : { x: 0, y: by });

/** At which part of a box an edge lies: 0 at its start, 1 at its end. */
const EDGES: Record<Edge, [Axis, number]> = {
  left: ['horizontal', 0],
  center: ['horizontal', 0.5],
  right: ['horizontal', 1],
  top: ['vertical', 0],
  middle: ['vertical', 0.5],
  bottom: ['vertical', 1],
};

/** Lines the boxes up on an edge, or on the middle, of them all together. */
export function alignShifts(boxes: readonly Box[], edge: Edge): Shift[] {
  const [axis, part] = EDGES[edge];
  const spans = boxes.map(along(axis));
  const low = Math.min(...spans.map(({ start }) => start));
  const high = Math.max(...spans.map(({ start, size }) => start + size));
  const target = low + (high - low) * part;
  return spans.map(({ start, size }) => shift(axis, target - (start + size * part)));
}

/** Walks the boxes in their order along the axis; `place` answers where each one's start belongs. */
function spread(
  boxes: readonly Box[],
  axis: Axis,
  sortBy: (span: Span) => number,
  place: (sorted: readonly Span[]) => number[],
): Shift[] {
  const shifts: Shift[] = boxes.map(() => ({ x: 0, y: 0 }));
  if (boxes.length < 3) return shifts;
  const sorted = boxes
    .map((box, index) => ({ ...along(axis)(box), index }))
    .sort((a, b) => sortBy(a) - sortBy(b));
  const starts = place(sorted);
  sorted.forEach(({ start, index }, at) => (shifts[index] = shift(axis, starts[at]! - start)));
  return shifts;
}

/** Equal gaps between neighbours; the first and the last stay. */
export const gapShifts = (boxes: readonly Box[], axis: Axis): Shift[] =>
  spread(
    boxes,
    axis,
    ({ start }) => start,
    (sorted) => {
      const last = sorted.at(-1)!;
      const sizes = sorted.reduce((sum, { size }) => sum + size, 0);
      const gap = (last.start + last.size - sorted[0]!.start - sizes) / (sorted.length - 1);
      let next = sorted[0]!.start;
      return sorted.map(({ size }) => {
        const start = next;
        next += size + gap;
        return start;
      });
    },
  );

/** Equal steps between centres. */
export const centreShifts = (boxes: readonly Box[], axis: Axis): Shift[] => {
  const centre = ({ start, size }: Span): number => start + size / 2;
  return spread(boxes, axis, centre, (sorted) => {
    const first = centre(sorted[0]!);
    const step = (centre(sorted.at(-1)!) - first) / (sorted.length - 1);
    return sorted.map(({ size }, index) => first + step * index - size / 2);
  });
};
