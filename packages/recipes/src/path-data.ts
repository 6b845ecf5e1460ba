import type { PathCommand } from '@vantelle/design-format/templates/template-outlines';
import { arcExtent, type Point } from './arc-extent.ts';

/** How many numbers each segment of a command takes; Z takes none. */
const LENGTHS: Readonly<Record<string, number>> = {
  M: 2,
  L: 2,
  T: 2,
  H: 1,
  V: 1,
  S: 4,
  Q: 4,
  C: 6,
  A: 7,
  Z: 0,
};

const COMMAND = /([mlhvcsqtaz])([^mlhvcsqtaz]*)/gi;
const NUMBER = /-?(?:\d+(?:\.\d*)?|\.\d+)(?:e[+-]?\d+)?/gi;
const FLAG = /[01]/g;

/** Larger numbers than any drawing has would end as no numbers at all. */
const finite = (texts: readonly string[]): number[] =>
  texts.map(Number).filter((number) => Math.abs(number) < 1e12);

/** The numbers of arcs: the two flags of each are one digit, and may touch what follows them. */
function arcNumbers(text: string): string[] {
  const found: string[] = [];
  for (let at = 0; ;) {
    const place = found.length % LENGTHS.A!;
    const form = place === 3 || place === 4 ? FLAG : NUMBER;
    form.lastIndex = at;
    const match = form.exec(text);
    if (!match) return found;
    found.push(match[0]);
    at = form.lastIndex;
  }
}

/** The commands of SVG path data, each with all its numbers. */
export function parsePathData(d: string): PathCommand[] {
  return [...d.matchAll(COMMAND)].map(([, letter = '', rest = '']): PathCommand => {
    const numbers = letter.toUpperCase() === 'A' ? arcNumbers(rest) : (rest.match(NUMBER) ?? []);
    return [letter, ...finite(numbers)];
  });
}

/** The same path in absolute commands of one segment each. */
export function toAbsolute(commands: readonly PathCommand[]): PathCommand[] {
  const found: PathCommand[] = [];
  let [x, y, startX, startY] = [0, 0, 0, 0];
  for (const [written, ...numbers] of commands) {
    let letter = written.toUpperCase();
    const isRelative = letter !== written;
    if (letter === 'Z') {
      found.push(['Z']);
      [x, y] = [startX, startY];
      continue;
    }
    const length = LENGTHS[letter]!;
    for (let at = 0; at + length <= numbers.length; at += length) {
      const segment = numbers.slice(at, at + length);
      const absolute = isRelative ? shifted(letter, segment, x, y) : segment;
      if (letter === 'H') absolute.push(y);
      if (letter === 'V') absolute.unshift(x);
      found.push([letter === 'H' || letter === 'V' ? 'L' : letter, ...absolute]);
      [x, y] = absolute.slice(-2) as [number, number];
      if (letter !== 'M') continue;
      [startX, startY] = [x, y];
      letter = 'L';
    }
  }
  return found;
}

function shifted(letter: string, numbers: readonly number[], x: number, y: number): number[] {
  if (letter === 'V') return [numbers[0]! + y];
  const first = letter === 'A' ? 5 : 0;
  return numbers.map((number, index) => (index < first ? number : number + ((index - first) % 2 ? y : x)));
}

export interface PathBox {
  x0: number;
  y0: number;
  x1: number;
  y1: number;
}

/** The box round the points that an absolute path names, and round the whole of its arcs. */
export function pathBox(commands: readonly PathCommand[]): PathBox {
  const box = { x0: Infinity, y0: Infinity, x1: -Infinity, y1: -Infinity };
  const reach = (x: number, y: number): void => {
    box.x0 = Math.min(box.x0, x);
    box.y0 = Math.min(box.y0, y);
    box.x1 = Math.max(box.x1, x);
    box.y1 = Math.max(box.y1, y);
  };
  let from: Point = [0, 0];
  for (const [letter, ...numbers] of commands) {
    if (letter === 'A') for (const [x, y] of arcExtent(from, numbers)) reach(x, y);
    else for (let at = 0; at < numbers.length; at += 2) reach(numbers[at]!, numbers[at + 1]!);
    if (numbers.length) from = numbers.slice(-2) as [number, number];
  }
  return box.x0 > box.x1 ? { x0: 0, y0: 0, x1: 1, y1: 1 } : box;
}

/** From which corner a path is scaled, how much, and where that corner goes. */
export interface PathScale {
  ox: number;
  oy: number;
  sx: number;
  sy: number;
  tx: number;
  ty: number;
}

/** An absolute command in its new place and size. */
export function scaleCmd([letter, ...numbers]: PathCommand, scale: PathScale): PathCommand {
  const { ox, oy, sx, sy, tx, ty } = scale;
  const first = letter === 'A' ? 5 : 0;
  const placed = numbers.map((number, index) => {
    if (index < first) return index < 2 ? number * (index ? sy : sx) : number;
    return (index - first) % 2 ? (number - oy) * sy + ty : (number - ox) * sx + tx;
  });
  return [letter, ...placed];
}
