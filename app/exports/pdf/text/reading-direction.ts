import { ReadingDirection, type PDFDocument } from '@cantoo/pdf-lib';
import { letterTablesIn, readLetterTable } from './letter-table.ts';
import { LEFTWARD } from './reading-order.ts';

/**
 * Says of a document with mostly Hebrew or Arabic letters that it is read from right to left: browsers then put the words
 * of a line in that order when they search it.
 */
export function sayReadingDirection(pdf: PDFDocument): void {
  const letters = [...letterTablesIn(pdf)].flatMap((table) => [...readLetterTable(table).values()]);
  const leftward = letters.filter((letter) => LEFTWARD.test(letter)).length;
  const others = letters.filter((letter) => /\p{L}/u.test(letter)).length - leftward;
  if (leftward > others) pdf.catalog.getOrCreateViewerPreferences().setReadingDirection(ReadingDirection.R2L);
}
