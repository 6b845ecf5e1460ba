import type { Desktop } from '@vantelle/desktop';
import { parseFontStack, walkProperties, type ResolvedDocument } from '@vantelle/design-format';
import type { PdfExport } from '@vantelle/host-bridge';
import { exportPages } from '../pages/export-pages.ts';
import { writeFinishedFile } from '../files/finished-file.ts';
import { renderPageBody } from './page-body.ts';
import { pdfLayout, sheetFacts, sheetLayout, type PdfLayout, type PdfLayoutOptions } from './pdf-layout.ts';
import type { PageBoxes, SheetBox } from './finish-pdf.ts';
import { keepSheets, printedSheets, withSheets } from './printed-sheets.ts';
import { PRINT_MARGIN } from './sheet-document.ts';
import { withTimeout } from '../pages/with-timeout.ts';

export interface PdfRequest {
  doc: ResolvedDocument;
  outFile: string;
  options?: PdfLayoutOptions;
  /** Names of the library's fonts, by family. */
  fontNames?: ReadonlyMap<string, string>;
}

export type PdfResult = Omit<PdfExport, 'outDir'>;

/** Where the single copy on a sheet is cut. Several copies have no box of their own in the format. */
function boxesOf({ plan, bleed }: PdfLayout): PageBoxes {
  const { sheet, centres, cell, rotated } = plan;
  if (centres.length !== 1) return { sheet };
  const [width, height] = rotated ? [cell.height, cell.width] : [cell.width, cell.height];
  const { x, y } = centres[0]!;
  const inset = (by: number): SheetBox => ({
    left: x - width / 2 + by,
    top: y - height / 2 + by,
    width: width - 2 * by,
    height: height - 2 * by,
  });
  return { sheet, trim: inset(bleed), bleed: inset(0) };
}

/**
 * The fonts that the printed texts are set in, by the names that people know. The document itself names them by its own
 * rules, and some kinds not at all.
 */
function fontNamesOf(
  { pages }: ResolvedDocument,
  selected: number[],
  names?: ReadonlyMap<string, string>,
): string[] {
  const families = new Set<string>();
  const printed = selected.map((index) => pages[index]);
  walkProperties(printed, (_owner, key, value) => {
    const [family] = key === 'fontFamily' ? parseFontStack(value) : [];
    if (family) families.add(names?.get(family) ?? family);
  });
  return [...families];
}

/** Square inches from which a sheet takes longer than opening a page for it. */
const POSTER_AREA = 150;

/** Another page costs as much time as drawing some four small ones, and memory. */
const drawnAtOnce = (pages: number, { width, height }: PdfLayout['inches']): number =>
  Math.min(3, width * height > POSTER_AREA ? pages : Math.ceil(pages / 4));

/** Shadows are printed as bitmaps, which take long to pack on a large sign. */
const printLimit = ({ selected, plan: { sheet } }: PdfLayout): number =>
  30_000 + selected.length * (10_000 + 100 * sheet.width * sheet.height);

/** Writes a design as one PDF: text as text, drawings as vectors, several copies to a sheet where that is asked for. */
export async function exportDesignPdf(
  desktop: Desktop,
  { doc, outFile, options = {}, fontNames }: PdfRequest,
): Promise<PdfResult> {
  const layout = pdfLayout(doc, options);
  const { selected, plan, inches, bleed, fill } = layout;
  // What reads and writes PDFs is large: it loads while the browser draws.
  const finishing = import('./finish-pdf.ts');
  const pages = exportPages(desktop);
  const bodies = await pages.each(
    selected,
    (page, index) => renderPageBody(page, doc, index, layout),
    drawnAtOnce(selected.length, inches),
  );
  const sheets = printedSheets(doc, layout, bodies);
  await keepSheets(sheets);
  const size = { width: plan.sheet.width + PRINT_MARGIN, height: plan.sheet.height + PRINT_MARGIN };
  const printed = await pages.use((page) =>
    withSheets(page, sheets, 'load document', () =>
      withTimeout(page.print(size), printLimit(layout), 'print'),
    ),
  );
  const { finishPdf } = await finishing;
  const { bytes, fonts, missing } = await finishPdf(printed, boxesOf(layout));
  await writeFinishedFile(outFile, bytes);
  return {
    pages: bodies.map(({ info }) => info),
    files: [outFile],
    bytes: bytes.length,
    copies: plan.centres.length,
    rotated: plan.rotated,
    fill,
    sheets: sheetLayout(layout, selected.length).length,
    fonts,
    fontNames: fontNamesOf(doc, selected, fontNames),
    inches,
    sheet: sheetFacts(layout),
    bleed,
    exported: selected.map((index) => index + 1),
    missing,
  };
}
