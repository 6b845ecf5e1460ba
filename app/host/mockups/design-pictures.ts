/*
 * Answers requests for the marks and pictures of design pages. What the caller sends is untyped,
 * so it is read into a known shape first. Drawing then runs through the given queue, from a stored
 * page or from a page as the editor holds it. Only a picture of a stored page carries a mark, by
 * which it can be compared with its design later.
 */
import { list, record, type Page, type ResolvedDocument } from '@vantelle/design-format';
import type { DesignPage, MockupChannels } from '@vantelle/host-bridge';
import { renderPagePicture } from '../../exports/covers.ts';
import type { HostContext } from '../../base/context.ts';
import type { DrawingQueue } from '../designs/covers.ts';
import { shownDesign } from '../../base/documents/drawn-design.ts';
import { addTo } from '../files/add-to-library.ts';
import { idOf, textOf, type Options } from '../../base/read-arguments.ts';
import { DesignMarks } from './design-marks.ts';
import { LONG, pagePicture } from './draw-again.ts';
import { onlyLibraryPictures } from './only-library-pictures.ts';

const LONGEST_PAGE = 8000;
const MOST_CHARACTERS = 90;

type Answer<Channel extends keyof MockupChannels> = Promise<ReturnType<MockupChannels[Channel]>>;

/** Pages count from 1. */
const pageNumber = (asked: unknown): number => Math.trunc(Number(asked)) || 1;

const pageOf = (sent: unknown): DesignPage => {
  const { design, page, bare } = record(sent);
  // A missing, unreadable or zero page becomes 1, and 2.7 becomes 2. A negative number stays, and
  // no page is found for it.
  return { design: idOf(design), page: pageNumber(page), bare: bare === true };
};

/** The marks that pages and films have now. */
export function pageMarks({ vault }: HostContext, parts: unknown): (string | null)[] {
  // One instance for the whole list, so that a design shown by several parts is read once. It ends
  // with the request, as its marks hold only until something is saved.
  const marks = new DesignMarks(vault);
  return list(parts).map((sent) => {
    const { design, page } = pageOf(sent);
    return marks.of(record(sent).film ? { design, film: true } : { design, page });
  });
}

/** A page as the editor holds it; null when it shows files from elsewhere. */
function livePage({ vault }: HostContext, into: string, live: Options): ResolvedDocument | null {
  const page = record(live.page);
  const stored = vault.get(into)?.document;
  if (!stored || !Array.isArray(page.elements) || !onlyLibraryPictures(page)) return null;
  // A side of 9000 becomes 8000. One that is missing or unreadable becomes NaN and, like zero,
  // fails the test below: then both sides keep their stored values.
  const sides = [live.width, live.height].map((side) => Math.min(LONGEST_PAGE, Math.round(Number(side))));
  const size = sides.every((side) => side > 0) ? { width: sides[0]!, height: sides[1]! } : {};
  return shownDesign(vault, into, { ...stored, ...size, pages: [page as Page] });
}

/** A picture of a page of the library's designs, for the mockups page. */
export const designPicture = (
  host: HostContext,
  queue: DrawingQueue,
  page: unknown,
): Answer<'mockups:design-picture'> =>
  queue.run(async () => {
    const drawn = await pagePicture(host, pageOf(page));
    return drawn && { ...drawn, name: drawn.name || 'Design' };
  });

/** Stores the picture that a mockup shows as a file of the design that holds the mockup. */
export async function storeDesignPicture(
  host: HostContext,
  queue: DrawingQueue,
  { into: holder, name: wanted, from, live }: Options,
): Answer<'mockups:design-asset'> {
  const into = holder === null ? null : idOf(holder);
  if (into !== null && !host.vault.has(into)) return null;
  // A stored page goes before a live one. A live page needs a holder, since the holder's document
  // supplies all but the page and its size.
  return queue.run(async () => {
    const drawn = from
      ? await pagePicture(host, pageOf(from))
      : into && (await livePicture(host, into, record(live)));
    if (!drawn) return null;
    const name = textOf(wanted).trim().slice(0, MOST_CHARACTERS) || drawn.name || 'Design';
    const { ref, url } = await addTo(host, into, drawn.bytes, {
      ext: 'png',
      source: 'mockup',
      name: `${name}.png`,
    });
    return { ref, url, name, ...(drawn.mark && { mark: drawn.mark }) };
  });
}

async function livePicture(
  host: HostContext,
  into: string,
  live: Options,
): Promise<{ bytes: Uint8Array; name: string; mark?: string } | null> {
  const document = livePage(host, into, live);
  const bytes = document && (await renderPagePicture(host, document, 0, LONG));
  return bytes && { bytes, name: document.name };
}
