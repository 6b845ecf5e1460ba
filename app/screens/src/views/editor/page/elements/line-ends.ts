import type { LineEnd } from '@vantelle/artwork';
import { between, dist, type Place } from '@vantelle/design-format/ink/points';
import { roundTo } from '../../../../controls/words-and-numbers/rounding.ts';

/** Where a line ends, and the direction that leads away from it there, of any length. */
export interface EndPoint extends Place {
  dx: number;
  dy: number;
}

/** The line that a mark is drawn with. Its dashes begin anew in every piece that is no longer than `piece`. */
export interface MarkLine {
  width: number;
  piece: number;
}

export const at = ({ x, y }: Place): string => `${roundTo(x, 2)} ${roundTo(y, 2)}`;

/** A straight line that is drawn whole, whatever its dashes. */
function straight(from: Place, to: Place, { piece }: MarkLine): string {
  const count = Math.max(1, Math.ceil(dist(from, to) / piece));
  return Array.from(
    { length: count },
    (_, index) => `M ${at(between(from, to, index / count))} L ${at(between(from, to, (index + 1) / count))}`,
  ).join(' ');
}

function circle(centre: Place, radius: number, { piece }: MarkLine): string {
  const count = Math.max(2, Math.ceil((2 * Math.PI * radius) / piece));
  const onIt = (index: number): Place => {
    const angle = (2 * Math.PI * index) / count;
    return { x: centre.x + radius * Math.cos(angle), y: centre.y + radius * Math.sin(angle) };
  };
  const reach = roundTo(radius, 2);
  return Array.from(
    { length: count },
    (_, index) => `M ${at(onIt(index))} A ${reach} ${reach} 0 0 1 ${at(onIt(index + 1))}`,
  ).join(' ');
}

/** How far apart lines lie that cover an area, in parts of their width. */
const COVER = 0.7;

/** The distances from an area's edge to its middle at which lines cover it. */
const inwards = (depth: number, width: number): number[] =>
  Array.from({ length: Math.ceil(depth / (width * COVER)) }, (_, index) => index * width * COVER);

/** A place beside the end of a line: so far back along it, and so far to its side. */
function beside({ x, y, dx, dy }: EndPoint): (back: number, aside: number) => Place {
  const length = Math.hypot(dx, dy) || 1;
  const along = dx / length;
  const across = dy / length;
  return (back, aside) => ({ x: x - along * back - across * aside, y: y - across * back + along * aside });
}

/** Half the width of a solid head, in parts of its length. */
const SLOPE = 0.46;

/** A solid head: triangles inside each other, as a line has no filling. */
function triangle(end: EndPoint, room: number, line: MarkLine): string {
  const place = beside(end);
  const size = room * 1.2;
  const half = size * SLOPE;
  /** How far the middle lies from all three sides. */
  const depth = (size * half) / (Math.hypot(size, half) + half);
  const middle = place(size - depth, 0);
  const corners = [place(0, 0), place(size, half), place(size, -half)];
  return inwards(depth, line.width)
    .map((inset) => corners.map((corner) => between(corner, middle, inset / depth)))
    .flatMap((inner) => inner.map((corner, index) => straight(corner, inner[(index + 1) % 3]!, line)))
    .join(' ');
}

/** An open head. Where a line has gaps, a piece of it belongs to the head. */
function arrow(end: EndPoint, size: number, line: MarkLine): string {
  const place = beside(end);
  const back = size * 0.8;
  const aside = size * 0.66;
  const tails = [place(back, aside), place(back, -aside), ...(line.piece < Infinity ? [place(back, 0)] : [])];
  return tails.map((tail) => straight(place(0, 0), tail, line)).join(' ');
}

function dot(end: EndPoint, size: number, line: MarkLine): string {
  const radius = Math.max(size - line.width, line.width / 2) / 2;
  return inwards(radius, line.width)
    .map((inset) => circle(end, radius - inset, line))
    .join(' ');
}

const MARKS: Record<LineEnd, (end: EndPoint, size: number, line: MarkLine) => string> = {
  none: () => '',
  arrow,
  triangle,
  bar: (end, size, line) => straight(beside(end)(0, size * 0.6), beside(end)(0, -size * 0.6), line),
  dot,
};

/** The mark at the end of a line, `size` large, drawn with the line itself. */
export const endMark = (kind: LineEnd, end: EndPoint, size: number, line: MarkLine): string =>
  MARKS[kind](end, size, line);

export const isLineEnd = (end: unknown): end is LineEnd =>
  typeof end === 'string' && Object.hasOwn(MARKS, end);
