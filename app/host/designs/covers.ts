import fs from 'node:fs';
import path from 'node:path';
import { withExamples, type ResolvedDocument } from '@vantelle/design-format';
import type { FindFile } from '@vantelle/desktop';
import type { DesignRow } from '@vantelle/vault';
import { libraryFile, libraryFileIfAny } from '@vantelle/vault/library-file';
import { writeFileWhole } from '@vantelle/vault/stores/json-files';
import { generateCovers, storeCover } from '../../exports/covers.ts';
import { tell, type HostContext } from '../../base/context.ts';
import { drawnDesign } from '../../base/documents/drawn-design.ts';
import { filmDocument } from '../../base/documents/film-document.ts';
import { LIBRARY } from '../../base/documents/resolve-design.ts';
import { DesignMarks } from '../mockups/design-marks.ts';
import { showAsNow } from '../mockups/draw-again.ts';

const WAIT_MS = 1500;

type Library = Pick<HostContext, 'vault'>;

/** When a cover was drawn; undefined when there is none. */
const drawnAt = ({ vault }: Library, coverPath: string | null): number | undefined =>
  coverPath ? fs.statSync(path.join(vault.root, coverPath), { throwIfNoEntry: false })?.mtimeMs : undefined;

/** Covers by the addresses that windows were given. Nobody can guess one, so that no design shows the cover of another. */
const given = new Map<string, string>();

/** Address of a design's cover; it changes with each drawing, so that no window keeps an old one. */
export function coverUrl(host: Library, coverPath: string | null): string | null {
  const drawn = drawnAt(host, coverPath);
  if (!coverPath || drawn === undefined) return null;
  const address = `${LIBRARY}${coverPath.split(path.sep).join('/')}?v=${Math.round(drawn).toString(36)}`;
  given.set(new URL(address).href, coverPath);
  return address;
}

/** Finds the covers whose addresses were given to windows. */
export const coverFiles = ({ vault }: Library): { find: FindFile } => ({
  find({ href }) {
    // Lists ask for a small copy with another question mark.
    const cover = given.get(href.split('?', 2).join('?'));
    return cover ? Promise.resolve(libraryFileIfAny(vault.root, cover)) : null;
  },
});

/** Whether a design's cover shows its last save: the application may have ended before it was drawn again. */
export const hasNewCover = (host: Library, row: DesignRow): boolean =>
  (drawnAt(host, row.cover_path) ?? 0) >= Date.parse(row.modified_at ?? '');

/** Where the mark of a cover lies that shows other designs, too. */
const markFile = ({ vault }: Library, id: string): string => path.join(vault.thumbnailDir(id), 'cover.mark');

/** Whether a list has to ask for a design's cover: it lacks one, or shows other designs, which may have changed. */
export const mayLackCover = (host: Library, row: DesignRow): boolean =>
  !hasNewCover(host, row) || fs.existsSync(markFile(host, row.id));

/** Whether a cover shows another design as it was before. */
function showsOldDesign(host: Library, id: string): boolean {
  const mark = libraryFileIfAny(host.vault.root, markFile(host, id));
  return mark !== null && fs.readFileSync(mark, 'utf8') !== new DesignMarks(host.vault).of({ design: id });
}

/** Draws a design's cover, with all that it shows as that is now. */
export async function drawCover(host: HostContext, id: string): Promise<void> {
  const part = { design: id };
  const marks = new DesignMarks(host.vault);
  const mark = marks.of(part);
  const begun = new Date();
  const { made } = await generateCovers(host, [id], async () => {
    const document = coverDocument(host, id);
    if (document) await showAsNow(host, document, part);
    return document;
  });
  if (made && !host.vault.isClosed) noteCover(host, id, begun, marks.designsIn(part).size > 1 ? mark : null);
}

