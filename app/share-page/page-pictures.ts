import {
  collectFontIds,
  fullDpi,
  parsePageRange,
  pdfPageInches,
  pictureSizeForDpi,
  screenPicture,
  type PictureSize,
  type ResolvedDocument,
} from '@vantelle/design-format';
import type { FormatOptions } from '@vantelle/host-bridge';
import { drawingFrame } from './drawing-frame.ts';
import type { Run } from './running-download.ts';

/** How pages become pictures. */
export interface PictureWish extends Partial<FormatOptions<'png'>> {
  format: 'png' | 'jpeg';
}

export interface PagePicture {
  /** Counted from 1. */
  page: number;
  width: number;
  height: number;
  bytes: Uint8Array<ArrayBuffer>;
}

/** Phones have no surface for more. */
const MOST_PIXELS = 60e6;
const NO_MARKS = { zone: 0, thickness: 0, gap: 0 };

export function pictureSize(doc: ResolvedDocument, { dpi, scale }: PictureWish): PictureSize {
  const size = (dpi && pictureSizeForDpi(doc, dpi)) || screenPicture(doc, scale || 1);
  if (size.width * size.height > MOST_PIXELS)
    throw new Error('The picture would be too large for this browser. Choose a lower resolution.');
  return size;
}

/** The resolution at which each page of a PDF is drawn: that of print, or less for a poster or a long sign. */
export function pdfResolution(doc: ResolvedDocument): number {
  const { width, height } = pdfPageInches(doc);
  return Math.min(fullDpi(doc) ?? 300, Math.floor(Math.sqrt(MOST_PIXELS / (width * height))));
}

/** Lets the person's presses through, unless they have stopped it. */
async function breathe({ signal }: Run): Promise<void> {
  await new Promise((resolve) => setTimeout(resolve));
  signal.throwIfAborted();
}

/** Draws pages one after the other, and tells how far it is. The editor answers meanwhile. */
export async function* pagePictures(
  doc: ResolvedDocument,
  wish: PictureWish,
  run: Run,
): AsyncGenerator<PagePicture> {
  const size = pictureSize(doc, wish);
  run.progress(0);
  const draw = await drawingFrame();
  const chosen = parsePageRange(wish.pages, doc.pages.length);
  for (const [done, index] of chosen.entries()) {
    run.progress(done / chosen.length);
    await breathe(run);
    const pages = [doc.pages[index]!];
    const used = new Set(collectFontIds({ ...doc, pages }));
    const fontUrls = Object.fromEntries(Object.entries(doc.fontUrls).filter(([family]) => used.has(family)));
    await draw.renderDesign({
      design: { ...doc, pages, fontUrls },
      paint: false,
      resolution: size.multiplier,
      transparent: wish.transparent,
    });
    await breathe(run);
    const bytes = await draw.rasterizeMarked({ ...wish, size, marks: NO_MARKS, isShared: true });
    const { width, height } = size;
    yield { page: index + 1, width, height, bytes: new Uint8Array(bytes) };
  }
}
