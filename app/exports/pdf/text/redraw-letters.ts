import { PDFDict, type PDFDocument } from '@cantoo/pdf-lib';
import { copiesAmong } from './copies.ts';
import { fontReader, type PdfFont } from './fonts.ts';
import { paintText, waysOf } from './paint-text.ts';
import { drawingsOf, partsOf } from '../pdf-objects.ts';
import { orderForReading } from './reading-order.ts';
import { joinSpacedWords } from './spaced-words.ts';
import { readTextBlocks } from './text-blocks.ts';

/** A drawing with its texts as other programs need them; the same one where all are right. */
function redrawn(drawing: string, fontOf: (name: string) => PdfFont): string {
  const blocks = readTextBlocks(drawing, fontOf);
  const copies = copiesAmong(blocks);
  const joined = joinSpacedWords(blocks);
  const ordered = orderForReading(blocks);
  let [better, done] = ['', 0];
  for (const block of blocks) {
    const text = joined.get(block) ?? ordered.get(block) ?? block;
    const ways = waysOf(text, copies);
    if (text === block && !block.isTidied && ways.drawn.size + ways.coloured.size === 0) continue;
    better += drawing.slice(done, block.start) + paintText(text, ways);
    done = block.end;
  }
  return better + drawing.slice(done);
}

/**
 * To a PDF, the letters of OTF fonts, thickened ones and outlines of letters are small drawings. Many programs fill the
 * whole page when one is painted with a gradient or a pattern, and an outline says its word a second time: such letters
 * become paths. Words with spaces between their letters are marked as words.
 */
export function redrawLetters(pdf: PDFDocument): void {
  const read = fontReader();
  for (const drawing of drawingsOf(pdf)) {
    const fonts = partsOf(drawing.dict, 'Font');
    if (fonts.size === 0) continue;
    const { commands } = drawing;
    const better = redrawn(commands, (name) => {
      const font = fonts.get(name);
      if (font instanceof PDFDict) return read(font);
      throw new Error(`A text is set in “${name}”, which is no font.`);
    });
    if (better !== commands) drawing.commands = better;
  }
}
