import { clamp } from '../video/maths.ts';
import { gridBox } from './frame-place.ts';
import { EPS, isTiled, itemOf, near, type TiledFrame } from './items.ts';
import type { Cell } from './mosaic-cells.ts';
import type { CollageItem, CollageProject } from './project-types.ts';

/** A line between frames of the grid that hang together along it. Places are shares of the content. */
export interface CollageDivider {
  /** "x": the line is upright, and moving it changes widths. */
  axis: 'x' | 'y';
  at: number;
  /** The ids of the frames that end on the line, and of those that begin on it. */
  before: string[];
  after: string[];
  /** The stretch of the line that has frames on both sides. */
  from: number;
  to: number;
}

type Axis = CollageDivider['axis'];
type Stretch = readonly [from: number, to: number];

const LEAST_SHARE = 0.03;
/** Collage pixels. */
const LEAST_SIDE = 24;
const NO_MOVE = 1e-6;

const stretch = ({ x, y, w, h }: Cell, axis: Axis): Stretch => (axis === 'x' ? [x, x + w] : [y, y + h]);
const other = (axis: Axis): Axis => (axis === 'x' ? 'y' : 'x');

const overlaps = (a: Stretch, b: Stretch): boolean => Math.min(a[1], b[1]) - Math.max(a[0], b[0]) > EPS;

/** All frames on both sides of a line that hang together with one of them. */
function runFrom(
  first: TiledFrame,
  sides: { before: TiledFrame[]; after: TiledFrame[] },
  axis: Axis,
): { before: TiledFrame[]; after: TiledFrame[] } {
  const meets = (one: TiledFrame, many: TiledFrame[]): boolean =>
    many.some(({ cell }) => overlaps(stretch(one.cell, other(axis)), stretch(cell, other(axis))));
  let [before, after]: [TiledFrame[], TiledFrame[]] = [[first], []];
  for (;;) {
    const joined = sides.after.filter((frame) => meets(frame, before));
    const all = sides.before.filter((frame) => frame === first || meets(frame, joined));
    if (joined.length === after.length && all.length === before.length) return { before, after };
    [before, after] = [all, joined];
  }
}

/** The dividers on one line. */
function dividersAt(frames: readonly TiledFrame[], axis: Axis, at: number): CollageDivider[] {
  const sides = {
    before: frames.filter(({ cell }) => near(stretch(cell, axis)[1], at)),
    after: frames.filter(({ cell }) => near(stretch(cell, axis)[0], at)),
  };
  const used = new Set<TiledFrame>();
  return sides.before.flatMap((first) => {
    if (used.has(first)) return [];
    const { before, after } = runFrom(first, sides, axis);
    for (const frame of before) used.add(frame);
    if (!after.length) return [];
    const [one, two] = [before, after].map((run) => run.map(({ cell }) => stretch(cell, other(axis))));
    const starts = [one!, two!].map((side) => Math.min(...side.map(([from]) => from)));
    const ends = [one!, two!].map((side) => Math.max(...side.map(([, to]) => to)));
    const ids = { before: before.map(({ id }) => id), after: after.map(({ id }) => id) };
    return { axis, at, ...ids, from: Math.max(...starts), to: Math.min(...ends) };
  });
}

/** All lines along which the grid can be drawn wider and narrower. */
export function dividers({ items }: CollageProject): CollageDivider[] {
  const frames = items.filter(isTiled);
  return (['x', 'y'] as const).flatMap((axis) => {
    const ends = frames.map(({ cell }) => stretch(cell, axis)[1]).filter((end) => end < 1 - EPS);
    const lines = ends.filter((end, place) => ends.findIndex((one) => near(one, end)) === place);
    return lines.flatMap((at) => dividersAt(frames, axis, at));
  });
}

/** A cell whose start and end move by so much. */
function stretched(cell: Cell, axis: Axis, start: number, end: number): Cell {
  return axis === 'x'
    ? { ...cell, x: cell.x + start, w: cell.w + end - start }
    : { ...cell, y: cell.y + start, h: cell.h + end - start };
}

/** Moves a divider by collage pixels, as far as no frame becomes too small for it. */
export function moveDivider(project: CollageProject, divider: CollageDivider, delta: number): CollageProject {
  const { axis } = divider;
  const { width, height } = gridBox(project);
  const side = axis === 'x' ? width : height;
  const least = Math.max(LEAST_SHARE, LEAST_SIDE / side);
  /** What the smallest of these frames can give; nothing when it is too small already. */
  const room = (ids: readonly string[]): number => {
    const cells = ids.map((id) => itemOf(project, id)).filter(isTiled);
    return Math.max(0, Math.min(...cells.map(({ cell }) => (axis === 'x' ? cell.w : cell.h))) - least);
  };
  const by = clamp(delta / side, -room(divider.before), room(divider.after));
  if (Math.abs(by) < NO_MOVE) return project;
  const moved = (item: CollageItem): CollageItem => {
    if (!isTiled(item)) return item;
    if (divider.before.includes(item.id)) return { ...item, cell: stretched(item.cell, axis, 0, by) };
    return divider.after.includes(item.id) ? { ...item, cell: stretched(item.cell, axis, by, 0) } : item;
  };
  return { ...project, items: project.items.map(moved) };
}
