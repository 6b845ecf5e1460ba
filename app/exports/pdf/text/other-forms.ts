import { PDFDict, type PDFDocument, type PDFRawStream } from '@cantoo/pdf-lib';
import { drawingsOf, partsOf, type Drawing } from '../pdf-objects.ts';
import { readCommands } from './commands.ts';
import { fromHex, letterTableOf, letterTablesIn, readLetterTable, writeLetterTable } from './letter-table.ts';

/**
 * Characters that fonts use as they like: for the higher colon between digits, for one. And the radicals of dictionaries, by
 * which they know the Chinese and Japanese letters that look the same.
 */
const OWN = /^[\ue000-\uf8ff\u2e80-\u2fdf]$/;

/** A text in a drawing: in brackets as it is, or digit by digit. Undefined for any other. */
function readText(operand = ''): string | undefined {
  const [, plain, digits] = /^(?:\(([ -~]+)\)|<feff([\da-f]+)>)$/i.exec(operand) ?? [];
  return digits ? fromHex(digits) : plain?.replace(/\\([()\\])/g, '$1');
}

/** Says what a letter stands for: its font's table, its code there, and the words beside it. */
type Say = (table: PDFRawStream, code: string, words: string) => void;

/** Reads what a drawing says beside single letters: the words that they stand for. */
function readMeanings(drawing: Drawing, say: Say): void {
  const fonts = partsOf(drawing.dict, 'Font');
  let font: PDFDict | undefined;
  let words: string | undefined;
  let shown: string[] = [];
  for (const { name, operands } of readCommands(drawing.commands)) {
    if (name === 'Tf') {
      const named = fonts.get(operands[0]!.slice(1));
      font = named instanceof PDFDict ? named : undefined;
    } else if (name === 'BDC') {
      words = readText(operands[operands.indexOf('/ActualText') + 1]);
      shown = [];
    } else if (name === 'Tj') shown.push(operands[0]!.slice(1, -1).toUpperCase());
    else if (name === 'EMC') {
      const table = font && letterTableOf(font);
      if (words && table && shown.length === 1) say(table, shown[0]!, words);
      words = undefined;
    }
  }
}

/**
 * Gives letters their meaning that a font draws in another form among certain neighbours. Its table knows that form by a
 * character of the font's own; the browser writes the meaning beside the letter, where not every program looks.
 */
export function nameOtherForms(pdf: PDFDocument): void {
  const unknown = new Map(
    [...letterTablesIn(pdf)].flatMap((table) => {
      const letters = readLetterTable(table);
      return letters.values().some((letter) => OWN.test(letter)) ? [[table, new Map(letters)]] : [];
    }),
  );
  if (!unknown.size) return;
  for (const drawing of drawingsOf(pdf))
    readMeanings(drawing, (table, code, words) => {
      const letters = unknown.get(table);
      if (OWN.test(letters?.get(code) ?? '')) letters!.set(code, words);
    });
  for (const [table, letters] of unknown) writeLetterTable(table, letters);
}
