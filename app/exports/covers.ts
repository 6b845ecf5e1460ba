import path from 'node:path';
import type { Desktop } from '@vantelle/desktop';
import { canBe, DOCUMENT_KINDS, kindOf, type ResolvedDocument } from '@vantelle/design-format';
import type { Vault } from '@vantelle/vault';
import { makeFolderIn } from '@vantelle/vault/database/library-folder';
import { writeFileWhole } from '@vantelle/vault/stores/json-files';
import { collageOn } from '../export-page/page-collage.ts';
import type { ExportPage } from './pages/export-page.ts';
import { drawPage, exportPages } from './pages/export-pages.ts';
import { withTimeout } from './pages/with-timeout.ts';

/** The longest side of a cover, in pixels. */
const MAX_DIM = 512;
const DRAW_MS = 45_000;

const bytesOf = (dataUrl: string): Buffer => Buffer.from(dataUrl.slice(dataUrl.indexOf(',') + 1), 'base64');

/** Pixels for each page unit: twice what a picture with this longer side needs, for its smooth edges. */
const scaleFor = ({ width, height }: ResolvedDocument, side: number): number =>
  Math.min(1, (2 * side) / Math.max(width, height));

/** A collage is drawn no larger than its picture needs, and in small sizes its photos are read ten times as fast. */
function drawingFor(document: ResolvedDocument, index: number, side: number) {
  const isCollage = collageOn(document.pages[index]!) !== undefined;
  return { limit: DRAW_MS, ...(isCollage && { resolution: scaleFor(document, side) }) };
}

/** Draws a page (counted from 0) as a JPEG of at most `side` pixels. */
export async function drawThumbnail(
  page: ExportPage,
  document: ResolvedDocument,
  index: number,
  side = MAX_DIM,
): Promise<Buffer> {
  const zoom = scaleFor(document, side);
  await drawPage(page, document, index, { ...drawingFor(document, index, side), zoom });
  return bytesOf(await withTimeout(page.call('thumbnail', { side }), 20_000, 'thumbnail'));
}

const thumbnail = (
  desktop: Desktop,
  document: ResolvedDocument,
  index: number,
  side: number,
): Promise<Buffer> => exportPages(desktop).use((page) => drawThumbnail(page, document, index, side));

/** Keeps a JPEG as the picture of a design. */
export function storeCover(vault: Vault, id: string, picture: Buffer): void {
  const folder = makeFolderIn(vault.root, path.relative(vault.root, vault.thumbnailDir(id)));
  writeFileWhole(path.join(folder, 'cover.jpg'), picture);
  vault.setCover(id, path.join('thumbnails', id, 'cover.jpg'));
}

export interface CoverServices {
  desktop: Desktop;
  vault: Vault;
}

/** Whether a document has no pages to show. */
function isFilmAlone(document: ResolvedDocument): boolean {
  const kind = kindOf(document);
  return canBe(kind, 'film') && !canBe(kind, 'pictures');
}

/** The picture that stands for a film. */
async function filmCover(desktop: Desktop, doc: ResolvedDocument): Promise<Buffer> {
  const scale = MAX_DIM / Math.max(doc.width, doc.height);
  const [width, height] = [doc.width, doc.height].map((side) => Math.max(1, Math.round(scale * side)));
  const request = { doc, wholeSong: false, width: width!, height: height! };
  const call = exportPages(desktop).use((page) => page.call('filmCover', request));
  const picture = await withTimeout(call, DRAW_MS, 'cover');
  if (!picture) throw new Error('it has no cover');
  return Buffer.from(picture);
}

/** Draws the covers of designs, one after the other; what is made in a studio keeps the one that the studio drew. */
export async function generateCovers(
  { desktop, vault }: CoverServices,
  ids: string[],
  resolve: (id: string) => ResolvedDocument | null | Promise<ResolvedDocument | null>,
): Promise<{ made: number; failed: number }> {
  const count = { made: 0, failed: 0 };
  for (const id of ids) {
    try {
      const document = await resolve(id);
      if (!document?.pages.length) throw new Error('it has no pages');
      const isFilm = isFilmAlone(document);
      if (isFilm && vault.rowOf(id)?.cover_path) continue;
      if (!isFilm && DOCUMENT_KINDS[kindOf(document)].cover !== 'page') continue;
      const picture = isFilm
        ? await filmCover(desktop, document)
        : await thumbnail(desktop, document, 0, MAX_DIM);
      // Deleted while it was drawn: a cover would stay on the disk for good.
      if (!vault.has(id)) continue;
      storeCover(vault, id, picture);
      count.made++;
    } catch (failure) {
      if (vault.isClosed) return count;
      console.warn(`cover for ${id} could not be drawn: ${(failure as Error).message}`);
      count.failed++;
    }
  }
  return count;
}

/** Small pictures of a design's first pages, or one of a film, by their place in a design package; one that fails is left out. */
export async function renderPageThumbnails(
  { desktop }: Pick<CoverServices, 'desktop'>,
  document: ResolvedDocument,
  maxDim = 480,
  maxPages = 20,
): Promise<Map<string, Uint8Array>> {
  const pictures = new Map<string, Uint8Array>();
  if (isFilmAlone(document)) {
    const picture = await filmCover(desktop, document).catch(() => null);
    return picture ? pictures.set('thumbnails/page-1.jpg', picture) : pictures;
  }
  for (let index = 0; index < Math.min(document.pages.length, maxPages); index++) {
    const picture = await thumbnail(desktop, document, index, maxDim).catch(() => null);
    if (picture) pictures.set(`thumbnails/page-${index + 1}.jpg`, picture);
  }
  return pictures;
}

/** One page (counted from 0) as a PNG with a clear ground, or null. */
export async function renderPagePicture(
  { desktop }: Pick<CoverServices, 'desktop'>,
  document: ResolvedDocument,
  index = 0,
  maxDim = 2000,
): Promise<Uint8Array | null> {
  if (!document.pages[index]) return null;
  return exportPages(desktop)
    .use(async (page) => {
      await drawPage(page, document, index, drawingFor(document, index, maxDim));
      return bytesOf(await withTimeout(page.call('picture', { side: maxDim || 2000 }), 30_000, 'picture'));
    })
    .catch(() => null);
}
