import { along, type Axis, type Box } from './alignment.ts';

/** A level or upright line across a gap, in page units. */
export interface GapMark {
  x1: number;
  y1: number;
  x2: number;
  y2: number;
}

/** A way along an axis after which gaps are equal, and those gaps. */
export interface Spacing {
  way: number;
  marks: GapMark[];
}

/** A box along an axis, and how far it reaches across it. */
interface Span {
  start: number;
  end: number;
  near: number;
  far: number;
}

/** Boxes that touch have no gap that others could repeat. */
const LEAST_GAP = 0.5;

const spanOf = (box: Box, axis: Axis): Span => {
  const [start, length, near, breadth] = along(box, axis);
  return { start, end: start + length, near, far: near + breadth };
};

/** The one that ends last, or begins first; the first of equals. */
const last = (spans: readonly Span[]): Span | undefined =>
  spans.reduce<Span | undefined>((best, span) => (best && best.end >= span.end ? best : span), undefined);
const first = (spans: readonly Span[]): Span | undefined =>
  spans.reduce<Span | undefined>((best, span) => (best && best.start <= span.start ? best : span), undefined);

/** The gap between two boxes, shown in the middle of what they share across the axis. */
function markOf(before: Span, after: Span, axis: Axis): GapMark {
  const shared = [Math.max(before.near, after.near), Math.min(before.far, after.far)] as const;
  const both = [Math.min(before.near, after.near), Math.max(before.far, after.far)] as const;
  const [near, far] = shared[0] <= shared[1] ? shared : both;
  const across = (near + far) / 2;
  return axis === 'x'
    ? { x1: before.end, y1: across, x2: after.start, y2: across }
    : { x1: across, y1: before.end, x2: across, y2: after.start };
}

/** What stands beside a box in its row or column, on both sides, with the next one behind each. */
function neighboursOf(moved: Span, others: readonly Box[], axis: Axis, reach: number) {
  const row: Span[] = [];
  for (const box of others) {
    const span = spanOf(box, axis);
    if (span.near < moved.far && span.far > moved.near) row.push(span);
  }
  const before = last(row.filter(({ end }) => end <= moved.start + reach));
  const after = first(row.filter(({ start }) => start >= moved.end - reach));
  return {
    before,
    beforeThat: before && last(row.filter((one) => one !== before && one.end <= before.start + LEAST_GAP)),
    after,
    afterThat: after && first(row.filter((one) => one !== after && one.start >= after.end - LEAST_GAP)),
  };
}

/** Where a box could begin. `null` stands for the box itself among those that its gaps are measured to. */
interface Offer {
  start: number;
  gap: number;
  row: readonly (Span | null)[];
}

function offersFor(moved: Span, others: readonly Box[], axis: Axis, reach: number): Offer[] {
  const { before, beforeThat, after, afterThat } = neighboursOf(moved, others, axis, reach);
  const length = moved.end - moved.start;
  const offers: Offer[] = [];
  if (before && after) {
    const gap = (after.start - before.end - length) / 2;
    offers.push({ start: before.end + gap, gap, row: [before, null, after] });
  }
  if (before && beforeThat) {
    const gap = before.start - beforeThat.end;
    offers.push({ start: before.end + gap, gap, row: [beforeThat, before, null] });
  }
  if (after && afterThat) {
    const gap = afterThat.start - after.end;
    offers.push({ start: after.start - gap - length, gap, row: [null, after, afterThat] });
  }
  return offers;
}

/**
 * The shortest way, within reach, that brings a box between its neighbours with equal gaps, or as far from one as that
 * one is from the next.
 */
export function spacing(box: Box, others: readonly Box[], axis: Axis, reach: number): Spacing | null {
  const moved = spanOf(box, axis);
  const wayOf = ({ start }: Offer): number => Math.abs(start - moved.start);
  const best = offersFor(moved, others, axis, reach)
    .filter((offer) => offer.gap > LEAST_GAP && wayOf(offer) <= reach)
    .toSorted((one, other) => wayOf(one) - wayOf(other))[0];
  if (!best) return null;
  const way = best.start - moved.start;
  const row = best.row.map((span) => span ?? { ...moved, start: best.start, end: moved.end + way });
  return { way, marks: row.slice(1).map((span, index) => markOf(row[index]!, span, axis)) };
}
