import { record, type Page, type ResolvedDocument } from '@vantelle/design-format';
import { withoutPlaceholders } from '@vantelle/design-format/collage/photo-frames';
import type { MockupChannels } from '@vantelle/host-bridge';
import { renderPagePicture } from '../../exports/covers.ts';
import type { HostContext } from '../../base/context.ts';
import type { DrawingQueue } from '../designs/covers.ts';
import { drawnDesign } from '../../base/documents/drawn-design.ts';
import { resolveDesign } from '../../base/documents/resolve-design.ts';
import { addTo } from '../files/add-to-library.ts';
import { idOf, textOf, type Options } from '../../base/read-arguments.ts';
import { designMark } from './design-marks.ts';
import { onlyLibraryPictures } from './only-library-pictures.ts';

/** The longest side of a design's picture, in pixels. */
const LONG = 2000;
const LONGEST_PAGE = 8000;
const MOST_CHARACTERS = 90;

type Answer<Channel extends keyof MockupChannels> = Promise<ReturnType<MockupChannels[Channel]>>;

/** A design with one page only, and without the frames that wait for photos. */
const withPage = (document: ResolvedDocument, page: Page): ResolvedDocument => ({
  ...document,
  pages: [withoutPlaceholders(page)],
});

/** Pages count from 1. */
const pageNumber = (asked: unknown): number => Math.trunc(Number(asked)) || 1;

interface PageToDraw {
  document: ResolvedDocument;
  /** What the page was like when it was read, for one that is stored. */
  mark?: string;
}

/** A page of the library's designs. */
function storedPage({ vault }: HostContext, id: string, asked: unknown): Required<PageToDraw> | null {
  const number = pageNumber(asked);
  const document = drawnDesign(vault, id);
  const page = document?.pages[number - 1];
  return document && page
    ? { document: withPage(document, page), mark: designMark(vault, id, number) ?? '' }
    : null;
}

/** The marks of pages as they are stored now. */
export const pageMarks = ({ vault }: HostContext, pages: unknown): (string | null)[] =>
  (Array.isArray(pages) ? pages : [])
    .map(record)
    .map(({ design, page }) => designMark(vault, idOf(design), pageNumber(page)));

/** A page as the editor holds it; null when it shows files from elsewhere. */
function livePage({ vault }: HostContext, into: string, live: Options): PageToDraw | null {
  const page = record(live.page);
  const stored = vault.get(into)?.document;
  if (!stored || !Array.isArray(page.elements) || !onlyLibraryPictures(page)) return null;
  const sides = [live.width, live.height].map((side) => Math.min(LONGEST_PAGE, Math.round(Number(side))));
  const size = sides.every((side) => side > 0) ? { width: sides[0]!, height: sides[1]! } : {};
  const document = resolveDesign(vault, into, { ...stored, ...size, pages: [page as Page] });
  return document && { document: withPage(document, document.pages[0]!) };
}

/** A picture of a page of the library's designs, for the mockups page. */
export async function designPicture(
  host: HostContext,
  queue: DrawingQueue,
  id: string,
  number: unknown,
): Answer<'mockups:design-picture'> {
  return queue.run(async () => {
    const page = storedPage(host, id, number);
    const bytes = page && (await renderPagePicture(host, page.document, 0, LONG));
    return bytes && { bytes, name: textOf(page.document.name) || 'Design', mark: page.mark };
  });
}

/** Stores the picture that a mockup shows as a file of the design that holds the mockup. */
export async function storeDesignPicture(
  host: HostContext,
  queue: DrawingQueue,
  { into: holder, name: wanted, from, live }: Options,
): Answer<'mockups:design-asset'> {
  const into = holder === null ? null : idOf(holder);
  if (into !== null && !host.vault.has(into)) return null;
  return queue.run(async () => {
    const source = record(from);
    const page = from
      ? storedPage(host, idOf(source.design), source.page)
      : into && livePage(host, into, record(live));
    const bytes = page && (await renderPagePicture(host, page.document, 0, LONG));
    if (!bytes) return null;
    const name = textOf(wanted).trim().slice(0, MOST_CHARACTERS) || textOf(page.document.name) || 'Design';
    const { ref, url } = await addTo(host, into, bytes, {
      ext: 'png',
      source: 'mockup',
      name: `${name}.png`,
    });
    return { ref, url, name, ...(page.mark && { mark: page.mark }) };
  });
}
