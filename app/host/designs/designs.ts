import {
  dropMissingAssets,
  positive,
  readPrintSize,
  shownSize,
  walkProperties,
  WORD_KEYS,
  type PrintUnit,
  type ResolvedDocument,
  type Size,
} from '@vantelle/design-format';
import { NewerDocument } from '@vantelle/design-format/documents/newer-version';
import type {
  DesignChannels,
  Handlers,
  LibraryRow,
  LostFiles,
  NewDesign,
  SaveResult,
} from '@vantelle/host-bridge';
import { CollectionStore, type FoundDesign, type ListedDesign } from '@vantelle/vault';
import { isAway, libraryIsAway } from '@vantelle/vault/database/library-folder';
import { documentBytes } from '@vantelle/vault/designs/document-text';
import { renderPageThumbnails } from '../../exports/covers.ts';
import { tell, type HostContext } from '../../base/context.ts';
import { bringBackFiles } from '../../base/documents/deleted-files.ts';
import { coverUrl, mayLackCover, takeCover, type CoverRedraw, type DrawingQueue } from './covers.ts';
import { deleteDesign, deleteDesigns, type DeletionServices } from './delete-designs.ts';
import { designScope, readPaging, readSort } from './design-scope.ts';
import type { FollowPages } from '../products/follow-pages.ts';
import { idOf, optionsOf, textOf, textsOf, type Options } from '../../base/read-arguments.ts';
import type { RecoveryFiles } from './recovery.ts';
import type { IncludedFonts } from '../../base/documents/included-fonts.ts';
import { drawnDesign } from '../../base/documents/drawn-design.ts';
import { LIBRARY, resolveDesign } from '../../base/documents/resolve-design.ts';
import { readSentDesign, type WrittenDesign } from './sent-design.ts';

const MAX_CANVAS = 20_000;

export interface DesignServices extends DeletionServices {
  /** A design that uses fonts on their way into the library is stored after them, or it would lack them. */
  fonts: Pick<IncludedFonts, 'settled'>;
  followPages: FollowPages;
  covers: CoverRedraw;
  pageThumbQueue: DrawingQueue;
}

/** The size that a design is listed with: printed, else in the pixels that people read, which its canvas may not have. */
function listedSize({
  width,
  height,
  print_size,
  made_with,
}: ListedDesign): Pick<LibraryRow, 'width' | 'height' | 'print'> {
  const size = print_size ? (JSON.parse(print_size) as Size & { unit: PrintUnit | 'px' }) : null;
  const print = readPrintSize(size) ?? null;
  if (size && !print) return { width: size.width, height: size.height, print };
  // An older version may have stored it, without the pixels that people know it by.
  return { ...(print || made_with ? { width, height } : shownSize({ width, height })), print };
}

function libraryRow(host: HostContext, row: ListedDesign | FoundDesign): LibraryRow {
  return {
    id: row.id,
    name: row.name,
    ...listedSize(row),
    pageCount: row.page_count,
    origin: row.origin_source ?? 'local',
    importedAt: row.imported_at,
    createdAt: row.created_at || row.imported_at,
    ...(row.made_with && { madeWith: row.made_with }),
    snippet: 'snippet' in row ? row.snippet : null,
    cover: coverUrl(host, row.cover_path),
  };
}

function listDesigns(host: HostContext, covers: CoverRedraw, query: string, options: Options): LibraryRow[] {
  const { limit, offset } = readPaging(options);
  const ids = designScope(host.vault, options);
  const rows = query.trim()
    ? host.vault.search(query, limit, offset, ids)
    : host.vault.list({ sort: readSort(options.sort), limit, offset, ids });
  covers.drawMissing(rows.filter((row) => mayLackCover(host, row)).map(({ id }) => id));
  return rows.map((row) => libraryRow(host, row));
}

function openDesign({ vault }: HostContext, { has: isUnsaved }: RecoveryFiles, id: string): ResolvedDocument {
  const row = vault.rowOf(id);
  if (!row) throw new Error(`design ${id} not found`);
  const editedBefore = vault.editedVersion(id);
  try {
    // Unsaved changes of it are newer than the last save that the library knows, not than one from elsewhere.
    if (!isUnsaved(id)) vault.catchUp(id);
    vault.beginEditing(id);
    return resolveDesign(vault, id)!;
  } catch (cause) {
    // A window that has had it open since before still edits the version that it began from.
    if (editedBefore !== undefined) vault.beginEditing(id, editedBefore);
    if (cause instanceof NewerDocument)
      throw new Error(`“${row.name}” can’t be opened: ${cause.message}. Update Vantelle to open it.`, {
        cause,
      });
    const { code } = cause as NodeJS.ErrnoException;
    // The disk may refuse for another reason, too many open files for one: then nothing is wrong with the design.
    if (code && code !== 'ENOENT') throw cause;
    if (isAway(vault.root)) throw libraryIsAway();
    const trouble = 'its files in the library’s folder are missing or damaged';
    const wayOut = 'Put them back from a copy of that folder, or delete the design.';
    throw new Error(`“${row.name}” can’t be opened: ${trouble}. ${wayOut}`, { cause });
  }
}

