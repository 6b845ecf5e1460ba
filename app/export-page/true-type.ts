import { readFontFile } from './svg/font-file.ts';

/** Beyond it, as in fonts of Chinese, a print would wait too long for letters that it doesn't have. */
const MOST_GLYPHS = 8000;

/** How far a curve may stray, in the font's units: a thousandth of a letter's height, or less. */
const TOLERANCE = 0.5;

type Point = readonly [x: number, y: number];

/** A point of an outline; curves bend towards those that aren't on it. */
interface Knot {
  at: Point;
  isOn: boolean;
}

const mix = ([ax, ay]: Point, [bx, by]: Point, share: number): Point => [
  ax + (bx - ax) * share,
  ay + (by - ay) * share,
];

/** A curve with two handles as curves with one: as many of equal length as keep to it. */
function bend(from: Point, first: Point, second: Point, to: Point): Knot[] {
  const [x, y] = [0, 1].map((axis) => to[axis]! - from[axis]! + 3 * (first[axis]! - second[axis]!)) as [
    number,
    number,
  ];
  // One handle misses by this part of what sets the two apart.
  const off = (Math.sqrt(3) / 36) * Math.hypot(x, y);
  const knots: Knot[] = [];
  let [start, one, two] = [from, first, second];
  for (let left = Math.max(1, Math.ceil(Math.cbrt(off / TOLERANCE))); left > 0; left--) {
    const a: Point = mix(start, one, 1 / left);
    const b: Point = mix(one, two, 1 / left);
    const c: Point = mix(two, to, 1 / left);
    const [d, e]: [Point, Point] = [mix(a, b, 1 / left), mix(b, c, 1 / left)];
    const end: Point = mix(d, e, 1 / left);
    const handle: Point = [
      (3 * (a[0] + d[0]) - start[0] - end[0]) / 4,
      (3 * (a[1] + d[1]) - start[1] - end[1]) / 4,
    ];
    knots.push({ at: handle, isOn: false }, { at: end, isOn: true });
    [start, one, two] = [end, e, c];
  }
  return knots;
}

interface Command {
  command: string;
  args: number[];
}

/** A glyph's outlines, each in the direction that the format wants: filled to the right. */
function outlinesOf(commands: readonly Command[]): Knot[][] {
  const outlines: Knot[][] = [];
  for (const { command, args } of commands) {
    const points = args.flatMap((x, at): Point[] => (at % 2 ? [] : [[x, args[at + 1]!]]));
    const [first, second, third] = points;
    if (command === 'moveTo') outlines.push([{ at: first!, isOn: true }]);
    const outline = outlines.at(-1);
    if (command === 'lineTo') outline?.push({ at: first!, isOn: true });
    if (command === 'quadraticCurveTo')
      outline?.push({ at: first!, isOn: false }, { at: second!, isOn: true });
    if (command === 'bezierCurveTo') outline?.push(...bend(outline.at(-1)!.at, first!, second!, third!));
  }
  return outlines
    .map((outline) => {
      const whole = outline.map(({ at: [x, y], isOn }) => ({
        at: [Math.round(x), Math.round(y)] as const,
        isOn,
      }));
      const start = whole[0]!;
      const end = whole.at(-1)!;
      if (whole.length > 1 && end.isOn && `${start.at}` === `${end.at}`) whole.pop();
      return whole.toReversed();
    })
    .filter(({ length }) => length > 1);
}

