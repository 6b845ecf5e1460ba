export interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

/** Between two texts, in parts of the new one's height. */
const GAP = 0.3;

export const isAcross = (one: Box, other: Box): boolean =>
  one.top < other.top + other.height &&
  other.top < one.top + one.height &&
  one.left < other.left + other.width &&
  other.left < one.left + one.width;

/** Where something new covers no other: below those in its way, else above them, as far as the page goes; else where it was. */
export function freeTop(box: Box, others: readonly Box[], pageHeight: number): number {
  const gap = box.height * GAP;
  const inWay = (top: number): Box | undefined => others.find((other) => isAcross({ ...box, top }, other));
  const beyond = (next: (other: Box) => number): number => {
    let { top } = box;
    for (let other = inWay(top); other; other = inWay(top)) top = next(other);
    return top;
  };
  const below = beyond((other) => other.top + other.height + gap);
  if (below + box.height <= pageHeight) return below;
  const above = beyond((other) => other.top - gap - box.height);
  return above >= 0 ? above : box.top;
}

/** The largest part of a page that lies on one side of all these boxes; it may have no size. */
export function largestBeside(boxes: readonly Box[], page: { width: number; height: number }): Box {
  const { width, height } = page;
  const left = Math.max(0, Math.min(...boxes.map((box) => box.left)));
  const top = Math.max(0, Math.min(...boxes.map((box) => box.top)));
  const right = Math.min(width, Math.max(...boxes.map((box) => box.left + box.width)));
  const bottom = Math.min(height, Math.max(...boxes.map((box) => box.top + box.height)));
  const sides: Box[] = [
    { left: 0, top: 0, width, height: top },
    { left: 0, top: bottom, width, height: height - bottom },
    { left: 0, top: 0, width: left, height },
    { left: right, top: 0, width: width - right, height },
  ];
  return sides.reduce((best, side) => (side.width * side.height > best.width * best.height ? side : best));
}

/** The middle of a place on a page, and how much something covers there; 0 where it is free. */
export interface Spot {
  x: number;
  y: number;
  covered: number;
}

/** So many places are tried on each side of the middle, along and across. */
const TRIED = 12;
/** What stays free around something new, and along the edge of the page, in parts of the page's shorter side. */
const MARGIN = 0.03;

/** Where something of this size covers least of the others, as near to the middle of the page as can be. */
export function freeSpot(
  { width, height }: { width: number; height: number },
  others: readonly Box[],
  page: { width: number; height: number },
): Spot {
  const margin = MARGIN * Math.min(page.width, page.height);
  const reach = (side: number, whole: number): number => Math.max(0, (whole - side) / 2 - margin);
  const [across, down] = [reach(width, page.width), reach(height, page.height)];
  const shares = Array.from({ length: 2 * TRIED + 1 }, (_share, index) => 1 - index / TRIED);
  const ways = shares.flatMap((y) => shares.map((x) => ({ x: x * across, y: y * down })));
  const shared = (middle: number, side: number, start: number, length: number): number => {
    const half = side / 2 + margin;
    return Math.max(0, Math.min(middle + half, start + length) - Math.max(middle - half, start));
  };
  let best: Spot = { x: page.width / 2, y: page.height / 2, covered: Infinity };
  for (const way of ways.toSorted((one, other) => Math.hypot(one.x, one.y) - Math.hypot(other.x, other.y))) {
    const [x, y] = [page.width / 2 + way.x, page.height / 2 + way.y];
    // Half of two others is less than the whole of one, which nobody would see any more.
    const hides = (box: Box): number =>
      (shared(x, width, box.left, box.width) * shared(y, height, box.top, box.height)) /
      Math.max(1, box.width * box.height);
    const covered = others.reduce((sum, box) => sum + hides(box) ** 2, 0);
    if (covered < best.covered) best = { x, y, covered };
    if (!covered) break;
  }
  return best;
}
