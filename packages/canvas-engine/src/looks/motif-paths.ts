import { num } from '../maths.ts';

/** A closed outline with one corner for each radius, spread evenly round a centre from `start` (radians) on. */
function cornersAround(cx: number, cy: number, radii: readonly number[], start: number): string {
  const corners = radii.map((radius, index) => {
    const angle = start + (index * 2 * Math.PI) / radii.length;
    return `${num(cx + Math.cos(angle) * radius)} ${num(cy + Math.sin(angle) * radius)}`;
  });
  return `M${corners.join(' L')}Z`;
}

/** Path data of a five-pointed star, one point at the top. */
export const starPath = (cx: number, cy: number, r: number): string =>
  cornersAround(
    cx,
    cy,
    Array(5)
      .fill([r, 0.42 * r])
      .flat(),
    -Math.PI / 2,
  );

/** Path data of a hexagon with corners at the top and the bottom. */
export const hexPath = (cx: number, cy: number, r: number): string =>
  cornersAround(cx, cy, Array(6).fill(r), Math.PI / 6);

/** Path data of a heart. */
export function heartPath(cx: number, cy: number, r: number): string {
  const at = (x: number, y: number) => `${num(cx + x * r)} ${num(cy + y * r)}`;
  const left = `C${at(-1.2, 0.1)} ${at(-0.9, -0.95)} ${at(0, -0.35)}`;
  const right = `C${at(0.9, -0.95)} ${at(1.2, 0.1)} ${at(0, 0.9)}`;
  return `M${at(0, 0.9)} ${left} ${right}Z`;
}
