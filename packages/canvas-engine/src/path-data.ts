import type { Path, TComplexPathData } from './scene.ts';

/**
 * Puts new path data into a path. It is parsed and measured, and the path is placed so that every point that the old
 * and the new data share stays where it was on the page. Data put in as text or unmeasured would draw nothing.
 */
export function setPathData(path: Path, data: string | TComplexPathData): void {
  const before = path.pathOffset;
  const matrix = path.calcOwnMatrix();
  path._setPath(data);
  path.setPositionByOrigin(path.pathOffset.subtract(before).transform(matrix), 'center', 'center');
  path.set({ dirty: true });
  path.setCoords();
}
