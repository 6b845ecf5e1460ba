import type { PDFDocument } from '@cantoo/pdf-lib';
import { letterTablesIn, readLetterTable, writeLetterTable } from './letter-table.ts';

/** The forms that Arabic letters take among others, as characters of their own. */
const FORM = /^[\ufb50-\ufdff\ufe70-\ufefc]$/;

/** The letter behind a form; two letters that are joined into one stay as they are. */
function baseOf(form: string): string {
  const letters = FORM.test(form) ? form.normalize('NFKC') : form;
  return letters.length === 1 ? letters : form;
}

/**
 * Fonts say of some Arabic letters which form they have, and programs that search a document look for the letter itself.
 */
export function nameBaseLetters(pdf: PDFDocument): void {
  for (const table of letterTablesIn(pdf)) {
    const letters = [...readLetterTable(table)];
    const bases = letters.map(([code, letter]) => [code, baseOf(letter)] as const);
    if (bases.some(([, base], at) => base !== letters[at]![1])) writeLetterTable(table, new Map(bases));
  }
}
