import type { Size } from '@vantelle/design-format';
import { hasFadingColours, MIXED_IN, withGreyMasks, withStrongTiles } from './grey-masks.ts';
import { inUnits, unitFor } from './large-pages.ts';
import type { PdfObjects } from './pdf-text/pdf-objects.ts';
import { nameBaseLetters } from './pdf-text/base-letters.ts';
import { sayReadingDirection } from './pdf-text/reading-direction.ts';
import { redrawLetters } from './pdf-text/redraw-letters.ts';
import { withoutUnseenCopies } from './unseen-copies.ts';

/** A rectangle on a sheet, in inches from its top left corner. */
export interface SheetBox extends Size {
  left: number;
  top: number;
}

export interface PageBoxes {
  sheet: Size;
  /** Where the finished piece is cut, on a sheet that holds one. */
  trim?: SheetBox;
  /** How far the colour goes beyond it. */
  bleed?: SheetBox;
}

const POINTS = 72;

/** "[left bottom right top]" in the page's units, each so many points; pages are measured from the bottom up. */
function boxText({ left, top, width, height }: SheetBox, pageTop: number, unit: number): string {
  const bottom = pageTop - (top + height) * POINTS;
  const sides = [left * POINTS, bottom, (left + width) * POINTS, pageTop - top * POINTS];
  return `[${sides.map((side) => Number((side / unit).toFixed(5))).join(' ')}]`;
}

/** Where each object of the document begins, from the table at its end. */
function objectOffsets(pdf: Buffer): { table: number; offsets: number[]; trailer: string } {
  const end = pdf.toString('latin1', Math.max(0, pdf.length - 1024));
  const table = Number(/startxref\s+(\d+)\s+%%EOF\s*$/.exec(end)?.[1]);
  const text = Number.isFinite(table) ? pdf.toString('latin1', table) : '';
  const [, first, count] = /^xref\n(\d+) (\d+)\n/.exec(text) ?? [];
  const trailer = /trailer\n<<([^]*?)>>\nstartxref/.exec(text)?.[1];
  if (first !== '0' || trailer === undefined)
    throw new Error('The browser printed a document of an unknown kind.');
  const rows = text.slice(text.indexOf('\n', 5) + 1);
  const offsets = Array.from({ length: Number(count) }, (_, row) =>
    Number(rows.slice(row * 20, row * 20 + 10)),
  );
  return { table, offsets, trailer };
}

const MEDIA_BOX = /\/MediaBox \[\S+ \S+ \S+ (\S+)\]/;
const CREATOR = /\/Creator \((?:\\.|[^\\)])*\)/;

const objectAt = (pdf: Buffer, offset: number): string =>
  pdf.toString('latin1', offset, pdf.indexOf('endobj', offset));

/** A document's objects, for those who look into their data. */
function objectsOf(pdf: Buffer, offsets: readonly number[]): PdfObjects {
  const heads: string[] = [];
  const readHead = (offset: number): string => {
    const ends = ['stream\n', 'endobj'].map((end) => pdf.indexOf(end, offset)).filter((end) => end > 0);
    return offset > 0 ? pdf.toString('latin1', offset, Math.min(...ends)) : '';
  };
  const head = (number: number): string => (heads[number] ??= readHead(offsets[number]!));
  const data = (number: number): Buffer => {
    const own = head(number);
    const start = offsets[number]! + own.length + 'stream\n'.length;
    return pdf.subarray(start, start + Number(/\/Length (\d+)/.exec(own)?.[1] ?? 0));
  };
  return { count: offsets.length, head, data };
}

/** The same objects with these in their new form. */
const withChanges = (pdf: PdfObjects, changed: ReadonlyMap<number, string>): PdfObjects => ({
  count: pdf.count,
  head: (number) => changed.get(number)?.replace(/stream\n[^]*$/, '') ?? pdf.head(number),
  data(number) {
    const object = changed.get(number);
    const [data] = /(?<=stream\n)[^]*(?=\nendstream\n$)/.exec(object ?? '') ?? [];
    return data === undefined ? pdf.data(number) : Buffer.from(data, 'latin1');
  },
});

/** What is drawn otherwise than printed, by number. Browsers may print in ways that are unknown here; that then stays. */
function redrawn(pdf: PdfObjects): Map<number, string> {
  const changed = new Map<number, string>();
  for (const redraw of [
    withoutUnseenCopies,
    withGreyMasks,
    withStrongTiles,
    redrawLetters,
    nameBaseLetters,
    sayReadingDirection,
  ])
    try {
      for (const [number, object] of redraw(withChanges(pdf, changed))) changed.set(number, object);
    } catch (failure) {
      console.warn(`a printed drawing could not be changed: ${(failure as Error).message}`);
    }
  return changed;
}

/** The page that begins here, with its new boxes; undefined for any other object. */
function pageWithBoxes(
  pdf: Buffer,
  offset: number,
  { sheet, trim, bleed }: PageBoxes,
  isMixed: boolean,
): string | undefined {
  if (!/^\d+ 0 obj\n<<\/Type \/Page\s/.test(pdf.toString('latin1', offset, offset + 64))) return undefined;
  return objectAt(pdf, offset).replace(MEDIA_BOX, (_, printedTop: string) => {
    const unit = unitFor(sheet);
    const write = (box: SheetBox) => boxText(box, Number(printedTop), unit);
    const boxes = [`/MediaBox ${write({ left: 0, top: 0, ...sheet })}`];
    if (bleed) boxes.push(`/BleedBox ${write(bleed)}`);
    if (trim) boxes.push(`/TrimBox ${write(trim)}`);
    if (isMixed) boxes.push(MIXED_IN);
    if (unit > 1) boxes.push(`/UserUnit ${unit}`);
    return boxes.join('\n');
  });
}

/**
 * Gives every page of a printed document its exact size, measured from the top left corner, and says where it is cut and
 * who made it. What changes is written again behind the document, as the format provides for; nothing else moves.
 */
export function finishPdf(pdf: Buffer, boxes: PageBoxes): Buffer {
  const { table, offsets, trailer } = objectOffsets(pdf);
  const printed = objectsOf(pdf, offsets);
  const drawings = redrawn(printed);
  const unit = unitFor(boxes.sheet);
  if (unit > 1)
    for (const [number, object] of inUnits(withChanges(printed, drawings), unit))
      drawings.set(number, object);
  const isMixed = hasFadingColours(printed);
  const about = Number(/\/Info (\d+) 0 R/.exec(trailer)?.[1]);
  const rows: string[] = [];
  const objects: string[] = [];
  let end = pdf.length + 1;
  offsets.forEach((offset, number) => {
    const object =
      number === about
        ? objectAt(pdf, offset).replace(CREATOR, '/Creator (Vantelle)')
        : (drawings.get(number) ?? (offset > 0 && pageWithBoxes(pdf, offset, boxes, isMixed)));
    if (!object) return;
    rows.push(`${number} 1\n${String(end).padStart(10, '0')} 00000 n \n`);
    objects.push(`${object}endobj\n`);
    end += object.length + 'endobj\n'.length;
  });
  const changes = `\n${objects.join('')}xref\n${rows.join('')}trailer\n<<${trailer}\n/Prev ${table}>>\nstartxref\n${end}\n%%EOF\n`;
  const whole = Buffer.concat([pdf, Buffer.from(changes, 'latin1')]);
  // The first version that knows other units than points.
  if (unit > 1) whole.write('%PDF-1.6', 'latin1');
  return whole;
}
