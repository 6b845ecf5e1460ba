import { createHash } from 'node:crypto';
import type { Desktop } from '@vantelle/desktop';
import type { ResolvedDocument } from '@vantelle/design-format';
import type { PdfPreview } from '@vantelle/host-bridge';
import { exportPages } from '../pages/export-pages.ts';
import { renderPageBody, type PageBody } from './page-body.ts';
import { pdfLayout, sheetFacts, sheetLayout, type PdfLayout, type PdfLayoutOptions } from './pdf-layout.ts';
import { printedSheets, withSheets } from './printed-sheets.ts';
import { withTimeout } from '../pages/with-timeout.ts';

export interface PreviewRequest {
  doc: ResolvedDocument;
  options?: PdfLayoutOptions;
  /** Counted from 0; one past the end shows the last. */
  sheetIndex?: number;
  /** The picture's longer side in pixels. */
  longPx?: number;
}

const PREVIEW_KEEP = 6;
const SCREEN_DPI = 96;

/** Drawn pages by all that they depend on. One that is still being drawn is waited for, not drawn again. */
const previewBodies = new Map<string, Promise<PageBody>>();

/** Paper, copies and marks change no page, and neither do the design's other pages. */
function keyOf(
  { width, height, fontUrls, pages }: ResolvedDocument,
  index: number,
  layout: PdfLayout,
): string {
  const content = JSON.stringify([width, height, fontUrls, layout.inches, layout.look, pages[index]]);
  const hash = createHash('sha1').update(content).digest('hex');
  return [hash, index, layout.bleedPx].join('|');
}

function keepBody(key: string, body: Promise<PageBody>): void {
  previewBodies.set(key, body);
  body.catch(() => previewBodies.delete(key));
  for (const oldest of [...previewBodies.keys()].slice(0, -PREVIEW_KEEP)) previewBodies.delete(oldest);
}

/** The bodies of these pages, drawn where none is kept. */
function bodiesOf(
  desktop: Desktop,
  document: ResolvedDocument,
  indexes: readonly number[],
  layout: PdfLayout,
): Promise<PageBody[]> {
  const keys = indexes.map((index) => keyOf(document, index, layout));
  const bodies = keys.map((key) => previewBodies.get(key));
  const missing = indexes.filter((_, at) => !bodies[at]);
  const drawing = exportPages(desktop).each(
    missing,
    (page, index) => renderPageBody(page, document, index, layout),
    2,
  );
  missing.forEach((index, at) => {
    const body = drawing.then((drawn) => drawn[at]!);
    bodies[indexes.indexOf(index)] = body;
    keepBody(keys[indexes.indexOf(index)]!, body);
  });
  return Promise.all(bodies as Promise<PageBody>[]);
}

/** Shrinks the sheet to the picture, on white paper where some shows round the copies, with trim marks that can still be seen. */
const previewStyle = (zoom: number, hasPaper: boolean): string => `
html { zoom: ${zoom}; }
body { overflow: hidden; }
.page { background: ${hasPaper ? '#fff' : 'transparent'}; }
.marks line { stroke-width: ${(1.5 / (SCREEN_DPI * zoom)).toFixed(4)}px; }`;

const within = (value: number, most: number): number => Math.min(most, Math.max(0, Math.trunc(value) || 0));

/**
 * One printed sheet as a picture, from the same layout, pages and sheet document as the file. Requests don't wait for
 * each other.
 */
export async function previewDesignPdf(
  desktop: Desktop,
  { doc, options, sheetIndex = 0, longPx = 640 }: PreviewRequest,
): Promise<PdfPreview> {
  const layout = pdfLayout(doc, options);
  const { selected, plan, zone, paper } = layout;
  const { background } = layout.look;
  const sheets = sheetLayout(layout, selected.length);
  const shown = within(Number(sheetIndex), sheets.length - 1);
  const places = sheets[shown] ?? [];
  const positions = [...new Set(places.filter((place) => place !== null))];
  const indexes = positions.map((position) => selected[position]!);
  const bodies = await bodiesOf(desktop, doc, indexes, layout);

  const zoom = longPx / (SCREEN_DPI * Math.max(plan.sheet.width, plan.sheet.height));
  const pixels = (side: number): number => Math.max(1, Math.round(side * SCREEN_DPI * zoom));
  const drawn = places.map((place) => (place === null ? null : positions.indexOf(place)));
  const hasPaper = zone > 0 || !!paper;
  const sheet = printedSheets(doc, layout, bodies, previewStyle(zoom, hasPaper), [drawn], shown);
  const size = { width: pixels(plan.sheet.width), height: pixels(plan.sheet.height) };
  const picture = await exportPages(desktop).use((page) => {
    // The next request may come while this one is at work.
    exportPages(desktop).prepare((next) => renderPageBody(next, doc, indexes[0]!, layout));
    return withSheets(page, sheet, 'load sheet', () => withTimeout(page.capture(size), 15_000, 'capture'));
  });
  const pages = indexes.map((index) => index + 1);
  return {
    image: `data:image/png;base64,${Buffer.from(picture).toString('base64')}`,
    sheet: sheetFacts(layout),
    copies: plan.centres.length,
    rotated: plan.rotated,
    fill: layout.fill,
    page: pages[0]!,
    pages,
    sheetIndex: shown,
    sheets: sheets.length,
    route: bodies.some(({ info }) => info.route === 'raster') ? 'raster' : 'vector',
    bleed: layout.bleed,
    marks: zone > 0,
    background,
    transparent: !background && !hasPaper,
  };
}
