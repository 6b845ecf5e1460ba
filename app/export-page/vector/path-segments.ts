import { util } from '@vantelle/canvas-engine/scene';

/** One step of an outline, in absolute coordinates of its element. */
export type Segment =
  | [type: 'M' | 'L', x: number, y: number]
  | [type: 'C', x1: number, y1: number, x2: number, y2: number, x: number, y: number]
  | [type: 'Z'];

type Parsed = ReturnType<typeof util.parsePath>;

/** An arc without a radius is a straight line; the library would leave it out. */
const withoutFlatArcs = (parsed: Parsed): Parsed =>
  parsed.map((command) => {
    const [type, rx, ry, , , , x, y] = command as [string, ...number[]];
    return /^a$/i.test(type) && (!rx || !ry) ? [type === 'a' ? 'l' : 'L', x!, y!] : command;
  }) as Parsed;

const between = (from: number, to: number): number => from + (2 / 3) * (to - from);

/** SVG path data as moves, lines, cubic curves and closings. Data that can't be read ends it; it never fails. */
export function pathSegments(data: string): Segment[] {
  let [x, y] = [0, 0];
  return util.makePathSimpler(withoutFlatArcs(util.parsePath(data))).map((command): Segment => {
    if (command[0] === 'Z') return ['Z'];
    const fromX = x;
    const fromY = y;
    [x, y] = command.slice(-2) as [number, number];
    if (command[0] !== 'Q') return command;
    const [, x1, y1] = command;
    return ['C', between(fromX, x1), between(fromY, y1), between(x, x1), between(y, y1), x, y];
  });
}

/** The same outline in another place. */
export const moved = (segments: readonly Segment[], matrix: DOMMatrixReadOnly): Segment[] =>
  segments.map(([type, ...numbers]) => {
    const points = [0, 2, 4].filter((at) => at < numbers.length);
    const places = points.map((at) => matrix.transformPoint({ x: numbers[at], y: numbers[at + 1] }));
    return [type, ...places.flatMap(({ x, y }) => [x, y])] as Segment;
  });
