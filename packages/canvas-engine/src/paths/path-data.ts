import { hook, Path, type TComplexPathData, util } from '../scene.ts';

/** Paths of fewer commands are measured by the library, which keeps a note of every end and turn. */
const MANY_COMMANDS = 1000;

/** Measures long paths quickly: most of their curves lie within what has been measured already. */
export function measureLongPaths(): void {
  hook(Path.prototype, '_calcBoundsFromPath', function (this: Path, own) {
    return this.path.length < MANY_COMMANDS ? own.call(this) : boundsOf(this.path);
  });
}

function boundsOf(path: Path['path']): { left: number; top: number; width: number; height: number } {
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity];
  let [startX, startY, x, y] = [0, 0, 0, 0];
  const isInside = (px: number, py: number): boolean =>
    px >= left && px <= right && py >= top && py <= bottom;
  const reach = (px: number, py: number): void => {
    if (px < left) left = px;
    if (px > right) right = px;
    if (py < top) top = py;
    if (py > bottom) bottom = py;
  };
  for (const command of path) {
    const [name] = command;
    if (name === 'Z') {
      [x, y] = [startX, startY];
      continue;
    }
    const toX = command[command.length - 2] as number;
    const toY = command[command.length - 1] as number;
    if (name === 'M') {
      [startX, startY] = [toX, toY];
    } else if (name === 'L') {
      reach(startX, startY);
      reach(toX, toY);
    } else {
      const [, ax, ay] = command;
      const [bx, by] = name === 'C' ? [command[3], command[4]] : [ax, ay];
      reach(x, y);
      reach(toX, toY);
      if (!isInside(ax, ay) || !isInside(bx, by))
        for (const end of util.getBoundsOfCurve(x, y, ax, ay, bx, by, toX, toY)) reach(end.x, end.y);
    }
    [x, y] = [toX, toY];
  }
  return left > right
    ? { left: 0, top: 0, width: 0, height: 0 }
    : { left, top, width: right - left, height: bottom - top };
}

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
