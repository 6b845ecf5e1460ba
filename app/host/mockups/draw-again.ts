import { withExamples, type ResolvedDocument } from '@vantelle/design-format';
import type { DesignPage, StoredFile } from '@vantelle/host-bridge';
import { hashOfRef } from '@vantelle/vault/assets/stored-files';
import { extensionOf } from '@vantelle/design-format/files/file-types';
import { renderPagePicture } from '../../exports/covers.ts';
import type { HostContext } from '../../base/context.ts';
import { bringBackFiles } from '../../base/documents/deleted-files.ts';
import { shownDesign } from '../../base/documents/drawn-design.ts';
import { filmDocument } from '../../base/documents/film-document.ts';
import { assetUrl, changeTexts } from '../../base/documents/resolve-design.ts';
import { addTo, nameOf } from '../files/add-to-library.ts';
import { PICTURE_TYPES } from '../files/media-types.ts';
import { DesignMarks, ownMark, type Part } from './design-marks.ts';
import { asLargeAs, dataAddress, drawFilm, drawMockup, drawPageFile } from './made-drawings.ts';
import { contentOf, MadePictures } from './made-pictures.ts';
import type { Making } from './shown-files.ts';

/** The longest side of a design's picture on a mockup, in pixels. */
export const LONG = 2000;

interface DesignNow {
  document: ResolvedDocument;
  /** The mark of what the document shows. */
  mark: string;
}

interface MadeNow {
  bytes: Uint8Array;
  mark: string;
}

/**
 * Lets a document that is about to be drawn show all other designs as they are now; false when some of them can't be drawn.
 * What the library stores of it stays as it is. `within` has the designs that are being drawn: none shows itself in itself.
 */
export async function showAsNow(
  host: HostContext,
  document: ResolvedDocument,
  part: Part,
  within: readonly string[] = [],
): Promise<boolean> {
  const marks = new DesignMarks(host.vault);
  const fresh = new Map<string, string>();
  const drawing = [...within, part.design];
  let isAllNow = true;
  for (const { ref, made } of marks.oldFiles(part)) {
    const drawn = drawing.includes(made.from.design) ? null : await make(host, made, drawing);
    const file = host.vault.resolve(ref);
    if (drawn && file) {
      const bytes = made.film ? drawn.bytes : await asLargeAs(file, drawn.bytes);
      fresh.set(assetUrl(host.vault, ref)!, dataAddress(bytes, extensionOf(ref)));
    }
    isAllNow &&= drawn !== null && !marks.isOld({ ...made.from, mark: drawn.mark });
  }
  if (fresh.size) changeTexts(document, (text) => fresh.get(text) ?? text);
  return isAllNow;
}

/** A page or the film of a design as it is drawn, with all that it shows as that is now; null when there is none. */
async function designNow(
  host: HostContext,
  part: Part,
  within?: readonly string[],
): Promise<DesignNow | null> {
  const { vault } = host;
  bringBackFiles(host, part.design);
  const mark = new DesignMarks(vault).of(part);
  const stored = mark && vault.get(part.design)!.document;
  const own = stored && ownMark(withExamples(stored), part);
  const shown = own ? shownDesign(vault, part.design, stored) : null;
  if (!shown) return null;
  const document = part.film ? filmDocument(host, shown) : shown;
  return { document, mark: (await showAsNow(host, document, part, within)) ? mark! : own! };
}

/** A page of the library as a picture for mockups; null when it can't be had, also without its colour. */
export async function pagePicture(
  host: HostContext,
  { design, page = 1, bare = false }: DesignPage,
  within?: readonly string[],
): Promise<(MadeNow & { name: string }) | null> {
  const now = await designNow(host, { design, page }, within);
  const shown = now?.document.pages[page - 1];
  // What lies behind a page as a picture is no plain colour.
  if (!shown || (bare && shown.backgroundImage)) return null;
  const { document, mark } = now;
  const pages = [bare ? { ...shown, background: null } : shown];
  const bytes = await renderPagePicture(host, { ...document, pages }, 0, LONG);
  return bytes && { bytes, mark, name: document.name };
}

/** Makes a file again as its design is now; null when it can't be. */
async function make(
  host: HostContext,
  { from, look, mockup, film }: Making,
  within?: readonly string[],
): Promise<MadeNow | null> {
  const { design, page = 1 } = from;
  if (mockup) {
    const picture = await pagePicture(host, { design, page, bare: mockup.cutOut }, within);
    const bytes = picture && (await drawMockup(host, mockup, picture.bytes));
    return bytes && { bytes, mark: picture.mark };
  }
  const now = await designNow(host, from, within);
  if (!now) return null;
  const { document, mark } = now;
  const drawn = film ? drawFilm(host, document, film) : drawPageFile(host, document, page, look);
  return { bytes: await drawn, mark };
}

/** Makes a picture or film of a design as that is now, as it was made the first time. Null for any other file. */
export async function drawAgain(host: HostContext, content: string | null): Promise<Uint8Array | null> {
  const made = new MadePictures(host.vault.root);
  const note = content === null ? null : made.of(content);
  const now = note && (await make(host, note));
  if (!now) return null;
  made.note({ ...note, id: await contentOf(now.bytes), from: { ...note.from, mark: now.mark } });
  return now.bytes;
}

/** Draws a stored picture again for the document that shows it. The old one stays, for undo and for whoever else shows it. */
export async function drawFileAgain(
  host: HostContext,
  into: string,
  ref: string,
): Promise<StoredFile | null> {
  const content = hashOfRef(ref);
  const bytes = await drawAgain(host, content);
  if (!bytes) return null;
  const ext = extensionOf(ref);
  const name = nameOf(host, content!, `Picture.${ext}`);
  const { ref: now, url } = await addTo(host, into, bytes, { ext, source: 'upload', name });
  return { ref: now, url, name, mime: PICTURE_TYPES[ext] ?? 'image/png' };
}
