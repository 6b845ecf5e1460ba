import { computed, inject, Injector, signal } from '@angular/core';
import { pageSize } from '@vantelle/canvas-engine';
import { fileType } from '@vantelle/design-format/file-types';
import { strangeFormat, unreadableFile } from '@vantelle/design-format/unreadable-file';
import { ipcMessage, type StockHit } from '@vantelle/host-bridge';
import type { PagePoint } from '../page/operations/new-elements.ts';
import { CanvasBridge } from '../page/canvas-bridge.ts';
import { NewElements } from '../page/operations/new-elements.ts';
import { Collages, freeFrames } from '../page/operations/collages.ts';
import { FrameDrops } from '../page/operations/frame-drops.ts';
import {
  DROPPABLE,
  FONT_EXT,
  MOCKUP_DRAG_TYPE,
  PICTURE_DRAG_TYPE,
  SHAPE_DRAG_TYPE,
  STOCK_DRAG_TYPE,
  takeDrop,
  TEMPLATE_DRAG_TYPE,
} from '../../../services/media/drag-kinds.ts';
import { pictureKindOf } from '../../../services/media/picture-kind.ts';
import { EditorPrefs } from '../../../services/preferences/editor-prefs.ts';
import type { CardKey } from '../sidebar/text/text-templates.ts';
import { Board, type Place } from './board.ts';

/** How far right of and below the one before each further file of a drop lies, in page pixels. */
const STEP = 24;

const ACCEPTED = [
  'Files',
  MOCKUP_DRAG_TYPE,
  PICTURE_DRAG_TYPE,
  SHAPE_DRAG_TYPE,
  STOCK_DRAG_TYPE,
  TEMPLATE_DRAG_TYPE,
];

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

/** A picture file that was dropped, with what it is. */
interface DroppedPicture {
  file: File;
  ext: string;
}

/** Where files belong of which a page takes none. */
function whereTheyBelong(files: readonly File[], isVideo: boolean): string {
  if (files.some(({ name }) => /\.(pellu|json)$/i.test(name)))
    return 'A page takes pictures and fonts. Designs are imported by dropping them on the library.';
  if (isVideo && files.some(({ name }) => /^(video|audio)/.test(fileType(name))))
    return 'Films are added in the panel “Clips”, sounds in the panel “Sound”.';
  return 'A page takes pictures and fonts.';
}

/** Whether a frame would take what is dragged. Until it is dropped, only its kind can be read. */
function isOnePicture({ types, items }: DataTransfer): boolean {
  if (types.includes(PICTURE_DRAG_TYPE) || types.includes(STOCK_DRAG_TYPE)) return true;
  const files = [...items].filter(({ kind }) => kind === 'file');
  return files.length === 1 && files[0]!.type.startsWith('image/');
}

/** Takes what is dropped on the board: pictures, of the computer or the library, and fonts. */
export class Drops {
  readonly #page = inject(CanvasBridge);
  readonly #newElements = inject(NewElements);
  readonly #frameDrops = inject(FrameDrops);
  readonly #collages = inject(Collages);
  readonly #board = inject(Board);
  readonly #prefs = inject(EditorPrefs);
  readonly #injector = inject(Injector);
  readonly #dropping = signal(false);
  readonly #awaited = signal<readonly OnItsWay[]>([]);

  /** Something that the board takes is dragged over it. */
  readonly dropping = this.#dropping.asReadonly();
  /** The pictures that are fetched for the page that shows. */
  readonly awaited = computed(() =>
    this.#awaited().filter(({ page }) => page === this.#page.store.pageToken()),
  );

  over(event: DragEvent): void {
    const { dataTransfer } = event;
    if (!dataTransfer?.types.some((type) => ACCEPTED.includes(type))) return;
    event.preventDefault();
    dataTransfer.dropEffect = 'copy';
    this.#dropping.set(true);
    const point = isOnePicture(dataTransfer) && this.#newElements.pagePoint(event.clientX, event.clientY);
    this.#frameDrops.showDrop(point ? this.#frameDrops.dropTarget(point) : null);
  }

  /** The pointer also leaves each part of the board for another. */
  leave({ currentTarget, relatedTarget }: DragEvent): void {
    if (!(currentTarget as Element).contains(relatedTarget as Element | null)) this.#end();
  }

