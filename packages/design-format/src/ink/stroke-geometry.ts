import { pathText, smoothPath, type StrokePath } from './path-text.ts';
import { between, dist, lengthOf, type Place, type StrokePoint } from './points.ts';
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

/** Where a straight line enters and leaves a circle, as shares of its length; empty where it passes by. */
function crossings(from: Place, to: Place, middle: Place, radius: number): number[] {
  const x = to.x - from.x;
  const y = to.y - from.y;
  const offX = from.x - middle.x;
  const offY = from.y - middle.y;
  const square = x * x + y * y;
  const half = (offX * x + offY * y) / square;
  const root = half * half - (offX * offX + offY * offY - radius * radius) / square;
  return root > 0 ? [-half - Math.sqrt(root), -half + Math.sqrt(root)] : [];
}

/** A line with points where the eraser's edge crosses it, so that `eraseRuns` cuts it there and not at its next own point. */
export function withCrossings<Point extends Place>(run: readonly Point[], at: Place, reach: number): Point[] {
  // Just outside of the reach: these points stay.
  const edge = reach * 1.0001;
  return run.flatMap((point, index) => {
    const from = run[index - 1];
    if (!from) return [point];
    const [enter, leave] = crossings(from, point, at, edge);
    if (enter === undefined || leave === undefined) return [point];
    const added = [enter, (enter + leave) / 2, leave].filter((share) => share > 0 && share < 1);
    return [...added.map((share) => ({ ...point, ...between(from, point, share) })), point];
  });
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
