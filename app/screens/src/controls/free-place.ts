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
