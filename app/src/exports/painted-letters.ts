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

interface PdfFont {
  /** How many digits the code of a letter has. */
  digits: number;
  /** How far letters move the pen in a text of size 1, by their codes. */
  widths: number[];
  /** The letters as paths, by their codes, where a font is made of small drawings. An emoji is more than a path. */
  outlines: (string | undefined)[];
  /** From such a drawing to a text of size 1. */
  matrix: Matrix;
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

/** What stands in brackets behind a key, brackets within it included. */
const listed = (head: string, key: string): string =>
  new RegExp(`/${key} \\[((?:[^[\\]]|\\[[^\\]]*\\])*)\\]`).exec(head)?.[1] ?? '';

function readDrawnFont(pdf: PdfObjects, head: string): PdfFont {
  const matrix = numbersIn(listed(head, 'FontMatrix'));
  const drawings = new Map(
    [...head.matchAll(/\/(g\w+) (\d+) 0 R/g)].map(([, name, at]) => [name, Number(at)]),
  );
  const [start, ...names] = listed(head, 'Differences').split(/\s*\/|\s+/);
  const font: PdfFont = { digits: 2, widths: [], outlines: [], matrix };
  const widths = numbersIn(listed(head, 'Widths'));
  names.forEach((name, index) => {
    const outline = /^[^a-z]* d1\s([^]*)$/.exec(contentOf(pdf, drawings.get(name)!))?.[1];
    const isPath = outline !== undefined && !/[^\d\s.\-mlcvyhref*]/.test(outline);
    font.outlines[Number(start) + index] = isPath ? outline : undefined;
    font.widths[Number(start) + index] = widths[index]! * matrix[0]!;
  });
  return font;
}

/** Any other font: only its widths matter, as "first [width width …]" and "first last width". */
function readPlainFont(pdf: PdfObjects, head: string): PdfFont {
  const widths: number[] = [];
  const described = pdf.head(parseInt(listed(head, 'DescendantFonts')));
  for (const [, first, row, last, width] of listed(described, 'W').matchAll(
    /(\d+) (?:\[([^\]]*)\]|(\d+) (\S+))/g,
  )) {
    const all = row === undefined ? Array(Number(last) - Number(first) + 1).fill(width) : numbersIn(row);
    all.forEach((one, index) => (widths[Number(first) + index] = Number(one) / 1000));
  }
  return { digits: 4, widths, outlines: [], matrix: [] };
}

function readFont(pdf: PdfObjects, number: number): PdfFont {
  const head = pdf.head(number);
  return head.includes('/Subtype /Type3') ? readDrawnFont(pdf, head) : readPlainFont(pdf, head);
}

const STEP = /\/F(\d+) (\S+) Tf|((?:[-.\d]+ ){6})Tm|([-.\d]+) ([-.\d]+) Td|<([\dA-F]*)> ?Tj/gi;

const written = (matrix: Matrix): string => matrix.map((value) => value.toFixed(8)).join(' ');

/**
 * A text with its drawn letters as paths. Their words stay beside the page, to be found and copied. Nothing changes where
 * no letter is drawn, or the text is set in a way that is unknown here.
 */
function withPaths(text: string, fontOf: (number: string) => PdfFont): string {
  const steps = text.slice(2, -2);
  if (/\S/.test(steps.replace(STEP, ''))) return text;
  let [name, size] = ['', 1];
  let line: Matrix = [1, 0, 0, 1, 0, 0];
  let pen = line;
  const [shown, words]: [string[], string[]] = [[], []];
  for (const [, family, points, place, right, up, codes] of steps.matchAll(STEP)) {
    if (family) [name, size] = [family, Number(points)];
    else if (place) pen = line = numbersIn(place);
    else if (right) pen = line = times([1, 0, 0, 1, Number(right), Number(up)], line);
    if (!codes) continue;
    const { digits, widths, outlines, matrix } = fontOf(name);
    const letters = codes.match(new RegExp(`.{${digits}}`, 'g'))!.map((code) => parseInt(code, 16));
    const isDrawn = letters.every((letter) => outlines[letter] !== undefined);
    const word = `BT\n/F${name} ${size} Tf\n${written(pen)} Tm\n<${codes}> Tj\nET\n`;
    (isDrawn ? words : shown).push(word);
    for (const letter of letters) {
      if (isDrawn && outlines[letter]!.trim()) {
        const place = times(times(matrix, [size, 0, 0, size, 0, 0]), pen);
        shown.push(`q ${written(place)} cm\n${outlines[letter]}\nQ\n`);
      }
      pen = times([1, 0, 0, 1, (widths[letter] ?? 0) * size, 0], pen);
    }
  }
  return words.length ? `${shown.join('')}q -30000 -30000 1 1 re W n 0 g\n${words.join('')}Q` : text;
}

/** A pattern, a plain colour, what saves and restores either, and texts. */
const PAINT_OR_TEXT = /\/P\d+ scn|(?<=^|\s)(?:[qQ]|[-.\d]+ r?g|BT\s[^]*?\sET)(?=\s|$)/g;

function redrawn(content: string, fontOf: (number: string) => PdfFont): string {
  const saved: boolean[] = [];
  let hasPattern = false;
  return content.replace(PAINT_OR_TEXT, (step) => {
    if (step.startsWith('BT')) return hasPattern ? withPaths(step, fontOf) : step;
    if (step === 'q') saved.push(hasPattern);
    else hasPattern = step === 'Q' ? (saved.pop() ?? false) : step.endsWith('scn');
    return step;
  });
}

/**
 * To a PDF, the letters of OTF fonts, thickened ones and outlines of letters are small drawings, and many programs fill
 * the whole page when one is painted with a gradient or a pattern. Answers the objects of a document in which such
 * letters are paths instead, by number.
 */
export function drawPaintedLetters(pdf: PdfObjects): Map<number, string> {
  const fonts = new Map<string, PdfFont>();
  const fontOf = (number: string): PdfFont => {
    const font = fonts.get(number) ?? readFont(pdf, Number(number));
    fonts.set(number, font);
    return font;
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
