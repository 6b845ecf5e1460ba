// A comma or semicolon within quotes is kept under another character while a line is split.
const MASKS: readonly [string, string][] = [
  [',', '\u{E000}'],
  [';', '\u{E001}'],
];
const QUOTED = /(^|[,;])\s*"((?:[^"]|"")*)"(?=\s*(?:[,;]|$))/g;

const masked = (text: string): string =>
  MASKS.reduce((changed, [sign, mask]) => changed.replaceAll(sign, mask), text);
const unmasked = (text: string): string =>
  MASKS.reduce((changed, [sign, mask]) => changed.replaceAll(mask, sign), text);

/** How a line is parted. Where its commas are followed by blanks, one between two digits belongs to a number. */
function partingOf(line: string, bySemicolon: boolean): RegExp {
  if (bySemicolon) return /;/;
  const isSpaced = /,\s/.test(line) && !/,(?!\s|$|(?<=\d,)\d)/.test(line);
  return isSpaced ? /[,;](?!(?<=\d,)\d)/ : /[,;]/;
}

/** Spreadsheets write a cell between quotation marks that has some itself, or several lines. */
const QUOTED_CELL = /(^|[\t\r\n])"((?:[^"]|"")*)"(?=[\t\r\n]|$)/g;

const withoutQuotes = (text: string): string =>
  text.replace(
    QUOTED_CELL,
    (_all, before: string, inside: string) =>
      before + inside.replaceAll('""', '"').replace(/[\t\r\n]+/g, ' '),
  );

const tidy = (cell: string): string => cell.replace(/\s+/g, ' ').trim();

/** The cells of a table that was copied from a spreadsheet, or written with commas or semicolons. */
export function tableCells(text: string): string[][] {
  const lines = (text.includes('\t') ? withoutQuotes(text) : text)
    .split(/\r\n?|\n/)
    .filter((line) => line.trim());
  if (lines.some((line) => line.includes('\t'))) return lines.map((line) => line.split('\t').map(tidy));
  const plain = lines.map((line) =>
    line.replace(
      QUOTED,
      (_all, before: string, inside: string) => before + masked(inside.replaceAll('""', '"')),
    ),
  );
  const bySemicolon = plain.every((line) => line.includes(';'));
  return plain.map((line) => line.split(partingOf(line, bySemicolon)).map(unmasked).map(tidy));
}

/** A cell as it is written into such a table. */
export const writtenCell = (value: string): string =>
  /[",;]/.test(value) ? `"${value.replaceAll('"', '""')}"` : value;
