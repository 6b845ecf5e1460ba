import { PDFDict, PDFRawStream, type PDFDocument, type PDFObject } from '@cantoo/pdf-lib';
import { readCommands } from './text/commands.ts';
import { contentOf, drawingsOf, named, numbersIn, partsOf } from './pdf-objects.ts';

/** Whether a drawing is a box that covers all of its room, so that nothing lies outside of it. */
function coversAll(drawing: PDFRawStream): boolean {
  const commands = [...readCommands(contentOf(drawing))];
  const [box, ...more] = commands.filter(({ name }) => name === 're');
  const isBox = box && !more.length && commands.every(({ name }) => /^(?:RG|rg|gs|re|f)$/.test(name));
  const room = numbersIn(drawing.dict.lookup(named('BBox')));
  return !!isBox && room.every((side, at) => side === Number(box.operands[at]));
}

/** Whether only that shows in a state which lies outside of a drawing that has no outside. */
function hidesAll(state: PDFObject): boolean {
  const mask = state instanceof PDFDict && state.lookup(named('SMask'));
  if (!(mask instanceof PDFDict) || mask.lookup(named('S')) !== named('Alpha')) return false;
  const drawing = mask.lookup(named('G'));
  const inverse = mask.lookup(named('TR'));
  return inverse instanceof PDFRawStream && drawing instanceof PDFRawStream && coversAll(drawing);
}

/**
 * Before the browser prints what a mask cuts out, it prints all of that outside of a box which has no outside. Some
 * programs show it nevertheless.
 */
export function dropUnseenCopies(pdf: PDFDocument): void {
  const known = new Map<PDFObject, boolean>();
  const isUnseen = (state: PDFObject): boolean => {
    if (!known.has(state)) known.set(state, hidesAll(state));
    return known.get(state)!;
  };
  for (const drawing of drawingsOf(pdf)) {
    const states = [...partsOf(drawing.dict, 'ExtGState')].filter(([, state]) => isUnseen(state));
    if (states.length === 0) continue;
    const names = states.map(([name]) => RegExp.escape(name)).join('|');
    drawing.commands = drawing.commands.replace(new RegExp(`/(?:${names})\\s+gs\\s+/\\S+\\s+Do\\s`, 'g'), '');
  }
}
