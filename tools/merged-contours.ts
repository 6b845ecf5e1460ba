import { create, type Font, type PathCommand } from 'fontkit';
import geometry from 'paper';

/** A point of a letter's contour; one that isn't on it bends the curve between its neighbours. */
interface Dot {
  x: number;
  y: number;
  isOn: boolean;
}
type Contour = Dot[];

/** Thinner gaps are left by edges that lie on each other, in the font's own small units. */
const THINNEST = 1;

/** Asks for no grid-fitting: letters without it would stand uneven beside others that have it. */
const WITHOUT_HINTS = Buffer.from([0xb8, 0x01, 0xff, 0x85, 0xb0, 0x04, 0x8d, 0xb1, 0x01, 0x01, 0x8e]);

const WRITES: Record<PathCommand['command'], string> = {
  moveTo: 'M',
  lineTo: 'L',
  quadraticCurveTo: 'Q',
  bezierCurveTo: 'C',
  closePath: 'Z',
};

geometry.setup(new geometry.Size(1, 1));

const outlineOf = (commands: readonly PathCommand[]): paper.CompoundPath =>
  new geometry.CompoundPath({
    pathData: commands.map(({ command, args }) => WRITES[command] + args.join(' ')).join(''),
    fillRule: 'nonzero',
    insert: false,
  });

const isMiddle = (at: Dot, one: Dot, other: Dot): boolean =>
  Math.hypot(at.x - (one.x + other.x) / 2, at.y - (one.y + other.y) / 2) < 0.01;

/** A path's points as fonts write them: a point halfway between two handles goes without saying. */
function contourOf(path: paper.Path): Contour {
  const dots = path.curves.flatMap(({ point1, point2, handle1, handle2 }): Dot[] => {
    const start = { x: point1.x, y: point1.y, isOn: true };
    if (handle1.isZero() && handle2.isZero()) return [start];
    // The handles of a quadratic curve that is written as a cubic one lie two thirds of the way to its own.
    const x = (3 * (point1.x + handle1.x + point2.x + handle2.x) - point1.x - point2.x) / 4;
    const y = (3 * (point1.y + handle1.y + point2.y + handle2.y) - point1.y - point2.y) / 4;
    return [start, { x, y, isOn: false }];
  });
  const said = dots.filter((dot, at) => {
    const before = dots.at(at - 1)!;
    const after = dots[(at + 1) % dots.length]!;
    return !dot.isOn || before.isOn || after.isOn || !isMiddle(dot, before, after);
  });
  const whole = said.map(({ x, y, isOn }) => ({ x: Math.round(x), y: Math.round(y), isOn }));
  return whole.filter(({ x, y, isOn }, at) => {
    const before = whole.at(at - 1)!;
    return !isOn || !before.isOn || x !== before.x || y !== before.y;
  });
}

/** The contours of a letter whose parts overlap, as one outline; none for any other letter. */
function mergedContours(commands: readonly PathCommand[]): Contour[] | undefined {
  const drawn = outlineOf(commands);
  const united = drawn.unite(undefined!, { insert: false }) as paper.CompoundPath | paper.Path;
  const area = Math.abs(united.area);
  if (Math.abs(Math.abs(drawn.area) - area) <= Math.max(4, area / 1e5)) return undefined;
  if (Math.sign(united.area) !== Math.sign(drawn.area)) united.reverse();
  const paths = (united instanceof geometry.CompoundPath ? united.children : [united]) as paper.Path[];
  const contours = paths
    .filter((path) => (2 * Math.abs(path.area)) / path.length >= THINNEST)
    .map(contourOf)
    .filter(({ length }) => length > 2);
  return contours.length ? contours : undefined;
}

/** How a glyph's points are written: a byte of flags each, then all steps across, then all steps up. */
function glyphOf(contours: readonly Contour[], box: Buffer): Buffer {
  const dots = contours.flat();
  const ends = contours.map((_contour, at) => contours.slice(0, at + 1).flat().length - 1);
  const steps = (axis: 'x' | 'y'): number[] => dots.map((dot, at) => dot[axis] - (dots[at - 1]?.[axis] ?? 0));
  const across = steps('x');
  const up = steps('y');
  /** The flags of a step: whether it is one byte long, and whether it is positive, or none at all. */
  const flagsOf = (step: number, short: number, same: number): number =>
    step === 0 ? same : Math.abs(step) > 255 ? 0 : short | (step > 0 ? same : 0);
  const bytesOf = (step: number): number[] =>
    step === 0 ? [] : Math.abs(step) > 255 ? [(step >> 8) & 255, step & 255] : [Math.abs(step)];
  const head = Buffer.alloc(2 + box.length + 2 * ends.length + 2);
  head.writeInt16BE(contours.length);
  box.copy(head, 2);
  ends.forEach((end, at) => head.writeUInt16BE(end, 2 + box.length + 2 * at));
  const flags = dots.map(
    ({ isOn }, at) => Number(isOn) | flagsOf(across[at]!, 0x02, 0x10) | flagsOf(up[at]!, 0x04, 0x20),
  );
  return Buffer.concat([head, Buffer.from([...flags, ...across.flatMap(bytesOf), ...up.flatMap(bytesOf)])]);
}

