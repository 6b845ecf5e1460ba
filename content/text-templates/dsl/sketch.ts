import { enlarged, type PathCommand } from '@vantelle/design-format/templates/template-outlines';
import type { Block } from './block.ts';
import { shape, type ShapeOptions } from './shapes.ts';

type Point = readonly [x: number, y: number];

/** A closed path of M, L, Q, C and z, its colour, and its other looks. */
export type Stroke = readonly [path: string, fill: string | null, looks?: Omit<ShapeOptions, 'fill'>];

/** How many points of a curve tell how far it reaches. */
const STEPS = 40;

const commandsOf = (path: string): PathCommand[] =>
  (path.match(/[MLQCz][^MLQCz]*/g) ?? []).map((command) => {
    const numbers = command.slice(1).match(/-?[\d.]+/g) ?? [];
    return [command[0]!, ...numbers.map(Number)];
  });

/** The point of a line or curve at a share of its way. */
function pointAt(guides: readonly Point[], share: number): Point {
  const [first, ...others] = guides;
  if (!others.length) return first!;
  const between = others.map(([x, y], index): Point => {
    const [fromX, fromY] = guides[index]!;
    return [fromX + (x - fromX) * share, fromY + (y - fromY) * share];
  });
  return pointAt(between, share);
}

/** Points all along a path. */
function pointsOf(commands: readonly PathCommand[]): Point[] {
  let pen: Point[] = [];
  return commands.flatMap(([, ...numbers]) => {
    const guides = numbers.flatMap((x, index): Point[] => (index % 2 ? [] : [[x, numbers[index + 1]!]]));
    const way = [...pen, ...guides];
    if (guides.length) pen = guides.slice(-1);
    return guides.length ? Array.from({ length: STEPS + 1 }, (_, step) => pointAt(way, step / STEPS)) : [];
  });
}

/** One stroke as a shape at its place. */
function drawn(kind: string, [path, fill, looks]: Stroke, scale: number): Block['elements'][number] {
  const commands = enlarged(commandsOf(path), scale);
  const points = pointsOf(commands);
  const [across, down] = [0, 1].map((axis) => points.map((point) => point[axis]!));
  const [x, y] = [Math.min(...across!), Math.min(...down!)];
  const [element] = shape(kind, Math.max(...across!) - x, Math.max(...down!) - y, {
    ...looks,
    fill,
  }).elements;
  const fromCorner = commands.map(([command, ...numbers]): PathCommand => [
    command,
    ...numbers.map((number, index) => number - (index % 2 ? y : x)),
  ]);
  return { ...element!, x, y, path: fromCorner };
}

/** A picture of paths on a sheet of that size, made as wide as asked. What it shows is told by its name. */
export function sketch(
  name: string,
  width: number,
  [across, down]: Point,
  strokes: readonly Stroke[],
): Block {
  const scale = width / across;
  const elements = strokes.map((stroke) => drawn(name, stroke, scale));
  return { width, height: down * scale, elements };
}