const addressesIn = (text: string): number => text.split('pellu://').length - 1;

/** Stores what a window sent; refused while an address is left that only this computer knows. */
function store(
  { vault }: HostContext,
  id: string,
  { document, pagesText }: WrittenDesign,
): SaveResult & LostFiles {
  const bytes = documentBytes(document, pagesText);
  if (bytes.includes('pellu://')) {
    let left = addressesIn(bytes.toString());
    walkProperties(document, (_, key, value) => {
      if (WORD_KEYS.has(key) && typeof value === 'string') left -= addressesIn(value);
    });
    if (left) throw new Error(`${left} unresolved shell URL(s) — refusing to save a non-portable document`);
  }
  const { lost, ...result } = vault.updateDocument(id, document, pagesText);
  return { ...result, ...(lost && { lost: lost.map((place) => LIBRARY + place) }) };
}

function saveDesign(
  host: HostContext,
  covers: CoverRedraw,
  id: string,
  sent: unknown,
): SaveResult & LostFiles {
  const design = readSentDesign(host.vault, sent);
  if (!design) throw new Error('There is no document to save.');
  const result = store(host, id, design);
  const { saved, returned, apart } = result;
  if (saved) covers.refreshCover(apart?.id ?? id);
  if (returned) tell(host, 'files:changed', null);
  // What fails of this is no failure of the save: the window would go on with the other version.
  if (apart) void settleApart(host, id, apart).catch((failure) => console.warn(failure));
  return result;
}

/** Puts a design into the collections that another one is in. */
function putBeside({ vault }: HostContext, id: string, copy: string): void {
  const collections = new CollectionStore(vault.root);
  for (const own of collections.holding({ designId: id })) collections.add(own.id, { designIds: [copy] });
}

/** Nobody expects a second design in the library, nor that somebody else has worked on this one. */
async function settleApart(
  host: HostContext,
  id: string,
  apart: { id: string; name: string },
): Promise<void> {
  host.vault.catchUp(id);
  putBeside(host, id, apart.id);
  tell(host, 'designs:changed', null);
  const name = host.vault.rowOf(id)?.name;
  await host.questions.askInApp({
    type: 'info',
    title: 'Changed elsewhere',
    message: `“${name}” was changed elsewhere while it was open here`,
    detail: `You go on with your version, which is called “${apart.name}” now. The other one is still “${name}”.`,
    buttons: ['OK'],
    isQuiet: true,
  });
}

/** Of a design that was changed in two places, the one that opens may not be the one that was made here. */
async function bringOutVersions(host: HostContext, id: string): Promise<void> {
  const names = host.vault.has(id) ? await host.vault.takeInVersions(id) : [];
  if (names.length === 0) return;
  tell(host, 'designs:changed', null);
  void host.questions.askInApp({
    type: 'info',
    title: 'Changed in two places',
    message: `“${host.vault.rowOf(id)?.name}” was changed in two places`,
    detail: `Nothing is lost: what you miss in it stands beside it in your library, as “${[...new Set(names)].join('” and “')}”.`,
    buttons: ['OK'],
    isQuiet: true,
  });
}

function readScreen(sent: unknown): NewDesign['screen'] {
  const { width, height } = optionsOf(sent);
  const sides = { width: positive(width), height: positive(height) };
  return sides.width && sides.height ? { width: sides.width, height: sides.height } : undefined;
}

function createDesign(host: HostContext, covers: CoverRedraw, options: Options): { id: string } {
  const width = Number(options.width);
  const height = Number(options.height);
  if (!(width > 0 && height > 0)) throw new Error('A width and height are required.');
  if (width > MAX_CANVAS || height > MAX_CANVAS) throw new Error('Maximum canvas is 20000 × 20000 pixels.');
  const print = readPrintSize(options.print);
  const bleed = Number(options.bleed);
  const { id } = host.vault.createDesign({
    width,
    height,
    name: textOf(options.name),
    unit: textOf(options.unit) || 'px',
    dpi: Number(options.dpi) || 300,
    print,
    screen: readScreen(options.screen),
    bleed: print && bleed > 0 && bleed <= 1 ? bleed : undefined,
    video: options.video === true,
  });
  if (options.pages) fillDesign(host, covers, id, options.pages);
  return { id };
}

/** Gives a new design its pages; one that can't have them isn't left behind without. */
function fillDesign(host: HostContext, covers: CoverRedraw, id: string, pages: unknown): void {
  const { vault } = host;
  try {
    const design = readSentDesign(vault, { ...vault.get(id)!.document, pages });
    if (!design?.document.pages.length) throw new Error('no pages to save');
    store(host, id, design);
  } catch (failure) {
    vault.remove(id);
    throw failure;
  }
  covers.refreshCover(id);
}

