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
