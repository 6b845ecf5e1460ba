interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

/** Between two texts, in parts of the new one's height. */
const GAP = 0.3;

/** Where a new text covers no other: below those in its way, as far as the page goes, else where it was. */
export function freeTop(box: Box, others: readonly Box[], pageHeight: number): number {
  const inWay = (top: number): Box | undefined =>
    others.find(
      (other) =>
        top < other.top + other.height &&
        other.top < top + box.height &&
        box.left < other.left + other.width &&
        other.left < box.left + box.width,
    );
  let { top } = box;
  for (let other = inWay(top); other; other = inWay(top)) top = other.top + other.height + box.height * GAP;
  return top + box.height <= pageHeight ? top : box.top;
}
