/** A box on the page about the page's middle: its sides, the radii of its corners, and its turn in degrees. */
export interface FitBox {
  width: number;
  height: number;
  rx: number;
  ry: number;
  angle: number;
}

interface Size {
  width: number;
  height: number;
}

/** How many times larger a box has to be for its outline to reach a point, given from its middle along its sides. */
function reach(x: number, y: number, { width, height, rx, ry }: FitBox): number {
  const [across, down] = [width / 2, height / 2];
  let least = Math.max(x / across, y / down);
  const isInside = (times: number): boolean => {
    const [beside, above] = [x / times - (across - rx), y / times - (down - ry)];
    return beside <= 0 || above <= 0 || (beside / rx) ** 2 + (above / ry) ** 2 <= 1;
  };
  if (isInside(least)) return least;
  // The ellipse within the box is inside its rounded outline too.
  let most = Math.hypot(x / across, y / down);
  while (most - least > 1e-6 * most) {
    const middle = (least + most) / 2;
    if (isInside(middle)) most = middle;
    else least = middle;
  }
  return most;
}

/** How many times larger a box has to be to lie just within the page, or to leave nothing of the page bare. */
export function timesForPage(box: FitBox, page: Size, mode: 'fit' | 'fill'): number {
  const turn = (box.angle * Math.PI) / 180;
  const [across, down] = [Math.cos(turn), Math.sin(turn)];
  if (mode === 'fit') {
    const width = Math.abs(box.width * across) + Math.abs(box.height * down);
    const height = Math.abs(box.width * down) + Math.abs(box.height * across);
    return Math.min(page.width / width, page.height / height);
  }
  const [x, y] = [page.width / 2, page.height / 2];
  const corner = (side: number): number =>
    reach(Math.abs(x * across + side * y * down), Math.abs(side * y * across - x * down), box);
  return Math.max(corner(1), corner(-1));
}

/** Places along each side of the page that are looked at. */
const PLACES = 400;
/** What lies between them is covered too. */
const ROOM = 1.005;
/** Nothing covers the page with a larger part of itself than that. */
const LARGEST = 1000;

/** Places on the edge of the page, measured from its middle. */
const edgeOf = ({ width, height }: Size): [x: number, y: number][] =>
  Array.from({ length: PLACES }, (_, index) => index / PLACES - 0.5).flatMap((share) => [
    [width * share, -height / 2],
    [width / 2, height * share],
    [-width * share, height / 2],
    [-width / 2, -height * share],
  ]);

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
