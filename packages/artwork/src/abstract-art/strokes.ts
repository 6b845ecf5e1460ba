import { p, poly, r1, rng, smoothOpen, sp, TAU, times, type Point } from '../drawing-kit/index.ts';

/** A band of wet paint with drips that hang from it, laid from right to left. */
export function drips(
  x0: number,
  x1: number,
  y: number,
  seed: number,
  fill: string,
  longest = 40,
  top = 4,
): string {
  const random = rng(seed);
  let d = `M${x0} ${top} H${x1} V${y}`;
  for (let x = x1; x > x0 + 6;) {
    const width = Math.min(6 + random() * 8, x - x0 - 1);
    const length = random() < 0.5 ? 4 + random() * 6 : 12 + random() * longest;
    const right = r1(x - 1);
    const left = r1(x - 1 - width);
    const foot = r1(y + length - width / 2);
    d += ` L${right} ${foot} A${r1(width / 2)} ${r1(width / 2)} 0 0 1 ${left} ${foot} L${left} ${y}`;
    x -= width + 2 + random() * 6;
    d += ` L${r1(Math.max(x0, x))} ${y}`;
  }
  return p(`${d} L${x0} ${y} Z`, fill);
}

/** A rough stroke of a brush, thin where it begins and ends. */
export function brush(seed: number, points: readonly Point[], width: number, fill: string): string {
  const random = rng(seed);
  const last = points.length - 1;
  const edges = points.map(([x, y], i) => {
    const before = points[Math.max(0, i - 1)]!;
    const after = points[Math.min(last, i + 1)]!;
    const dx = after[0] - before[0];
    const dy = after[1] - before[1];
    const half = (width / 2) * Math.min(1, 1.8 * Math.sin((Math.PI * i) / last) + 0.15);
    const reach = half / (Math.hypot(dx, dy) || 1);
    const rough = (): number => reach * (0.85 + 0.3 * random());
    const left: Point = [x - dy * rough(), y + dx * rough()];
    const right: Point = [x + dy * rough(), y - dx * rough()];
    return [left, right] as const;
  });
  return p(poly([...edges.map(([left]) => left), ...edges.map(([, right]) => right).toReversed()]), fill);
}

/** A line from a spray can, with its specks. */
export function spray(
  seed: number,
  points: readonly Point[],
  width: number,
  fill: string,
  [right, bottom]: readonly [number, number] = [100, 100],
): string {
  const random = rng(seed);
  const specks = times(260, () => {
    const [px, py] = points[Math.floor(random() * points.length)]!;
    const angle = random() * TAU;
    const far = width * (0.5 + random() ** 2 * 1.3);
    const x = px + far * Math.cos(angle);
    const y = py + far * Math.sin(angle);
    if (x < 0 || y < 0 || x > right || y > bottom) return '';
    const s = r1(0.6 + random());
    return `M${r1(x)} ${r1(y)} h${s} v${s} h${-s} Z`;
  });
  return sp(smoothOpen(points), fill, r1(1.1 * width)) + p(specks.join(''), fill);
}