/** Null for a design that was deleted while it was open, or whose files are: what is on the screen can still be kept. */
function copyOf({ vault }: HostContext, from: string, name: string): string | null {
  try {
    return vault.duplicate(from, name);
  } catch {
    return null;
  }
}

function saveAs(
  host: HostContext,
  covers: CoverRedraw,
  from: string,
  sent: unknown,
  options: Options,
): { id: string; name: string } {
  const design = readSentDesign(host.vault, sent);
  const doc = design?.document;
  const asked = textOf(options.name).replace(/\s+/g, ' ').trim().slice(0, 120);
  const name = asked || `${textOf(doc?.name) || 'Design'} copy`;
  if (!design || !doc?.pages.length) throw new Error('no pages to save');
  const { width, height } = doc;
  const id = copyOf(host, from, name) ?? host.vault.createDesign({ name, width, height }).id;
  try {
    store(host, id, { ...design, document: { ...doc, name } });
  } catch (failure) {
    host.vault.remove(id);
    throw failure;
  }
  covers.refreshCover(id);
  return { id, name };
}

function dropMissing({ vault }: HostContext, id: string): { dropped: number; cleared: number } {
  // What has arrived since it was opened isn't missing any more.
  vault.catchUp(id);
  const stored = vault.get(id);
  if (!stored) throw new Error(`design ${id} not found`);
  const { document } = stored;
  const missing = new Set(resolveDesign(vault, id)?.missingAssets);
  const gone = (value: string): boolean =>
    missing.has(value) || (value.startsWith('assets/') && vault.resolve(value) === null);
  const actions = dropMissingAssets(document, gone);
  if (!actions.length) return { dropped: 0, cleared: 0 };
  vault.updateDocument(id, document);
  const dropped = actions.filter(({ action }) => action === 'dropped').length;
  const cleared = actions.length - dropped;
  console.log(`design ${id}: dropped ${dropped} element(s), cleared ${cleared} dead reference(s)`);
  return { dropped, cleared };
}

async function pageThumbnail(host: HostContext, id: string, asked: unknown): Promise<string | null> {
  const document = drawnDesign(host.vault, id);
  const page = document?.pages[Math.floor(Number(asked)) - 1];
  if (!document || !page) return null;
  const pictures = await renderPageThumbnails(host, { ...document, pages: [page] }, 240, 1);
  const picture = pictures.get('thumbnails/page-1.jpg');
  return picture ? `data:image/jpeg;base64,${Buffer.from(picture).toString('base64')}` : null;
}

export function designHandlers(host: HostContext, services: DesignServices): Handlers<DesignChannels> {
  const { vault } = host;
  const { covers, pageThumbQueue } = services;
  return {
    'vault:list': (query, options) => listDesigns(host, covers, textOf(query), optionsOf(options)),
    'vault:count': (query, scope) =>
      vault.count(textOf(query).trim() || undefined, designScope(vault, optionsOf(scope))),
    'vault:tags': () => vault.tagCounts(),
    'vault:open': async (id) => {
      const document = openDesign(host, services.recovery, idOf(id));
      // They stay where they are, and the design opens all the same.
      await bringOutVersions(host, idOf(id)).catch(() => {});
      return document;
    },
    'vault:read': (id) => resolveDesign(vault, idOf(id)),
    'vault:save': async (id, document) => {
      const endSave = services.recovery.beginSave(idOf(id));
      await services.fonts.settled();
      const follow = services.followPages(idOf(id));
      let result;
      try {
        result = saveDesign(host, covers, idOf(id), document);
      } catch (failure) {
        services.recovery.keepAfterFailure(idOf(id), vault.editedVersion(idOf(id)));
        throw failure;
      }
      if (result.apart) services.recovery.remove(idOf(id));
      else if (result.saved) endSave(vault.editedVersion(idOf(id)));
      follow();
      return result;
    },
    'design:create': (options) => createDesign(host, covers, optionsOf(options)),
    'design:duplicate': (id) => {
      bringBackFiles(host, idOf(id));
      const copy = vault.duplicate(idOf(id));
      if (!copy) throw new Error('design not found');
      takeCover(host, idOf(id), copy);
      return { id: copy };
    },
    'design:save-as': (id, document, options) => saveAs(host, covers, idOf(id), document, optionsOf(options)),
    'design:rename': (id, name) => vault.rename(idOf(id), textOf(name)),
    'design:delete': (id) => deleteDesign(host, services, idOf(id)),
    'design:delete-many': (ids) => deleteDesigns(host, services, textsOf(ids)),
    'design:drop-missing': (id) => dropMissing(host, idOf(id)),
    'design:page-thumb': (id, page) => pageThumbQueue.run(() => pageThumbnail(host, idOf(id), page)),
  };
}
