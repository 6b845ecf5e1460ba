/** A box on the page about the page's middle: its sides, and its turn in degrees. */
export interface FitBox {
  width: number;
  height: number;
  angle: number;
}

interface Size {
  width: number;
  height: number;
}

/** How many times larger a box has to be to lie just within the page, or to leave nothing of the page bare. */
export function timesForPage(box: FitBox, page: Size, mode: 'fit' | 'fill'): number {
  const turn = (box.angle * Math.PI) / 180;
  const across = Math.cos(turn);
  const down = Math.sin(turn);
  if (mode === 'fit') {
    const width = Math.abs(box.width * across) + Math.abs(box.height * down);
    const height = Math.abs(box.width * down) + Math.abs(box.height * across);
    return Math.min(page.width / width, page.height / height);
  }
  const x = page.width / 2;
  const y = page.height / 2;
  const corner = (side: number): number =>
    Math.max(
      Math.abs(x * across + side * y * down) / (box.width / 2),
      Math.abs(side * y * across - x * down) / (box.height / 2),
    );
  return Math.max(corner(1), corner(-1));
}

/** Places along each side of the page that are looked at. */
const PLACES = 400;
/** What lies between them is covered too. */
const ROOM = 1.005;
/** Nothing covers the page with a larger part of itself than that. */
const LARGEST = 1000;

/** Places a hair within the edge of the page, measured from its middle. */
function edgeOf({ width, height }: Size): [x: number, y: number][] {
  const right = width * 0.4995;
  const bottom = height * 0.4995;
  return Array.from({ length: PLACES }, (_, index) => (2 * index) / PLACES - 1).flatMap((share) => [
    [right * share, -bottom],
    [right, bottom * share],
    [-right * share, bottom],
    [-right, -bottom * share],
  ]);
}

/**
 * How many times larger an outline about the page's middle has to be to leave nothing of the page bare, and at least
 * `least`; null for one that never does, such as a ring. `isInside` is asked for places as they lie from the middle.
 */
export function timesToCover(
  isInside: (x: number, y: number) => boolean,
  page: Size,
  least: number,
): number | null {
  let times = least;
  for (const [x, y] of edgeOf(page)) {
    const isCovered = (by: number): boolean => isInside(x / by, y / by);
    if (isCovered(times)) continue;
    let [low, high] = [times, times * 2];
    while (!isCovered(high)) {
      [low, high] = [high, high * 2];
      if (high > least * LARGEST) return null;
    }
    while (high - low > 1e-4 * high) {
      const middle = (low + high) / 2;
      if (isCovered(middle)) high = middle;
      else low = middle;
    }
    times = high;
  }
  return times === least ? least : times * ROOM;
}
