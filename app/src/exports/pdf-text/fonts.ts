import type { Matrix } from './matrix.ts';
import { contentOf, listed, numbersIn, type PdfObjects } from './pdf-objects.ts';

/** A font of a printed document, with all that it says of its letters by their codes. */
export interface PdfFont {
  /** How many digits the code of a letter has. */
  digits: number;
  /** How far letters move the pen in a text of size 1. */
  widths: number[];
  /** What a letter stands for. */
  textOf(code: number): string;
  /** The letters as paths, where a font is made of small drawings. An emoji is more than a path. */
  outlines?: (string | undefined)[];
  /** From such a drawing to a text of size 1. */
  matrix: Matrix;
}

/** A letter that stands for nothing known has a zero. */
const fromHex = (digits = ''): string =>
  Buffer.from(digits, 'hex').swap16().toString('utf16le').replaceAll('\0', '');

/** The texts of a font's letters, read when they are first asked for: "<code> <text>" or "<first> <last> <first text>". */
function textsOf(pdf: PdfObjects, head: string): PdfFont['textOf'] {
  let texts: Map<number, string> | undefined;
  const read = (): Map<number, string> => {
    const place = /\/ToUnicode (\d+) 0 R/.exec(head)?.[1];
    const [, table = ''] = place ? contentOf(pdf, Number(place)).split('endcodespacerange') : [];
    const rows = table.matchAll(/^<(\w+)> <(\w+)>(?: <(\w+)>)?$/gm);
    return new Map([...rows].flatMap(([, ...row]) => entriesOf(row)));
  };
  return (code) => (texts ??= read()).get(code) ?? '';
}

function entriesOf([from = '', to = '', first]: (string | undefined)[]): [number, string][] {
  const start = parseInt(from, 16);
  if (first === undefined) return [[start, fromHex(to)]];
  const text = parseInt(first, 16);
  const count = parseInt(to, 16) - start + 1;
  return Array.from({ length: count }, (_, index) => [start + index, String.fromCodePoint(text + index)]);
}

/** The path in a letter's drawing; nothing where it is more than one path in the text's colour. */
function outlineOf(drawing: string): string | undefined {
  const outline = /^[^a-z]* d1\s([^]*)$/.exec(drawing)?.[1];
  return outline === undefined || /[^\d\s.\-mlcvyhref*]/.test(outline) ? undefined : outline.trim();
}

function readDrawnFont(pdf: PdfObjects, head: string): PdfFont {
  const matrix = numbersIn(listed(head, 'FontMatrix'));
  const drawings = new Map(
    [...head.matchAll(/\/(g\w+) (\d+) 0 R/g)].map(([, name, at]) => [name, Number(at)]),
  );
  const [first, ...names] = listed(head, 'Differences').split(/\s*\/|\s+/);
  const start = Number(first);
  const widths: number[] = [];
  const outlines: PdfFont['outlines'] = [];
  numbersIn(listed(head, 'Widths')).forEach((width, index) => (widths[start + index] = width * matrix[0]!));
  names.forEach((name, index) => (outlines[start + index] = outlineOf(contentOf(pdf, drawings.get(name)!))));
  return { digits: 2, widths, textOf: textsOf(pdf, head), outlines, matrix };
}

/** Any other font tells its widths as "first [width width …]" and "first last width". */
function readPlainFont(pdf: PdfObjects, head: string): PdfFont {
  const widths: number[] = [];
  const described = pdf.head(parseInt(listed(head, 'DescendantFonts')));
  for (const [, first, row, last, width] of listed(described, 'W').matchAll(
    /(\d+) (?:\[([^\]]*)\]|(\d+) (\S+))/g,
  )) {
    const all = row === undefined ? Array(Number(last) - Number(first) + 1).fill(width) : numbersIn(row);
    all.forEach((one, index) => (widths[Number(first) + index] = Number(one) / 1000));
  }
  return { digits: 4, widths, textOf: textsOf(pdf, head), matrix: [] };
}

/** Reads the fonts of a document, each when it is first asked for. */
export function fontsOf(pdf: PdfObjects): (number: number) => PdfFont {
  const known = new Map<number, PdfFont>();
  return (number) => {
    const head = pdf.head(number);
    const font =
      known.get(number) ??
      (head.includes('/Subtype /Type3') ? readDrawnFont(pdf, head) : readPlainFont(pdf, head));
    known.set(number, font);
    return font;
  };
}