/** Bytes that are written one after the other, the higher first. */
class Writer {
  readonly #bytes: number[] = [];
  put(size: 1 | 2 | 4, ...values: number[]): this {
    for (const value of values)
      for (let shift = 8 * (size - 1); shift >= 0; shift -= 8) this.#bytes.push((value >> shift) & 255);
    return this;
  }
  done(): Uint8Array<ArrayBuffer> {
    while (this.#bytes.length % 4) this.#bytes.push(0);
    return Uint8Array.from(this.#bytes);
  }
}

interface Glyph {
  bytes: Uint8Array<ArrayBuffer>;
  left: number;
  points: number;
  outlines: number;
}

function writeGlyph(outlines: readonly Knot[][]): Glyph {
  const knots = outlines.flat();
  if (!knots.length) return { bytes: new Uint8Array(), left: 0, points: 0, outlines: 0 };
  const [across, down] = [0, 1].map((axis) => knots.map(({ at }) => at[axis]!)) as [number[], number[]];
  const least = (places: number[]) => places.reduce((one, other) => Math.min(one, other));
  const most = (places: number[]) => places.reduce((one, other) => Math.max(one, other));
  const left = least(across);
  const writer = new Writer().put(2, outlines.length, left, least(down), most(across), most(down));
  let end = -1;
  for (const { length } of outlines) writer.put(2, (end += length));
  writer.put(2, 0).put(1, ...knots.map(({ isOn }) => Number(isOn)));
  for (const places of [across, down])
    writer.put(2, ...places.map((place, at) => place - (places[at - 1] ?? 0)));
  return { bytes: writer.done(), left, points: knots.length, outlines: outlines.length };
}

type Tables = Map<string, Uint8Array<ArrayBuffer>>;

function tablesOf(file: ArrayBuffer): Tables {
  const data = new DataView(file);
  const count = data.getUint16(4);
  return new Map(
    Array.from({ length: count }, (_, index) => {
      const row = 12 + 16 * index;
      const name = String.fromCharCode(...new Uint8Array(file, row, 4));
      return [
        name,
        new Uint8Array(
          file.slice(data.getUint32(row + 8), data.getUint32(row + 8) + data.getUint32(row + 12)),
        ),
      ];
    }),
  );
}

const joined = (parts: readonly Uint8Array<ArrayBuffer>[]): Promise<ArrayBuffer> =>
  new Blob([...parts]).arrayBuffer();

function checksum(table: Uint8Array<ArrayBuffer>): number {
  let sum = 0;
  for (let at = 0; at < table.length; at += 4)
    for (let byte = 0; byte < 4; byte++) sum = (sum + ((table[at + byte] ?? 0) << (24 - 8 * byte))) >>> 0;
  return sum;
}

/** A font file of these tables. */
export function writeFile(tables: Tables): Promise<ArrayBuffer> {
  const names = [...tables.keys()].toSorted();
  const power = Math.floor(Math.log2(names.length));
  const head = new Writer().put(4, 0x00010000);
  head.put(2, names.length, 16 * 2 ** power, power, 16 * (names.length - 2 ** power));
  let at = 12 + 16 * names.length;
  const parts = names.map((name) => {
    const table = tables.get(name)!;
    const padded = new Uint8Array(Math.ceil(table.length / 4) * 4);
    padded.set(table);
    head.put(1, ...new TextEncoder().encode(name));
    head.put(4, checksum(table), at, table.length);
    at += padded.length;
    return padded;
  });
  return joined([head.done(), ...parts]);
}

/**
 * A font file with outlines of the other kind (OpenType with PostScript curves) as a TrueType one, which browsers put into
 * PDFs as a font; of the others they make drawings of letters, which print shops refuse. Letters keep their numbers, so
 * whatever sets them stays as it is. Null for any other file.
 */
export async function asTrueType(file: ArrayBuffer): Promise<ArrayBuffer | null> {
  if (new TextDecoder('latin1').decode(file.slice(0, 4)) !== 'OTTO') return null;
  const tables = tablesOf(file);
  const font = readFontFile(file);
  if (!tables.has('CFF ') || tables.has('fvar') || font.numGlyphs > MOST_GLYPHS) return null;
  const glyphs = Array.from({ length: font.numGlyphs }, (_, index) =>
    writeGlyph(outlinesOf(font.getGlyph(index).path.commands as Command[])),
  );
  const places = new Writer().put(4, 0);
  let end = 0;
  for (const { bytes } of glyphs) places.put(4, (end += bytes.length));
  tables.set('loca', places.done());
  tables.set('glyf', new Uint8Array(await joined(glyphs.map(({ bytes }) => bytes))));

  const most = (name: 'points' | 'outlines') => Math.max(...glyphs.map((glyph) => glyph[name]));
  const limits = new Writer().put(4, 0x00010000).put(2, glyphs.length, most('points'), most('outlines'));
  tables.set('maxp', limits.put(2, 0, 0, 1, ...Array<number>(8).fill(0)).done());
  const view = (name: string) => new DataView(tables.get(name)!.buffer);
  // Long places of glyphs.
  view('head').setInt16(50, 1);
  // Letters would move by what these differ from their outlines.
  const bearings = view('hmtx');
  const wide = view('hhea').getUint16(34);
  glyphs.forEach(({ left }, index) =>
    bearings.setInt16(index < wide ? 4 * index + 2 : 4 * wide + 2 * (index - wide), left),
  );
  for (const name of ['CFF ', 'VORG', 'DSIG']) tables.delete(name);
  return writeFile(tables);
}