  #end(): void {
    this.#dropping.set(false);
    this.#frameDrops.showDrop(null);
  }

  async drop(event: DragEvent): Promise<void> {
    event.preventDefault();
    this.#end();
    const { files, data } = takeDrop(event);
    const point = this.#newElements.pagePoint(event.clientX, event.clientY);
    const shape = data.get(SHAPE_DRAG_TYPE);
    if (shape) return this.#try('Could not add that shape', () => this.#addDrawing(shape, point));
    const mockup = data.get(MOCKUP_DRAG_TYPE);
    if (mockup) return this.#try('Could not add that mockup', () => this.#addMockup(mockup, point));
    const template = data.get(TEMPLATE_DRAG_TYPE);
    if (template) return this.#try('Could not add that template', () => this.#addTemplate(template, point));
    const stock = data.get(STOCK_DRAG_TYPE);
    if (stock) return this.#try('Could not add the picture', () => this.#fetchStock(stock, point));
    const fromLibrary = data.get(PICTURE_DRAG_TYPE);
    // Fonts come first, but the page that pictures were dropped on is the one that shows now.
    const page = this.#page.store.pageToken();
    const fonts = files.filter(({ name }) => FONT_EXT.test(name));
    const kinds = await Promise.all(
      files.map(async (file) => (fonts.includes(file) ? undefined : pictureKindOf(file))),
    );
    const pictures = files.flatMap((file, index) => (kinds[index] ? { file, ext: kinds[index] } : []));
    const others = files.filter((file, index) => !kinds[index] && !fonts.includes(file));
    if (others.length === files.length && files.length && !fromLibrary)
      this.#board.say(whereTheyBelong(others, this.#page.store.isVideo()));
    if (fonts.length) await this.#try('Could not add fonts', () => this.#addFonts(fonts));
    if (fromLibrary) await this.#try('Could not add the picture', () => this.#useStored(fromLibrary, point));
    else {
      const problems: string[] = [];
      if (pictures.length) await this.#page.asOneStep(() => this.#placeAll(pictures, point, page, problems));
      const left = pictures.length ? others : others.filter(({ name }) => strangeFormat(name));
      problems.push(...left.map(({ name }) => unreadableFile(name, 'picture')));
      if (problems.length) this.#board.say(problems.join(' · '));
    }
  }

  async #try(failed: string, work: () => Promise<void>): Promise<void> {
    try {
      await work();
    } catch (failure) {
      this.#board.say(`${failed}: ${ipcMessage(failure)}`);
    }
  }

  async #addDrawing(key: string, point: PagePoint | null): Promise<void> {
    const { ShapeLibrary } = await import('../sidebar/shapes/shape-library.ts');
    await this.#injector.get(ShapeLibrary).add(key, point);
  }

  async #addMockup(id: string, point: PagePoint | null): Promise<void> {
    const { MockupDesigns } = await import('../mockups/mockup-designs.ts');
    await this.#injector.get(MockupDesigns).insertById(id, point);
  }

  async #addTemplate(dragged: string, point: PagePoint | null): Promise<void> {
    const { TextTemplates } = await import('../sidebar/text/text-templates.ts');
    await this.#injector.get(TextTemplates).add(JSON.parse(dragged) as CardKey, point);
  }

  async #addFonts(files: readonly File[]): Promise<void> {
    const { platform, fonts } = this.#page;
    if (!platform.addFonts || !platform.pathForFile) return;
    const found = await Promise.all(files.map((file) => platform.pathForFile!(file)));
    const paths = found.filter((path) => path !== null);
    // Without any path the host would ask for files.
    if (!paths.length) throw new Error('the files are not on this computer.');
    // Some may have come in when others are refused.
    const added = await platform
      .addFonts(paths)
      .finally(async () => fonts.setLibrary((await platform.listFonts?.()) ?? []));
    const count = (added ?? []).filter(({ shared }) => !shared).length;
    if (!count) this.#board.say('Those fonts are already in your library.');
    else if (count === 1) this.#board.say('Added 1 font — choose it in the font list');
    else this.#board.say(`Added ${count} fonts — choose them in the font list`);
  }

  /** A picture that was dragged out of the library. */
  async #useStored(dragged: string, point: PagePoint | null): Promise<void> {
    const { platform, store } = this.#page;
    const designId = store.document()?.id;
    if (!designId || !platform.usePicture) return;
    const { hash, name, ext } = JSON.parse(dragged) as Record<'hash' | 'name' | 'ext', string>;
    await this.#page.whenHere(platform.usePicture(designId, hash), async ({ url, mime }) => {
      await this.#place({ url, name: `${name}.${ext}`, mime }, point, true);
      this.#prefs.markRecent(mime.startsWith('video/') ? 'clip' : 'picture', hash);
    });
  }

  /** A picture of the stock-photo service, which the host fetches first. */
  async #fetchStock(dragged: string, point: PagePoint | null): Promise<void> {
    const { platform, store } = this.#page;
    const designId = store.document()?.id;
    if (!designId || !platform.stockAdd) return;
    const hit = JSON.parse(dragged) as StockHit;
    const waiting = point && this.#placeFor(hit, point);
    if (waiting) this.#awaited.update((others) => [...others, waiting]);
    try {
      await this.#page.whenHere(platform.stockAdd(designId, hit), async ({ url, name, mime, hash }) => {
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

  /** Stores and places files one after the other, on the page that they were dropped on. */
  async #placeAll(
    pictures: readonly DroppedPicture[],
    point: PagePoint | null,
    page: string | null,
    problems: string[],
  ): Promise<void> {
    const { platform, store } = this.#page;
    const designId = store.document()?.id;
    const { addAssetBytes } = platform;
    if (!designId || !addAssetBytes) return;
    const isAlone = pictures.length === 1;
    const frames = isAlone || !point ? [] : this.#framesUnder(point);
    let at = point;
    for (const { file, ext } of pictures) {
      const { name } = file;
      const storeFile = async () =>
        addAssetBytes(designId, new Uint8Array(await file.arrayBuffer()), ext, name);
      if (store.pageToken() !== page) continue;
      try {
        const arriving = { name, mime: DROPPABLE[ext]! };
        await this.#page.whenHere(storeFile(), async ({ url }) => {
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

  /** Puts a picture into the frame that it was dropped on, or else on the page. */
  async #place({ url, name, mime }: Arriving, at: PagePoint | null, isAlone: boolean): Promise<void> {
    const target = isAlone && at && this.#frameDrops.dropTarget(at);
    if (target && (await this.#frameDrops.dropInto(target, url, name, mime))) return;
    await this.#newElements.addImage(url, name, mime, at);
  }
}
