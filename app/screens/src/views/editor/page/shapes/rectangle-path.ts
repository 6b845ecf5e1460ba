import { isPath, type SceneObject } from '@vantelle/canvas-engine';
import { Path, type TSimplePathData } from '@vantelle/canvas-engine/scene';

/** A rectangle in an element's own units, with the radii of its corners. */
export interface RoundedBox {
  x: number;
  y: number;
  width: number;
  height: number;
  rx: number;
  ry: number;
}

/** The commands of a rectangle's outline, clockwise from its top edge. */
export function rectanglePath({ x, y, width, height, rx, ry }: RoundedBox): TSimplePathData {
  const right = x + width;
  const bottom = y + height;
  if (!(rx > 0 && ry > 0)) return new Path(`M${x} ${y}H${right}V${bottom}H${x}Z`).path;
  const arc = `A${rx} ${ry} 0 0 1`;
  return new Path(
    `M${x + rx} ${y}H${right - rx}${arc} ${right} ${y + ry}V${bottom - ry}${arc} ${right - rx} ${bottom}` +
      `H${x + rx}${arc} ${x} ${bottom - ry}V${y + ry}${arc} ${x + rx} ${y}Z`,
  ).path;
}

type Place = readonly [x: number, y: number];

const endOf = (command: readonly unknown[]): Place => command.slice(-2) as [number, number];

const between = ([x, y]: Place, [otherX, otherY]: Place): Place => [(x + otherX) / 2, (y + otherY) / 2];

/** Where a path goes: the end and the middle of each of its pieces, the closing one included. */
function placesOn(path: TSimplePathData): Place[] {
  let at: Place = endOf(path[0]!);
  let start = at;
  return path.flatMap((command) => {
    const from = at;
    if (command[0] === 'M') start = endOf(command);
    at = command[0] === 'Z' ? start : endOf(command);
    if (command[0] === 'M') return [at];
    if (command[0] !== 'C') return [at, command[0] === 'Q' ? [NaN, NaN] : between(from, at)];
    const [, x1, y1, x2, y2] = command;
    const bend = between([x1, y1], [x2, y2]);
    const straight = between(from, at);
    return [at, [0.25 * straight[0] + 0.75 * bend[0], 0.25 * straight[1] + 0.75 * bend[1]]];
  });
}

/** One line that ends where it began: four corners by themselves, or three sides, are no rectangle. */
const isOneRing = (path: TSimplePathData, near: number): boolean => {
  const start = endOf(path[0]!);
  const end = endOf(path.at(-1)!);
  const isClosed = path.at(-1)![0] === 'Z' || Math.hypot(end[0] - start[0], end[1] - start[1]) < near;
  return isClosed && !path.slice(1).some(([command]) => command === 'M');
};

/** The rectangle that a path draws, whatever it was drawn with; null for every other outline. */
export function rectangleOf(element: SceneObject): RoundedBox | null {
  if (!isPath(element)) return null;
  const { path, pathOffset, width, height } = element;
  if (!path?.length || !pathOffset || !(width > 0 && height > 0)) return null;
  const x = pathOffset.x - width / 2;
  const y = pathOffset.y - height / 2;
  const near = Math.max(width, height) / 500;
  if (element.qtvTable || !isOneRing(path, near)) return null;
  // Each place by how far it lies inside the nearer upright and the nearer level side.
  const places = placesOn(path).map(([atX, atY]): Place => [
    Math.min(atX - x, x + width - atX),
    Math.min(atY - y, y + height - atY),
  ]);
  const least = (distances: number[]): number => Math.min(width, height, ...distances);
  const rx = least(places.filter(([, down]) => Math.abs(down) < near).map(([across]) => Math.abs(across)));
  const ry = least(places.filter(([across]) => Math.abs(across) < near).map(([, down]) => Math.abs(down)));
  const isRound = rx > near && ry > near;
  const isOn = ([across, down]: Place): boolean => {
    if (!isRound || across > rx - near || down > ry - near) return Math.abs(Math.min(across, down)) < near;
    return Math.abs(Math.hypot((rx - across) / rx, (ry - down) / ry) - 1) < 0.02;
  };
  if (!places.every(isOn)) return null;
  return { x, y, width, height, rx: isRound ? rx : 0, ry: isRound ? ry : 0 };
}