const padded = (bytes: Buffer): Buffer => Buffer.concat([bytes, Buffer.alloc(-bytes.length & 3)]);

function checksum(bytes: Buffer): number {
  let sum = 0;
  for (let at = 0; at < bytes.length; at += 4) sum = (sum + bytes.readUInt32BE(at)) >>> 0;
  return sum;
}

/** The tables of a TrueType file. */
class Tables extends Map<string, Buffer> {
  constructor(file: Buffer) {
    super();
    for (let row = 12; row < 12 + 16 * file.readUInt16BE(4); row += 16) {
      const start = file.readUInt32BE(row + 8);
      const table = file.subarray(start, start + file.readUInt32BE(row + 12));
      this.set(file.toString('latin1', row, row + 4), Buffer.from(table));
    }
  }

  table(tag: string): Buffer {
    const table = this.get(tag);
    if (!table) throw new Error(`A font has no table ${tag}.`);
    return table;
  }

  toFile(): Buffer {
    const head = this.table('head');
    head.writeUInt32BE(0, 8);
    const count = this.size;
    const directory = Buffer.alloc(12 + 16 * count);
    const power = Math.floor(Math.log2(count));
    directory.writeUInt32BE(0x00010000);
    [count, 16 << power, power, 16 * count - (16 << power)].forEach((value, at) =>
      directory.writeUInt16BE(value, 4 + 2 * at),
    );
    let start = directory.length;
    const tables = [...this].toSorted(([one], [other]) => (one < other ? -1 : 1));
    const bodies = tables.map(([tag, table], at) => {
      const body = padded(table);
      const row = 12 + 16 * at;
      directory.write(tag, row, 'latin1');
      [checksum(body), start, table.length].forEach((value, cell) =>
        directory.writeUInt32BE(value, row + 4 + 4 * cell),
      );
      start += body.length;
      return body;
    });
    const file = Buffer.concat([directory, ...bodies]);
    const at = tables.findIndex(([tag]) => tag === 'head');
    file.writeUInt32BE((0xb1b0afba - checksum(file)) >>> 0, directory.readUInt32BE(12 + 16 * at + 8) + 8);
    return file;
  }
}

/** The bytes of each glyph. */
function glyphsIn(tables: Tables): Buffer[] {
  const [places, bodies] = [tables.table('loca'), tables.table('glyf')];
  const isLong = tables.table('head').readInt16BE(50) === 1;
  const place = (at: number): number =>
    isLong ? places.readUInt32BE(4 * at) : 2 * places.readUInt16BE(2 * at);
  const count = tables.table('maxp').readUInt16BE(4);
  return Array.from({ length: count }, (_glyph, at) => bodies.subarray(place(at), place(at + 1)));
}

function setGlyphs(tables: Tables, glyphs: readonly Buffer[]): void {
  const places = Buffer.alloc(4 * (glyphs.length + 1));
  let end = 0;
  const bodies = glyphs.map((glyph, at) => {
    const body = padded(glyph);
    end += body.length;
    places.writeUInt32BE(end, 4 * (at + 1));
    return body;
  });
  tables.set('glyf', Buffer.concat(bodies)).set('loca', places);
  tables.table('head').writeInt16BE(1, 50);
}

/** Merges the letters of one kind: those that are drawn, or those that are put together of others. */
function mergeSome(file: Buffer, isWanted: (glyph: Buffer) => boolean): { file: Buffer; merged: number[] } {
  const font = create(file) as Font;
  const tables = new Tables(file);
  const glyphs = glyphsIn(tables);
  const limits = tables.table('maxp');
  const merged: number[] = [];
  glyphs.forEach((glyph, id) => {
    if (glyph.length === 0 || !isWanted(glyph)) return;
    const contours = mergedContours(font.getGlyph(id).path.commands);
    if (!contours) return;
    // The box stays: it places the letter.
    glyphs[id] = glyphOf(contours, glyph.subarray(2, 10));
    merged.push(id);
    [contours.flat().length, contours.length].forEach((count, at) =>
      limits.writeUInt16BE(Math.max(count, limits.readUInt16BE(6 + 2 * at)), 6 + 2 * at),
    );
  });
  if (!merged.length) return { file, merged };
  setGlyphs(tables, glyphs);
  const letters = font.glyphsForString('ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz');
  if (tables.has('fpgm') && letters.some(({ id }) => merged.includes(id))) tables.set('prep', WITHOUT_HINTS);
  return { file: tables.toFile(), merged };
}

const isDrawn = (glyph: Buffer): boolean => glyph.readInt16BE(0) >= 0;

/**
 * A TrueType font whose letters have one outline each, where parts of them overlapped: thin lines round hollow letters would
 * show the crossings. Its widths, kerning and features stay. Letters with accents go on sharing the parts that they are put
 * together of, unless these overlap each other.
 */
export function withMergedContours(file: Buffer): Buffer {
  const drawn = mergeSome(file, isDrawn);
  return mergeSome(drawn.file, (glyph) => !isDrawn(glyph)).file;
}
