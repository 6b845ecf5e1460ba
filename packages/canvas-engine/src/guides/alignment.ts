/** An upright box in page units. */
export interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

/** A line across an axis, at a place on it. */
export interface Line {
  at: number;
  from: number;
  to: number;
}

export type Axis = 'x' | 'y';

/** Where boxes begin, end and have their middle along an axis, each list in order of place. */
export interface Stops {
  edges: readonly Line[];
  centres: readonly Line[];
}

/** A box along an axis: its beginning and length, and the same across. */
export function along({ left, top, width, height }: Box, axis: Axis): [number, number, number, number] {
  return axis === 'x' ? [left, width, top, height] : [top, height, left, width];
}

const byPlace = (one: Line, other: Line): number => one.at - other.at;

function linesOf(box: Box, axis: Axis): { edges: Line[]; centre: Line } {
  const [start, length, from, breadth] = along(box, axis);
  const line = (at: number): Line => ({ at, from, to: from + breadth });
  return { edges: [line(start), line(start + length)], centre: line(start + length / 2) };
}

/** What a box can line up with: the edges and middles of others, and the edges of the page. */
export function stopsOf(boxes: readonly Box[], page: Box, axis: Axis): Stops {
  const lines = boxes.map((box) => linesOf(box, axis));
  const edges = [...lines.flatMap((line) => line.edges), ...linesOf(page, axis).edges];
  return { edges: edges.sort(byPlace), centres: lines.map((line) => line.centre).sort(byPlace) };
}

/** The lines within a distance of a place. */
function near(lines: readonly Line[], place: number, reach: number): Line[] {
  let [low, high] = [0, lines.length];
  while (low < high) {
    const middle = (low + high) >> 1;
    if (lines[middle]!.at < place - reach) low = middle + 1;
    else high = middle;
  }
  let end = low;
  while (end < lines.length && lines[end]!.at <= place + reach) end++;
  return lines.slice(low, end);
}

const waysTo = (stops: readonly Line[], { at }: Line, reach: number): number[] =>
  near(stops, at, reach).map((stop) => stop.at - at);

const shortest = (ways: readonly number[]): number | undefined =>
  ways.length > 0 ? ways.reduce((best, way) => (Math.abs(way) < Math.abs(best) ? way : best)) : undefined;

/** How far a box has to move along an axis to line up with the nearest stop in reach. */
export function wayToStop(box: Box, stops: Stops, axis: Axis, reach: number): number | undefined {
  const { edges, centre } = linesOf(box, axis);
  return shortest([
    ...edges.flatMap((edge) => waysTo(stops.edges, edge, reach)),
    ...waysTo(stops.centres, centre, reach),
  ]);
}

/** The line on which a box begins along an axis, or ends. */
export const edgeOf = (box: Box, axis: Axis, side: 'start' | 'end'): Line =>
  linesOf(box, axis).edges[side === 'start' ? 0 : 1]!;

/** The same for one edge that is dragged by itself. */
export const wayOfEdge = (edge: Line, stops: readonly Line[], reach: number): number | undefined =>
  shortest(waysTo(stops, edge, reach));

/** Rounding errors of turned boxes. */
const SAME = 0.01;

/** The lines on which a box lies together with others, long enough to touch them all: its edges, or else its middle. */
export function sharedLines(box: Box, stops: Stops, axis: Axis): Line[] {
  const { edges, centre } = linesOf(box, axis);
  const shared = edges.flatMap((edge) => sharedLine(edge, stops.edges));
  return shared.length > 0 ? shared : sharedLine(centre, stops.centres);
}

/** The line through an edge and all that lies on it; none for an edge by itself. */
export function sharedLine(own: Line, stops: readonly Line[]): Line[] {
  const others = near(stops, own.at, SAME);
  if (others.length === 0) return [];
  const join = (line: Line, other: Line): Line => ({
    at: line.at,
    from: Math.min(line.from, other.from),
    to: Math.max(line.to, other.to),
  });
  return [others.reduce(join, own)];
}
