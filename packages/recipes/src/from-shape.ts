import { list, number, record } from '@vantelle/design-format/records';
import type { PathCommand } from '@vantelle/design-format/templates/template-outlines';
import type { ElementRecord } from '@vantelle/design-format/types';
import { drawnCorner } from './drawn-corner.ts';
import { turned } from './frame.ts';
import { parsePathData, pathBox, scaleCmd, toAbsolute } from './path-data.ts';
import { recipeColour } from './recipe-colour.ts';
import { between, length, rounded, side, type Form, type Shown, type Writing } from './writing.ts';

/** The colours of a shape; a gradient counts as its first one. */
export function paint({ losses, point }: Writing, { element, strokeWidth }: Shown) {
  const count = (): void => void (losses.gradients += 1);
  const fill = recipeColour(element.fill, count);
  const stroke = strokeWidth > 0 ? recipeColour(element.stroke, count) : undefined;
  return {
    ...(fill && { fill }),
    ...(stroke && { stroke, strokeWidth: between(strokeWidth / point, 0, 1000) }),
  };
}

/** A line from its left end to its right one, or down. */
export function lineForm(writing: Writing, shown: Shown): Form {
  const { element, x, y, width, height } = shown;
  const { fill: _none, ...look } = paint(writing, shown);
  const across = number(element.x2) - number(element.x1);
  const down = number(element.y2) - number(element.y1);
  const rises = across * down * (element.flipX ? -1 : 1) * (element.flipY ? -1 : 1) < 0;
  const offset = { x: 0, y: rises ? height : 0 };
  const start = turned(offset.x, offset.y, number(element.angle));
  const x2 = x + start.x + width;
  const y2 = y + start.y + (rises ? -height : height);
  return { type: 'line', offset, x2: length(writing, x2), y2: length(writing, y2), ...look };
}

/** What a shape of any kind is drawn along, as absolute commands. */
export function outlineOf(element: ElementRecord): PathCommand[] {
  const { type, path, points } = element;
  if (type === 'triangle') return toAbsolute(parsePathData('M50 0L100 100H0Z'));
  const corners = list(points).map((point) => [number(record(point).x), number(record(point).y)]);
  if (corners.length) {
    const end: PathCommand[] = type === 'polygon' ? [['Z']] : [];
    return [...corners.map(([x, y], index): PathCommand => [index ? 'L' : 'M', x!, y!]), ...end];
  }
  if (type !== 'path') return [];
  const written = typeof path === 'string' ? path : (list(path) as PathCommand[]).flat().join(' ');
  return toAbsolute(parsePathData(written));
}

/** The size that path data is written in: whole numbers are then finer than any print. */
const DRAWN = 1000;

/** The path is written in whole numbers, whatever it was drawn in. */
export function pathForm(
  writing: Writing,
  { element, scaleX, scaleY }: Shown,
  path: readonly PathCommand[],
): Form {
  const { x0, y0, x1, y1 } = pathBox(path);
  const factor = DRAWN / (Math.max(x1 - x0, y1 - y0) || 1);
  const [ox, sx] = element.flipX ? [x1, -factor] : [x0, factor];
  const [oy, sy] = element.flipY ? [y1, -factor] : [y0, factor];
  const drawn = path.map((command) => scaleCmd(command, { ox, oy, sx, sy, tx: 0, ty: 0 }));
  const corner = drawnCorner(drawn);
  const written = drawn.map(([letter, ...numbers]) => letter + numbers.map((n) => rounded(n, 1)).join(' '));
  return {
    type: 'path',
    offset: { x: (-corner.x / factor) * scaleX, y: (-corner.y / factor) * scaleY },
    width: side(writing, (x1 - x0) * scaleX),
    height: side(writing, (y1 - y0) * scaleY),
    d: written.join(''),
  };
}
