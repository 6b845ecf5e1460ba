/*
 * Turns the character lists in a font's ToUnicode stream into a map from code to text, and writes
 * such a map back into the same stream. Codes stay hexadecimal strings in capitals with their
 * leading zeros, so a key read from a table can be written back as it is. Writing replaces the old
 * lists, ranges included, with one row per code.
 */
import { PDFDict, PDFRawStream, type PDFDocument } from '@cantoo/pdf-lib';
import { contentOf, dictOf, named, objectsOf, setContent } from '../pdf-objects.ts';

/** What the letters of a font stand for, by their codes as the table writes them. */
export type LetterTable = ReadonlyMap<string, string>;

const LISTS = /beginbf(char|range)([^]*?)endbf\1/g;
const CHAR = /<([\da-f]+)>\s*<([\da-f\s]*)>/gi;
const RANGE = /<([\da-f]+)>\s*<([\da-f]+)>\s*(?:<([\da-f\s]*)>|\[([^\]]*)\])/gi;
/** So many rows may stand in one list. */
const MOST_ROWS = 100;

/**
 * The table holds big-endian UTF-16 and Buffer decodes only little-endian, hence the swap; it
 * throws unless the digits make whole 16-bit units.
 */
export const fromHex = (digits: string): string =>
  Buffer.from(digits.replace(/\s/g, ''), 'hex').swap16().toString('utf16le');
const toHex = (text: string): string => Buffer.from(text, 'utf16le').swap16().toString('hex').toUpperCase();

/** The letters of a row such as "<01> <05> <0041>", or with a list in place of the first letter. */
function* lettersInRange([, first = '', last = '', start, list]: RegExpMatchArray): Generator<
  [string, string]
> {
  const listed = list?.match(/[\da-f]+/gi) ?? [];
  const letters = fromHex(start ?? '');
  const from = parseInt(first, 16);
  for (let at = 0; at <= parseInt(last, 16) - from; at++) {
    const code = (from + at).toString(16).toUpperCase().padStart(first.length, '0');
    // Only the last UTF-16 unit counts up: in "<01> <05> <0041>", code 03 has at = 2 and gives
    // 0043, "C".
    const next = letters.slice(0, -1) + String.fromCharCode(letters.charCodeAt(letters.length - 1) + at);
    yield [code, list === undefined ? next : fromHex(listed[at] ?? '')];
  }
}

export function readLetterTable(table: PDFRawStream): LetterTable {
  const letters = new Map<string, string>();
  // A code that is listed twice keeps its later text.
  for (const [, kind, rows = ''] of contentOf(table).matchAll(LISTS)) {
    if (kind === 'char')
      for (const [, code = '', text = ''] of rows.matchAll(CHAR))
        letters.set(code.toUpperCase(), fromHex(text));
    else
      for (const row of rows.matchAll(RANGE))
        for (const [code, text] of lettersInRange(row)) letters.set(code, text);
  }
  return letters;
}

export function writeLetterTable(table: PDFRawStream, letters: LetterTable): void {
  const rows = [...letters].map(([code, text]) => `<${code}> <${toHex(text)}>\n`);
  const lists: string[] = [];
  for (let at = 0; at < rows.length; at += MOST_ROWS) {
    const list = rows.slice(at, at + MOST_ROWS);
    lists.push(`${list.length} beginbfchar\n${list.join('')}endbfchar\n`);
  }
  const content = contentOf(table);
  // The cut lies before the first list's row count, because each new list brings its own.
  const before = content.slice(0, content.search(/\d+\s+beginbf/));
  const after = content.slice(content.lastIndexOf('endbf')).replace(/^endbf(?:char|range)\s*/, '');
  setContent(table, before + lists.join('') + after);
}

export const letterTableOf = (font: PDFDict): PDFRawStream | undefined => {
  const table = font.lookup(named('ToUnicode'));
  return table instanceof PDFRawStream ? table : undefined;
};

/** The tables of all fonts in a document, each once. */
export const letterTablesIn = (pdf: PDFDocument): Set<PDFRawStream> =>
  new Set(
    objectsOf(pdf).flatMap((object) => {
      // Fonts may share a table; the set keeps it from being rewritten twice.
      const font = dictOf(object);
      return (font && letterTableOf(font)) ?? [];
    }),
  );
