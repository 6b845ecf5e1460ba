import { radians, TAU, times, type Point } from '../drawing-kit/index.ts';

export type Outline = readonly Point[];

/** A turned ellipse. */
export function ell(cx: number, cy: number, rx: number, ry: number, turn = 0, count = 56): Outline {
  const cos = Math.cos(radians(turn));
  const sin = Math.sin(radians(turn));
  return times(count, (i) => {
    const x = rx * Math.cos((i / count) * TAU);
    const y = ry * Math.sin((i / count) * TAU);
    return [cx + x * cos - y * sin, cy + x * sin + y * cos];
  });
}

/** An egg on its broad end. */
export const egg = (cx: number, cy: number, rx: number, ry: number, count = 64): Outline =>
  times(count, (i) => {
    const cos = Math.cos((i / count) * TAU);
    const sin = Math.sin((i / count) * TAU);
    return [cx + rx * cos * (1 + 0.12 * sin), cy + ry * sin];
  });

/** A leaf from its base to its tip. */
export function leaf(x0: number, y0: number, x1: number, y1: number, width: number, count = 18): Outline {
  const length = Math.hypot(x1 - x0, y1 - y0);
  const ux = (x1 - x0) / length;
  const uy = (y1 - y0) / length;
  const side =
    (way: 1 | -1) =>
    (i: number): Point => {
      const t = i / count;
      const half = way * (width / 2) * Math.abs(Math.sin(Math.PI * t)) ** 0.8 * (1 - 0.25 * t);
      return [x0 + (x1 - x0) * t - uy * half, y0 + (y1 - y0) * t + ux * half];
    };
  const back = times(count - 1, (i) => count - 1 - i);
  return [...times(count + 1, side(1)), ...back.map(side(-1))];
}

/** The middle of an outline, and half its width and height. */
export function bounds(outline: Outline): { cx: number; cy: number; rx: number; ry: number } {
  const xs = outline.map(([x]) => x);
  const ys = outline.map(([, y]) => y);
  const left = Math.min(...xs);
  const right = Math.max(...xs);
  const top = Math.min(...ys);
  const bottom = Math.max(...ys);
  return { cx: (left + right) / 2, cy: (top + bottom) / 2, rx: (right - left) / 2, ry: (bottom - top) / 2 };
}

/** Where an outline begins and ends at that height. */
export function spanAt(outline: Outline, y: number): [left: number, right: number] {
  const crossings = outline.flatMap(([ax, ay], i) => {
    const [bx, by] = outline[(i + 1) % outline.length]!;
    return ay < y === by < y ? [] : [ax + ((bx - ax) * (y - ay)) / (by - ay)];
  });
  return [Math.min(...crossings), Math.max(...crossings)];
}
