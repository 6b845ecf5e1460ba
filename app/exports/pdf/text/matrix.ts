/** Six numbers: how a place on a drawing becomes one on the page. */
export type Matrix = readonly number[];

export const IDENTITY: Matrix = [1, 0, 0, 1, 0, 0];

/** `inner` first, then `outer`. */
export function times([a, b, c, d, e, f]: Matrix, outer: Matrix): Matrix {
  const [A, B, C, D, E, F] = outer as [number, number, number, number, number, number];
  const turned = (x = 0, y = 0) => [x * A + y * C, x * B + y * D] as const;
  const [x, y] = turned(e, f);
  return [...turned(a, b), ...turned(c, d), x + E, y + F];
}

/** Moves the pen within a frame. */
export const moved = (frame: Matrix, right: number, up = 0): Matrix => times([1, 0, 0, 1, right, up], frame);

/** As a drawing states it. */
export const written = (matrix: Matrix): string => matrix.map((value) => value.toFixed(8)).join(' ');
