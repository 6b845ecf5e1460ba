/** Draws outlines by hand: closed paths in a box of 100 × 100. */
type Point = readonly [x: number, y: number];

/** Two decimals are finer than a page shows. */
const n = (value: number): string => String(Math.round(value * 100) / 100 + 0);
const pair = ([x, y]: Point): string => `${n(x)} ${n(y)}`;

interface Corner {
  at: Point;
  isSharp: boolean;
}

/** Whether an outline turns as the hands of a clock do. */
const isClockwise = (corners: readonly Corner[]): boolean =>
  corners.reduce((sum, { at: [x, y] }, place) => {
    const [nextX, nextY] = corners[(place + 1) % corners.length]!.at;
    return sum + x * nextY - nextX * y;
  }, 0) >= 0;

/**
 * Points that are written as "x y, x y"; a star behind one makes it a sharp corner of a smooth outline.
 * All turn clockwise, so that outlines that lie over each other make no hole.
 */
function read(text: string): Corner[] {
  const corners = text.split(', ').map((one): Corner => {
    const [x, y] = one.replace('*', '').split(' ').map(Number);
    return { at: [x!, y!], isSharp: one.endsWith('*') };
  });
  return isClockwise(corners) ? corners : corners.toReversed();
}

/** A straight-sided outline. */
export const poly = (text: string): string =>
  `M ${read(text)
    .map((corner) => pair(corner.at))
    .join(' L ')} Z`;

/** A soft outline through its points. */
export function smooth(text: string): string {
  const corners = read(text);
  const corner = (index: number): Corner => corners[(index + corners.length) % corners.length]!;
  /** The handle of a point towards a neighbour: along the line between both of its neighbours. */
  const handle = (index: number, way: 1 | -1): string => {
    const { at, isSharp } = corner(index);
    const [fromX, fromY] = corner(index - way).at;
    const [toX, toY] = corner(index + way).at;
    return pair(isSharp ? at : [at[0] + (toX - fromX) / 6, at[1] + (toY - fromY) / 6]);
  };
  const bends = corners.map((_, i) => ` C ${handle(i, 1)} ${handle(i + 1, -1)} ${pair(corner(i + 1).at)}`);
  return `M ${pair(corner(0).at)}${bends.join('')} Z`;
}

export const ellipse = (cx: number, cy: number, rx: number, ry = rx): string =>
  `M ${n(cx - rx)} ${n(cy)} A ${rx} ${ry} 0 1 1 ${n(cx + rx)} ${n(cy)} A ${rx} ${ry} 0 1 1 ${n(cx - rx)} ${n(cy)} Z`;

/** A rectangle, its corners as round as it allows. */
export function box(x: number, y: number, w: number, h: number, radius = 0): string {
  if (!radius) return `M ${n(x)} ${n(y)} H ${n(x + w)} V ${n(y + h)} H ${n(x)} Z`;
  const r = Math.min(radius, w / 2, h / 2);
  const left = x + r;
  const right = x + w - r;
  const top = y + r;
  const bottom = y + h - r;
  const corner = (toX: number, toY: number): string => `A ${r} ${r} 0 0 1 ${n(toX)} ${n(toY)}`;
  return [
    `M ${n(left)} ${n(y)} H ${n(right)} ${corner(x + w, top)} V ${n(bottom)} ${corner(right, y + h)}`,
    `H ${n(left)} ${corner(x, bottom)} V ${n(top)} ${corner(left, y)} Z`,
  ].join(' ');
}

/** A heart that fills a box of 100 × 100 made smaller by `scale`. */
export function heart(x: number, y: number, scale: number): string {
  const p = (px: number, py: number): string => pair([x + px * scale, y + py * scale]);
  return [
    `M ${p(50, 92)} C ${p(22, 72)} ${p(3, 56)} ${p(3, 32)} C ${p(3, 15)} ${p(16, 4)} ${p(30, 4)}`,
    `C ${p(40, 4)} ${p(47, 10)} ${p(50, 19)} C ${p(53, 10)} ${p(60, 4)} ${p(70, 4)}`,
    `C ${p(84, 4)} ${p(97, 15)} ${p(97, 32)} C ${p(97, 56)} ${p(78, 72)} ${p(50, 92)} Z`,
  ].join(' ');
}

/** Points on the other side of the middle. */
export const mirror = (text: string): string =>
  text.replace(/(^|, )(\S+)/g, (_, before: string, x: string) => before + n(100 - Number(x)));

/** An outline of which only the left half is given; points in the middle belong to both. */
export function symmetric(half: string): string {
  const others = mirror(half)
    .split(', ')
    .toReversed()
    .filter((one) => !one.startsWith('50 '));
  return [half, ...others].join(', ');
}

/** Several outlines as one. Where one lies in another it is a hole, when the path is filled by the even-odd rule. */
export const join = (...paths: string[]): string => paths.join(' ');
