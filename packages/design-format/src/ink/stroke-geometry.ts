import { smoothData } from './path-text.ts';
import { dist, lengthOf, type Place, type StrokePoint } from './points.ts';
import { pressureOutline } from './pressure.ts';
import { texturedData, type Texture } from './texture.ts';

/** How a stroke is drawn: its path, and the width to draw it with, or filled. */
export interface StrokeGeometry {
  d: string;
  width: number;
  filled: boolean;
}

/** What pens make of the points of a stroke. */
export function strokeGeometry(
  points: readonly StrokePoint[],
  width: number,
  { texture, pressure, seed }: { texture?: Texture; pressure?: boolean; seed?: number } = {},
): StrokeGeometry {
  if (texture) {
    const { d, lineWidth } = texturedData(points, width, texture, seed || 1);
    return { d, width: lineWidth, filled: false };
  }
  if (pressure) return { d: pressureOutline(points, width), width: 0, filled: true };
  return { d: smoothData(points), width, filled: false };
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
