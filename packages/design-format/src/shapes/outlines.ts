import { radians, TAU, times, type Point } from './numbers.ts';

/** Two decimals: these shapes are drawn as large as a page. */
const round = (n: number): number => Math.round(100 * n) / 100;

const at = ([x, y]: Point): string => `${round(x)} ${round(y)}`;

const closed = (points: readonly Point[]): string => `M ${points.map(at).join(' L ')} Z`;

const towards = (degrees: number, distance: number, cx = 50, cy = 50): Point => [
  cx + distance * Math.cos(radians(degrees)),
  cy + distance * Math.sin(radians(degrees)),
];

/** A whole ellipse about the middle; two of them in one path make a ring. */
export const oval = (rx: number, ry = rx, cx = 50, cy = 50): string =>
  `M ${cx - rx} ${cy} A ${rx} ${ry} 0 1 1 ${cx + rx} ${cy} A ${rx} ${ry} 0 1 1 ${cx - rx} ${cy} Z`;

/** A regular polygon, the first corner at the top. */
export const polygon = (sides: number, radius = 48, cx = 50, cy = 50, turn = -90): string =>
  closed(times(sides, (i) => towards(turn + (360 / sides) * i, radius, cx, cy)));

/** A star whose notches lie at a share of its radius. */
export const star = (points: number, inner = 0.4, radius = 48, cx = 50, cy = 50): string =>
  closed(times(2 * points, (i) => towards((180 / points) * i - 90, i % 2 ? radius * inner : radius, cx, cy)));

/** A round shape with a soft, scalloped edge; deep scallops make it a flower. */
export function scalloped(count: number, radius: number, deep = false): string {
  const arc = round(2 * radius * Math.sin(Math.PI / count) * (deep ? 0.55 : 0.6));
  const corners = times(count, (i) => at(towards((360 / count) * i - 90, radius)));
  const bulge = (to: string): string => `A ${arc} ${arc} 0 ${deep ? 1 : 0} 1 ${to}`;
  return [`M ${corners[0]}`, ...[...corners.slice(1), corners[0]!].map(bulge), 'Z'].join(' ');
}

/** A disc with rays that stand apart from it. */
export function sun(rays = 12): string {
  const half = (0.13 / TAU) * 360;
  const ray = (angle: number): string =>
    closed([towards(angle - half, 30), towards(angle, 48), towards(angle + half, 30)]);
  return [oval(26), ...times(rays, (i) => ray((360 / rays) * i))].join(' ');
}

/** A closed, soft curve through points round a centre, the first at the top. */
export function smooth(
  count: number,
  radius: (angle: number, index: number) => number,
  cx = 50,
  cy = 50,
): string {
  const points = times(count, (i): Point => {
    const angle = (i / count) * TAU - TAU / 4;
    const distance = radius(angle, i);
    return [cx + distance * Math.cos(angle), cy + distance * Math.sin(angle)];
  });
  const point = (index: number): Point => points[(index + count) % count]!;
  const bends = points.map((b, i) => {
    const a = point(i - 1);
    const c = point(i + 1);
    const e = point(i + 2);
    const leave: Point = [b[0] + (c[0] - a[0]) / 6, b[1] + (c[1] - a[1]) / 6];
    const arrive: Point = [c[0] - (e[0] - b[0]) / 6, c[1] - (e[1] - b[1]) / 6];
    return ` C ${at(leave)} ${at(arrive)} ${at(c)}`;
  });
  return `M ${at(point(0))}${bends.join('')} Z`;
}

/** A band whose upper and lower edges are waves. */
export function waveBand(waves: number, amp: number, top = 30, bottom = 70): string {
  const length = 96 / waves;
  const wave = (way: 1 | -1): string => {
    const half = round((way * length) / 2);
    return ` q ${round((way * length) / 4)} ${-way * amp} ${half} 0 t ${half} 0`;
  };
  return `M 2 ${top}${wave(1).repeat(waves)} V ${bottom}${wave(-1).repeat(waves)} Z`;
}
