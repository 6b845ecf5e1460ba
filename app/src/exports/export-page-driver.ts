import type { Desktop, Page, Size } from '@vantelle/desktop';
import type { ResolvedDocument } from '@vantelle/design-format';
import { RENDERER_HTML } from '../host/paths.ts';

/** What the export page answers when it has drawn a page, or why it couldn't. */
export interface DrawingReport {
  ok?: true;
  error?: string;
  objects?: number;
  types?: string[];
}

/** Fails with "timeout <ms>ms at <label>" when the step takes longer; the step itself isn't stopped. */
export async function withTimeout<T>(step: Promise<T>, milliseconds: number, label: string): Promise<T> {
  let timer: NodeJS.Timeout | undefined;
  const late = new Promise<never>((_resolve, reject) => {
    timer = setTimeout(() => reject(new Error(`timeout ${milliseconds}ms at ${label}`)), milliseconds);
  });
  try {
    return await Promise.race([step, late]);
  } finally {
    clearTimeout(timer);
  }
}

/** The hidden window that hosts a design's drawing; the drawn canvas may be larger than it. */
export const exportWindowSize = ({ width, height }: Size): Size => ({
  width: Math.min(width, 1400),
  height: Math.min(height, 900),
});

/** Does some work with an export page and closes it, whatever happens. */
export async function withExportPage<T>(
  desktop: Desktop,
  size: Size,
  work: (page: Page) => Promise<T>,
): Promise<T> {
  const page = await desktop.openPage(size);
  try {
    return await work(page);
  } finally {
    page.close();
  }
}

/** Draws one page of a design (counted from 0) in a freshly loaded export page; fails with the drawing's own words. */
export async function drawPage(
  page: Page,
  document: ResolvedDocument,
  index: number,
  limit = 60_000,
): Promise<DrawingReport> {
  await withTimeout(page.load(RENDERER_HTML), 15_000, 'load');
  const report = await withTimeout(
    page.call<DrawingReport>('renderDesign', document, index),
    limit,
    'render',
  );
  if (report.error !== undefined) throw new Error(report.error);
  return report;
}