/** A cover is as old as what it shows: a save while it was drawn is newer, also when the application ended at once. */
function noteCover(host: Library, id: string, begun: Date, mark: string | null): void {
  const { vault } = host;
  const cover = vault.rowOf(id)?.cover_path;
  if (!cover || drawnAt(host, cover) === undefined) return;
  fs.utimesSync(path.join(vault.root, cover), begun, begun);
  if (mark) writeFileWhole(markFile(host, id), mark);
  else fs.rmSync(markFile(host, id), { force: true });
}

/** A document of the library as its cover is drawn. */
export function coverDocument(host: Library, id: string): ResolvedDocument | null {
  const document = drawnDesign(host.vault, id);
  return document && filmDocument(host, withExamples(document));
}

/** Gives a copy the cover of its original, unless that shows an older state. */
export function takeCover(host: Library, from: string, copy: string): void {
  const row = host.vault.rowOf(from);
  if (!row?.cover_path || !hasNewCover(host, row)) return;
  storeCover(host.vault, copy, fs.readFileSync(libraryFile(host.vault.root, row.cover_path)));
}

/** Drawings, each of which starts when the one before has ended, however it ended: a page for each would need all the memory. */
export class DrawingQueue {
  #tail: Promise<unknown> = Promise.resolve();

  run<T>(work: () => Promise<T>): Promise<T> {
    const mine = this.#tail.then(work, work);
    this.#tail = mine.catch(() => {});
    return mine;
  }
}

/** Redraws designs' covers once their saves have settled, one after the other. */
export class CoverRedraw {
  readonly #host: HostContext;
  readonly #queue = new DrawingQueue();
  /** Designs without a cover, in the order in which they get one; each gets a single try. */
  #missing: string[] = [];
  readonly #tried = new Set<string>();
  #isCatchingUp = false;
  readonly #waiting = new Map<string, NodeJS.Timeout>();
  readonly #drawing = new Set<string>();
  readonly #again = new Set<string>();

  constructor(host: HostContext) {
    this.#host = host;
  }

  refreshCover = (id: string): void => {
    // Covers that may show this design are looked at again.
    for (const tried of this.#tried)
      if (fs.existsSync(markFile(this.#host, tried))) this.#tried.delete(tried);
    clearTimeout(this.#waiting.get(id));
    const timer = setTimeout(() => {
      this.#waiting.delete(id);
      if (this.#drawing.has(id)) this.#again.add(id);
      else void this.#draw(id);
    }, WAIT_MS);
    timer.unref();
    this.#waiting.set(id, timer);
  };

  /**
   * Draws the covers that listed designs lack, the first ones first: those of copies, of imports that were cut short, and
   * of designs whose last save was followed by the end of the application.
   * A later list takes the place of an earlier one, for that is what the person sees.
   */
  drawMissing = (ids: readonly string[]): void => {
    this.#missing = ids.filter((id) => !this.#tried.has(id));
    if (!this.#missing.length || this.#isCatchingUp) return;
    this.#isCatchingUp = true;
    // It fails only when the library has been closed meanwhile.
    setTimeout(() => this.#catchUp().catch(() => {}), WAIT_MS).unref();
  };

  async #catchUp(): Promise<void> {
    for (let id = this.#missing.shift(); id; id = this.#missing.shift()) {
      this.#tried.add(id);
      const isComing = this.#waiting.has(id) || this.#drawing.has(id);
      const row = this.#host.vault.rowOf(id);
      const isOld = row && (!hasNewCover(this.#host, row) || showsOldDesign(this.#host, id));
      if (isOld && !isComing) await this.#draw(id);
    }
    this.#isCatchingUp = false;
  }

  async #draw(id: string): Promise<void> {
    this.#drawing.add(id);
    try {
      await this.#queue.run(() => drawCover(this.#host, id));
      if (this.#host.vault.isClosed) return;
      const cover = coverUrl(this.#host, this.#host.vault.rowOf(id)?.cover_path ?? null);
      if (cover) tell(this.#host, 'cover:drawn', { id, cover });
    } catch (failure) {
      console.warn(`cover for ${id} could not be drawn: ${(failure as Error).message}`);
    }
    this.#drawing.delete(id);
    if (this.#again.delete(id)) this.refreshCover(id);
  }
}
