import {
  collectFontIds,
  parsePageRange,
  pdfPageInches,
  pictureSizeForDpi,
  pictureSizeForScale,
  type PictureSize,
  type ResolvedDocument,
} from '@vantelle/design-format';
import { drawingFrame } from './drawing-frame.ts';

/** How pages become pictures. */
export interface PictureWish {
  format: 'png' | 'jpeg';
  dpi?: number;
  /** Pixels for each pixel of the design, where no resolution is given. */
  scale?: number;
  transparent?: boolean;
  /** A list such as "1-3, 5". */
  pages?: string;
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
const QUALITY = 0.92;
const NO_MARKS = { zone: 0, thickness: 0, gap: 0 };

export function pictureSize(doc: ResolvedDocument, { dpi, scale }: PictureWish): PictureSize {
  const size = (dpi && pictureSizeForDpi(doc, dpi)) || pictureSizeForScale(doc, scale || 1);
  if (size.width * size.height > MOST_PIXELS)
    throw new Error('The picture would be too large for this browser. Choose a lower resolution.');
  return size;
}

/** The resolution at which each page of a PDF is drawn: that of print, or less for a poster. */
export function pdfResolution(doc: ResolvedDocument): number {
  const { width, height } = pdfPageInches(doc);
  return Math.min(300, Math.floor(Math.sqrt(MOST_PIXELS / (width * height))));
}

/** Draws pages one after the other. */
export async function* pagePictures(doc: ResolvedDocument, wish: PictureWish): AsyncGenerator<PagePicture> {
  const size = pictureSize(doc, wish);
  const { format, transparent = false } = wish;
  const draw = await drawingFrame();
  for (const index of parsePageRange(wish.pages, doc.pages.length)) {
    const pages = [doc.pages[index]!];
    const used = new Set(collectFontIds({ ...doc, pages }));
    const fontUrls = Object.fromEntries(Object.entries(doc.fontUrls).filter(([family]) => used.has(family)));
    await draw.renderDesign({
      design: { ...doc, pages, fontUrls },
      paint: false,
      resolution: size.multiplier,
      transparent,
    });
    const bytes = await draw.rasterizeMarked({
      size,
      format,
      transparent,
      quality: QUALITY,
      marks: NO_MARKS,
    });
    const { width, height } = size;
    yield { page: index + 1, width, height, bytes: new Uint8Array(bytes) };
  }
}
