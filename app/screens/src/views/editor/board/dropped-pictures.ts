import { computed, inject, signal } from '@angular/core';
import { pageSize } from '@vantelle/canvas-engine';
import { ipcMessage, type StockHit } from '@vantelle/host-bridge';
import { DROPPABLE } from '../../../services/media/drag-kinds.ts';
import { EditorPrefs } from '../../../services/preferences/editor-prefs.ts';
import { OpenPage } from '../page/open-page.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { Collages, freeFrames } from '../page/frames/collages.ts';
import { FrameDrops } from '../page/frames/frame-drops.ts';
import { NewElements, type PagePoint } from '../page/new-elements.ts';
import { Board, type Place } from './board.ts';

/** How far right of and below the one before it each further file lands, in page pixels. */
const STEP = 24;

/** A picture of the library, as its panel gives it to a drag. */
export interface StoredPicture {
  hash: string;
  name: string;
  ext: string;
}

/** A picture file that was dropped, with what it is. */
export interface PictureFile {
  file: File;
  ext: string;
}

/** A stored picture on its way to the page. */
interface Arriving {
  url: string;
  name: string;
  mime: string;
}

/** What stands on the stage for a picture that is still fetched. */
interface OnItsWay extends Place {
  page: string | null;
  thumb: string;
  width: number;
}

/** Puts pictures that are dropped on the board into the frame under them, or else on the page. */
export class DroppedPictures {
  readonly #page = inject(OpenPage);
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #newElements = inject(NewElements);
  readonly #frameDrops = inject(FrameDrops);
  readonly #collages = inject(Collages);
  readonly #board = inject(Board);
  readonly #prefs = inject(EditorPrefs);
  readonly #awaited = signal<readonly OnItsWay[]>([]);

  /** Those that are fetched for the page that shows. */
  readonly awaited = computed(() =>
    this.#awaited().filter(({ page }) => page === this.#page.store.pageToken()),
  );

  async useStored({ hash, name, ext }: StoredPicture, point: PagePoint | null): Promise<void> {
    const designId = this.#page.store.document()?.id;
    const { usePicture } = this.#platform;
    if (!designId || !usePicture) return;
    await this.#page.whenAdded(usePicture(designId, hash), async ({ url, mime }) => {
      await this.#place({ url, name: `${name}.${ext}`, mime }, point, true);
      this.#prefs.markRecent(mime.startsWith('video/') ? 'clip' : 'picture', hash);
    });
  }

  /** A picture of the stock-photo service, which the host fetches first. */
  async fetchStock(hit: StockHit, point: PagePoint | null): Promise<void> {
    const designId = this.#page.store.document()?.id;
    const { stockAdd } = this.#platform;
    if (!designId || !stockAdd) return;
    const waiting = point && this.#placeFor(hit, point);
    if (waiting) this.#awaited.update((others) => [...others, waiting]);
    try {
      await this.#page.whenAdded(stockAdd(designId, hit), async ({ url, name, mime, hash }) => {
        await this.#place({ url, name, mime }, point, true);
        this.#prefs.markRecent('picture', hash);
      });
    } finally {
      this.#awaited.update((all) => all.filter((one) => one !== waiting));
    }
  }

  /** Where the picture will stand, and how wide. */
  #placeFor({ thumb, width, height }: StockHit, point: PagePoint): OnItsWay | null {
    const { canvas, store } = this.#page;
    if (!canvas) return null;
    const page = pageSize(canvas);
    const scale = Math.min(1, page.width / 2 / width, page.height / 2 / height);
    return {
      page: store.pageToken(),
      thumb,
      width: width * scale * canvas.getZoom(),
      ...this.#board.toStage(point),
    };
  }

  /**
   * Stores and places files one after the other, as one step, on the page that they were dropped on. Answers why some
   * couldn't be added.
   */
  async addFiles(
    pictures: readonly PictureFile[],
    point: PagePoint | null,
    page: string | null,
  ): Promise<string[]> {
    const problems: string[] = [];
    if (pictures.length) await this.#page.asOneStep(() => this.#placeAll(pictures, point, page, problems));
    return problems;
  }

  async #placeAll(
    pictures: readonly PictureFile[],
    point: PagePoint | null,
    page: string | null,
    problems: string[],
  ): Promise<void> {
    const designId = this.#page.store.document()?.id;
    const { addAssetBytes } = this.#platform;
    if (!designId || !addAssetBytes) return;
    const isAlone = pictures.length === 1;
    const frames = isAlone || !point ? [] : this.#framesUnder(point);
    let at = point;
    for (const { file, ext } of pictures) {
      const { name } = file;
      const storeFile = async () =>
        addAssetBytes(designId, new Uint8Array(await file.arrayBuffer()), ext, name);
      if (this.#page.store.pageToken() !== page) continue;
      try {
        const arriving = { name, mime: DROPPABLE[ext]! };
        await this.#page.whenAdded(storeFile(), async ({ url }) => {
          const frame = frames.shift();
          if (
            frame &&
            (await this.#frameDrops.dropInto({ kind: 'frame', id: frame }, url, name, arriving.mime))
          )
            return;
          await this.#place({ url, ...arriving }, at, isAlone);
          at &&= { x: at.x + STEP, y: at.y + STEP };
        });
      } catch (failure) {
        const why = ipcMessage(failure);
        problems.push(why.includes(name) ? why : `Could not add ${name}: ${why}`);
      }
    }
  }

  /** The empty frames of the layout that several pictures were dropped on, first the one under the pointer. */
  #framesUnder(point: PagePoint): string[] {
    const target = this.#frameDrops.dropTarget(point);
    const collage = this.#collages.collageAt(point);
    return freeFrames(collage && { ...collage, chosen: target ? [target.id] : [] });
  }

  async #place({ url, name, mime }: Arriving, at: PagePoint | null, isAlone: boolean): Promise<void> {
    const target = isAlone && at && this.#frameDrops.dropTarget(at);
    if (target && (await this.#frameDrops.dropInto(target, url, name, mime))) return;
    await this.#newElements.addImage(url, name, mime, at);
  }
}
