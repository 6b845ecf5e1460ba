import { pathText, smoothPath, type StrokePath } from './path-text.ts';
import { dist, lengthOf, type Place, type StrokePoint } from './points.ts';
import { PressedLine } from './pressure.ts';
import { TexturedLine, type Texture } from './texture.ts';

/** What pens make of the points of a stroke. */
export function strokePath(
  points: readonly StrokePoint[],
  width: number,
  { texture, pressure, seed }: { texture?: Texture; pressure?: boolean; seed?: number } = {},
): StrokePath {
  if (!texture && !pressure) return { path: smoothPath(points), width, filled: false };
  const line = texture ? new TexturedLine(width, texture, seed || 1) : new PressedLine(width);
  for (const point of points) line.add(point);
  return line.path();
}

/** The same with the path as text. */
export function strokeGeometry(
  ...stroke: Parameters<typeof strokePath>
): { d: string } & Omit<StrokePath, 'path'> {
  const { path, ...looks } = strokePath(...stroke);
  return { d: pathText(path), ...looks };
}

/** What of a run lies outside the reach of the eraser. */
function piecesOf<Point extends Place>(run: readonly Point[], at: Place, reach: number): Point[][] {
  const pieces: Point[][] = [[]];
  for (const point of run)
    if (dist(point, at) <= reach) pieces.push([]);
    else pieces.at(-1)!.push(point);
  return pieces;
}

/** What an eraser leaves of the runs of a stroke, without crumbs; null when it touched none. */
export function eraseRuns<Point extends Place>(
  runs: readonly (readonly Point[])[],
  at: Place,
  reach: number,
): Point[][] | null {
  if (!runs.some((run) => run.some((point) => dist(point, at) <= reach))) return null;
  return runs
    .flatMap((run) => piecesOf(run, at, reach))
    .filter((piece) => piece.length > 1 && lengthOf(piece) > 0.15 * reach);
}
