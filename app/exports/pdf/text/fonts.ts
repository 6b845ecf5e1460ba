import { PDFArray, PDFDict, PDFName, PDFNumber, PDFRawStream, type PDFObject } from '@cantoo/pdf-lib';
import { letterTableOf, readLetterTable, type LetterTable } from './letter-table.ts';
import type { Matrix } from './matrix.ts';
import { contentOf, named, numbersIn } from '../pdf-objects.ts';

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

/** The texts of a font's letters, read when they are first asked for. One that stands for nothing known has a zero. */
function textsOf(font: PDFDict, digits: number): PdfFont['textOf'] {
  const table = letterTableOf(font);
  let letters: LetterTable | undefined;
  return (code) => {
    letters ??= table ? readLetterTable(table) : new Map();
    return (letters.get(code.toString(16).toUpperCase().padStart(digits, '0')) ?? '').replaceAll('\0', '');
  };
}

/** The path in a letter's drawing; nothing where it is more than one path in the text's colour. */
function outlineOf(drawing: string): string | undefined {
  const outline = /^[^a-z]* d1\s([^]*)$/.exec(drawing)?.[1];
  return outline === undefined || /[^\d\s.\-mlcvyhref*]/.test(outline) ? undefined : outline.trim();
}

/** The names of a font's letters by their codes: "first /name /name … first /name …". */
function namesIn(differences: PDFArray): [code: number, name: PDFName][] {
  let code = 0;
  return differences.asArray().flatMap((item): [number, PDFName][] => {
    if (item instanceof PDFNumber) code = item.asNumber();
    return item instanceof PDFName ? [[code++, item]] : [];
  });
}

function readDrawnFont(font: PDFDict): PdfFont {
  const matrix = numbersIn(font.lookup(named('FontMatrix')));
  const drawings = font.lookup(named('CharProcs'), PDFDict);
  const first = font.lookup(named('FirstChar'), PDFNumber).asNumber();
  const widths: number[] = [];
  const outlines: PdfFont['outlines'] = [];
  numbersIn(font.lookup(named('Widths'))).forEach((width, at) => (widths[first + at] = width * matrix[0]!));
  const names = namesIn(font.lookup(named('Encoding'), PDFDict).lookup(named('Differences'), PDFArray));
  for (const [code, name] of names)
    outlines[code] = outlineOf(contentOf(drawings.lookup(name) as PDFRawStream));
  return { digits: 2, widths, textOf: textsOf(font, 2), outlines, matrix };
}

/** Any other font tells its widths as "first [width width …]" and "first last width". */
function readPlainFont(font: PDFDict): PdfFont {
  const widths: number[] = [];
  const described = font.lookup(named('DescendantFonts'), PDFArray).lookup(0, PDFDict);
  const told = described.lookupMaybe(named('W'), PDFArray);
  const items: PDFObject[] = told?.asArray().map((_, at) => told.lookup(at)!) ?? [];
  while (items.length > 0) {
    const [first, next] = items.splice(0, 2) as [PDFNumber, PDFObject];
    const row =
      next instanceof PDFNumber
        ? Array<number>(next.asNumber() - first.asNumber() + 1).fill((items.shift() as PDFNumber).asNumber())
        : numbersIn(next);
    row.forEach((width, at) => (widths[first.asNumber() + at] = width / 1000));
  }
  return { digits: 4, widths, textOf: textsOf(font, 4), matrix: [] };
}

/** Reads fonts, each when it is first asked for. */
export function fontReader(): (font: PDFDict) => PdfFont {
  const known = new Map<PDFDict, PdfFont>();
  return (font) => {
    const isDrawn = font.lookup(named('Subtype')) === named('Type3');
    const read = known.get(font) ?? (isDrawn ? readDrawnFont(font) : readPlainFont(font));
    known.set(font, read);
    return read;
  };
}
