import type { Desktop } from '@vantelle/desktop';
import { collectFontIds, list, record, type Page, type ResolvedDocument } from '@vantelle/design-format';
import { RENDERER_HTML } from '../../base/paths.ts';
import type { DrawingReport, DrawingRequest } from '../../export-page/draw-page.ts';
import { collageOn } from '../../export-page/page-collage.ts';
import type { ExportPage } from './export-page.ts';
import { PagePool } from './page-pool.ts';
import { withTimeout } from './with-timeout.ts';

/** Pages only host what is drawn in them, which may be far larger. */
const WINDOW = { width: 700, height: 700, transparent: true };

/** Loading reads all that pages are drawn with from the disk: a busy or an old computer takes its time. */
const LOAD_MS = 60_000;

const pools = new WeakMap<object, PagePool>();

/** The hidden pages that draw an application's designs and show their printed sheets. */
export function exportPages(desktop: Pick<Desktop, 'openPage'>): PagePool {
  const known = pools.get(desktop);
  if (known) return known;
  const pool = new PagePool(async () => {
    const opening = desktop.openPage(WINDOW);
    const page = await withTimeout(opening, 30_000, 'open').catch((failure: unknown) => {
      opening.then((late) => late.close()).catch(() => {});
      throw failure;
    });
    try {
      await withTimeout(page.load(RENDERER_HTML), LOAD_MS, 'load');
    } catch (failure) {
      page.close();
      throw failure;
    }
    return page;
  });
  pools.set(desktop, pool);
  return pool;
}

/** Lets the pages go as soon as no export needs them: the application runs on while one is open. */
export const endExportPages = (desktop: Desktop): void => pools.get(desktop)?.end();

/** A window has opened: whoever exports there won't do so only once. */
export const beginExportPages = (desktop: Desktop): void => pools.get(desktop)?.begin();

/** The font files that a page needs, by family. */
export function fontsOnPage(document: ResolvedDocument, page: Page): Record<string, string> {
  const used = new Set(collectFontIds({ ...document, pages: [page] }));
  const fonts = Object.entries(document.fontUrls ?? {}).filter(([family]) => used.has(family));
  return Object.fromEntries(fonts);
}

/** How long drawing a page may take. A hundred phone photos for a poster are read for minutes on an old computer. */
const DESIGN_MS = 60_000;
const COLLAGE_MS = 600_000;
/** How much longer for each photo in a style: an old computer works on a detailed one for many seconds. */
const STYLE_MS = 10_000;

const styledPhotos = (elements: unknown): number =>
  list(elements).reduce<number>((count, element) => {
    const { filters, objects } = record(element);
    const isStyled = list(filters).some((filter) => record(filter).type === 'Stylize');
    return count + Number(isStyled) + styledPhotos(objects);
  }, 0);

/**
 * Only what is drawn is sent: a design may have hundreds of pages, and fonts that nothing is set in any more. Pages of a
 * collage have what they show of it in themselves.
 */
function onePage({ collage: _all, ...document }: ResolvedDocument, page: Page): ResolvedDocument {
  const design = { ...document, pages: [page] } as ResolvedDocument;
  return { ...design, fontUrls: fontsOnPage(design, page) };
}

/**
 * Draws one page of a design (counted from 0) in an export page; fails with the drawing's own words. A page that is only
 * written as SVG needs no painting, and one that is made with few pixels for each page unit needs no more of its photos.
 */
export async function drawPage(
  page: ExportPage,
  document: ResolvedDocument,
  index: number,
  { limit, ...more }: { limit?: number } & Omit<DrawingRequest, 'design'> = {},
): Promise<DrawingReport> {
  const shown = document.pages[index];
  if (!shown) throw new Error(`The design has no page ${index + 1}.`);
  const usual = limit ?? (collageOn(shown) ? COLLAGE_MS : DESIGN_MS);
  const wait = usual + STYLE_MS * styledPhotos(shown.elements);
  const design = onePage(document, shown);
  return withTimeout(page.call('renderDesign', { design, ...more }), wait, 'render');
}
