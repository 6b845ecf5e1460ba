import { PDFArray, PDFHeader, type PDFDict, type PDFDocument } from '@cantoo/pdf-lib';
import type { Size } from '@vantelle/design-format';
import { IDENTITY } from './text/matrix.ts';
import { dictOf, named, numbersIn, pagesOf, partsOf } from './pdf-objects.ts';

/** Inches. Programs cut longer pages off, or refuse them. */
const LONGEST_SIDE = 200;

/** How many times longer than a point the units of a page have to be. */
export const unitFor = ({ width, height }: Size): number =>
  Math.max(1, Math.ceil(Math.max(width, height) / LONGEST_SIDE));

/** A pattern lies on the page as such, whatever is done to the page's drawing. */
function scalePattern(pattern: PDFDict, scale: number): void {
  const matrix = numbersIn(pattern.lookup(named('Matrix')));
  const scaled = (matrix.length > 0 ? matrix : IDENTITY).map((number) => number * scale);
  pattern.set(named('Matrix'), pattern.context.obj(scaled));
}

/** Links lie on the page beside its drawing. */
function scaleLinks(page: PDFDict, scale: number): void {
  const links = page.lookup(named('Annots'));
  if (!(links instanceof PDFArray)) return;
  for (let at = 0; at < links.size(); at++) {
    const link = dictOf(links.lookup(at));
    for (const place of ['Rect', 'QuadPoints']) {
      const numbers = numbersIn(link?.lookup(named(place)));
      if (numbers.length) link!.set(named(place), page.context.obj(numbers.map((number) => number * scale)));
    }
  }
}

/** Gives the pages units that are so many points long, and draws them in these. */
export function drawInUnits(pdf: PDFDocument, unit: number): void {
  // The first version that knows other units than points.
  pdf.context.header = PDFHeader.forVersion(1, 6);
  const scale = 1 / unit;
  const pages = pagesOf(pdf);
  for (const page of pages) {
    page.dict.set(named('UserUnit'), pdf.context.obj(unit));
    page.commands = `${scale} 0 0 ${scale} 0 0 cm\n${page.commands}`;
    scaleLinks(page.dict, scale);
  }
  const patterns = pages.flatMap(({ dict }) => [...partsOf(dict, 'Pattern').values()]);
  for (const pattern of new Set(patterns)) scalePattern(dictOf(pattern)!, scale);
}
