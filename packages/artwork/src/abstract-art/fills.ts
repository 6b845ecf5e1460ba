import { circ, p, poly, r1, times, type Point } from '../drawing-kit/index.ts';

type Keep = (x: number, y: number) => boolean;

/** Every other square of a board; `keep` cuts it to a shape. */
export const checks = (
  count: number,
  x0: number,
  y0: number,
  size: number,
  fill: string,
  keep: Keep = () => true,
): string =>
  p(
    times(count, (row) =>
      times(count, (column) => {
        const x = x0 + column * size;
        const y = y0 + row * size;
        if ((row + column) % 2 || !keep(x + size / 2, y + size / 2)) return '';
        return `M${r1(x)} ${r1(y)} h${r1(size)} v${r1(size)} h${r1(-size)} Z`;
      }).join(''),
    ).join(''),
    fill,
  );

/** A board that waves bend. */
export function warpedChecks(count: number, fill: string, amp: number): string {
  const moved = (column: number, row: number): Point => {
    const x = 6 + (88 * column) / count;
    const y = 6 + (88 * row) / count;
    return [x + amp * Math.sin(y / 14), y + amp * Math.sin(x / 14)];
  };
  const cell = (c: number, r: number): string =>
    (r + c) % 2 ? '' : poly([moved(c, r), moved(c + 1, r), moved(c + 1, r + 1), moved(c, r + 1)]);
  return p(times(count, (r) => times(count, (c) => cell(c, r)).join('')).join(''), fill);
}

/** Printed dots; `size` gives each its share of a full one. */
export function halftone(
  count: number,
  size: (x: number, y: number) => number,
  fill: string,
  [width, height]: readonly [number, number] = [100, 100],
): string {
  const step = width / count;
  const dots: string[] = [];
  for (let y = step / 2; y < height; y += step)
    for (let x = step / 2; x < width; x += step) {
      const r = size(x, y) * step * 0.55;
      if (r > 0.4) dots.push(circ(x, y, r));
    }
  return p(dots.join(''), fill);
}

/** Pixel art: a character a cell, "." for none. It is centred in the box. */
export function pixels(
  rows: readonly string[],
  colours: Readonly<Record<string, string>>,
  box = 100,
): string {
  const count = Math.max(rows.length, ...rows.map((row) => row.length));
  const side = box / count;
  const left = (count - Math.max(...rows.map((row) => row.length))) / 2;
  const top = (count - rows.length) / 2;
  const runs = rows.flatMap((row, y) =>
    [...row.matchAll(/([^.])\1*/g)].map(({ 0: run, 1: colour, index }) => {
      const x = (left + index) * side;
      const width = run.length * side;
      return {
        colour: colour!,
        d: `M${r1(x)} ${r1((top + y) * side)} h${r1(width)} v${r1(side)} h${r1(-width)} Z`,
      };
    }),
  );
  return Object.entries(Object.groupBy(runs, ({ colour }) => colour))
    .map(([colour, own]) => p(own!.map(({ d }) => d).join(''), colours[colour]!))
    .join('');
}
