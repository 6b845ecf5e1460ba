export type Point = readonly [x: number, y: number];

const TURN = 2 * Math.PI;

/** The angle as a part of one turn. */
const positive = (angle: number): number => ((angle % TURN) + TURN) % TURN;

const turned = ([x, y]: Point, cos: number, sin: number): Point => [cos * x - sin * y, sin * x + cos * y];

/** The ellipse that an arc runs along, and the angles on it between which it does. */
interface Ellipse {
  radii: Point;
  middle: Point;
  start: number;
  end: number;
}

/** `half` leads from the middle between both ends to the first one, in the ellipse's own directions. */
function ellipseOf(half: Point, [wide, high]: Point, bends: boolean): Ellipse {
  // Radii that don't reach from end to end grow until they do.
  const growth = Math.max(1, Math.hypot(half[0] / wide, half[1] / high));
  const radii: Point = [wide * growth, high * growth];
  const x = half[0] / radii[0];
  const y = half[1] / radii[1];
  const far = Math.sqrt(Math.max(0, 1 / (x * x + y * y) - 1)) * (bends ? 1 : -1);
  const u = far * y;
  const v = -far * x;
  return {
    radii,
    middle: [u * radii[0], v * radii[1]],
    start: Math.atan2(y - v, x - u),
    end: Math.atan2(-y - v, -x - u),
  };
}

/** The points between which an arc of a path lies: its ends, and wherever it turns back. */
export function arcExtent(from: Point, arc: readonly number[]): Point[] {
  const [wide = 0, high = 0, degrees = 0, isLarge, isClockwise, x = 0, y = 0] = arc;
  const half: Point = [(from[0] - x) / 2, (from[1] - y) / 2];
  if (!wide || !high || (!half[0] && !half[1])) return [from, [x, y]];
  const cos = Math.cos((degrees / 360) * TURN);
  const sin = Math.sin((degrees / 360) * TURN);
  const radii: Point = [Math.abs(wide), Math.abs(high)];
  const ellipse = ellipseOf(turned(half, cos, -sin), radii, isLarge !== isClockwise);
  const { start, end, middle } = ellipse;
  const [rx, ry] = ellipse.radii;
  const sweep = (angle: number): number => positive(isClockwise ? angle - start : start - angle);
  const level = Math.atan2(-ry * sin, rx * cos);
  const upright = Math.atan2(ry * cos, rx * sin);
  const turns = [level, level + Math.PI, upright, upright + Math.PI].filter(
    (angle) => sweep(angle) <= sweep(end),
  );
  const at = (angle: number): Point => {
    const onEllipse: Point = [middle[0] + rx * Math.cos(angle), middle[1] + ry * Math.sin(angle)];
    const [left, top] = turned(onEllipse, cos, sin);
    return [left + from[0] - half[0], top + from[1] - half[1]];
  };
  return [from, [x, y], ...turns.map(at)];
}
