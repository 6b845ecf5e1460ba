import { deflateSync, inflateSync } from 'node:zlib';

/** The objects of a printed document, by number. */
export interface PdfObjects {
  count: number;
  /** What an object says of itself: all of it, or what stands before its data. */
  head(number: number): string;
  /** An object's data as it is stored; empty without any. */
  data(number: number): Buffer;
}

/** Six numbers: how a place on a drawing becomes one on the page. */
type Matrix = readonly number[];

/** A font whose letters are small drawings. */
interface DrawnFont {
  matrix: Matrix;
  /** By their codes; undefined for one that is more than an outline, such as an emoji. */
  letters: ({ width: number; outline: string } | undefined)[];
}

const isPacked = (head: string): boolean => head.includes('/FlateDecode');

function contentOf(pdf: PdfObjects, number: number): string {
  const data = pdf.data(number);
  return (isPacked(pdf.head(number)) ? inflateSync(data) : data).toString('latin1');
}

const numbersIn = (text = ''): number[] => text.trim().split(/\s+/).map(Number);

/** `inner` first, then `outer`. */
function times([a, b, c, d, e, f]: Matrix, outer: Matrix): Matrix {
  const [A, B, C, D, E, F] = outer as [number, number, number, number, number, number];
  const turned = (x = 0, y = 0) => [x * A + y * C, x * B + y * D] as const;
  const [x, y] = turned(e, f);
  return [...turned(a, b), ...turned(c, d), x + E, y + F];
}

function readFont(pdf: PdfObjects, number: number): DrawnFont | undefined {
  const head = pdf.head(number);
  if (!head.includes('/Subtype /Type3')) return undefined;
  const listed = (key: string) => new RegExp(`/${key} \\[([^\\]]*)\\]`).exec(head)?.[1];
  const drawings = new Map(
    [...head.matchAll(/\/(g\w+) (\d+) 0 R/g)].map(([, name, at]) => [name, Number(at)]),
  );
  const [start = '0', ...names] = (listed('Differences') ?? '').trim().split(/\s*\/|\s+/);
  const widths = numbersIn(listed('Widths'));
  const letters: DrawnFont['letters'] = [];
  names.forEach((name, index) => {
    const drawing = contentOf(pdf, drawings.get(name)!);
    const outline = /^[^a-z]* d1\s([^]*)$/.exec(drawing)?.[1];
    const isOutline = outline !== undefined && !/[^\d\s.\-mlcvyhref*]/.test(outline);
    letters[Number(start) + index] = isOutline ? { width: widths[index] ?? 0, outline } : undefined;
  });
  return { matrix: numbersIn(listed('FontMatrix')), letters };
}

const STEP = /\/F(\d+) (\S+) Tf|((?:[-.\d]+ ){6})Tm|([-.\d]+) ([-.\d]+) Td|<([\dA-F]*)> ?Tj/gi;

/** The letters of a text as paths; nothing where they are in another kind of font, or set in a way that is unknown here. */
function pathsOf(text: string, fontOf: (number: number) => DrawnFont | undefined): string | undefined {
  if (/\S/.test(text.replace(STEP, ''))) return undefined;
  let font: DrawnFont | undefined;
  let size = 1;
  let line: Matrix = [1, 0, 0, 1, 0, 0];
  let pen = line;
  const paths: string[] = [];
  for (const [, family, points, place, right, up, codes] of text.matchAll(STEP)) {
    if (family) [font, size] = [fontOf(Number(family)), Number(points)];
    else if (place) pen = line = numbersIn(place);
    else if (right) pen = line = times([1, 0, 0, 1, Number(right), Number(up)], line);
    for (const code of codes?.match(/../g) ?? []) {
      const letter = font?.letters[parseInt(code, 16)];
      if (!font || !letter) return undefined;
      const toText = times(font.matrix, [size, 0, 0, size, 0, 0]);
      const matrix = times(toText, pen).map((value) => value.toFixed(8));
      if (letter.outline.trim()) paths.push(`q ${matrix.join(' ')} cm\n${letter.outline}\nQ\n`);
      pen = times([1, 0, 0, 1, letter.width * toText[0]!, 0], pen);
    }
  }
  return paths.join('');
}

/** A pattern, a plain colour, what saves and restores either, and texts. */
const PAINT_OR_TEXT = /\/P\d+ scn|(?<=^|\s)(?:[qQ]|[-.\d]+ r?g|BT\s[^]*?\sET)(?=\s|$)/g;

/** A page's drawing with such letters as paths; the words stay beside the page, to be found and copied. */
function redrawn(content: string, fontOf: (number: number) => DrawnFont | undefined): string {
  const saved: boolean[] = [];
  let hasPattern = false;
  return content.replace(PAINT_OR_TEXT, (step) => {
    const isText = step.startsWith('BT');
    if (step === 'q') saved.push(hasPattern);
    else if (step === 'Q') hasPattern = saved.pop() ?? false;
    else if (!isText) hasPattern = step.endsWith('scn');
    const paths = isText && hasPattern ? pathsOf(step.slice(2, -2), fontOf) : undefined;
    return paths === undefined ? step : `${paths}q -30000 -30000 1 1 re W n 0 g\n${step}\nQ`;
  });
}

/**
 * To a PDF, the letters of OTF fonts, thickened ones and outlines of letters are small drawings, and many programs fill
 * the whole page when one is painted with a gradient or a pattern. Answers the objects of a document in which such
 * letters are paths instead, by number.
 */
export function drawPaintedLetters(pdf: PdfObjects): Map<number, string> {
  const fonts = new Map<number, DrawnFont | undefined>();
  const fontOf = (number: number): DrawnFont | undefined => {
    if (!fonts.has(number)) fonts.set(number, readFont(pdf, number));
    return fonts.get(number);
  };
  const changed = new Map<number, string>();
  for (let number = 1; number < pdf.count; number++) {
    const head = pdf.head(number);
    if (!/\/Pattern <</.test(head) || !/\/Font <</.test(head)) continue;
    const drawing = head.includes('/Subtype /Form') ? number : Number(/\/Contents (\d+) 0 R/.exec(head)?.[1]);
    if (!drawing) continue;
    const content = contentOf(pdf, drawing);
    const better = redrawn(content, fontOf);
    if (better === content) continue;
    const own = pdf.head(drawing);
    const data = isPacked(own) ? deflateSync(Buffer.from(better, 'latin1')).toString('latin1') : better;
    changed.set(
      drawing,
      `${own.replace(/\/Length \d+/, `/Length ${data.length}`)}stream\n${data}\nendstream\n`,
    );
  }
  return changed;
}
