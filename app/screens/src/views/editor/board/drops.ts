import { inject, Injector, signal } from '@angular/core';
import { fileType } from '@vantelle/design-format/files/file-types';
import { strangeFormat, unreadableFile } from '@vantelle/design-format/files/unreadable-file';
import { ipcMessage } from '@vantelle/host-bridge';
import { FONT_EXT, takeDrop } from '../../../services/media/drag-kinds.ts';
import { pictureKindOf } from '../../../services/media/picture-kind.ts';
import { OpenPage } from '../page/open-page.ts';
import { FontRegistry } from '../../../services/media/font-registry.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { FrameDrops } from '../page/frames/frame-drops.ts';
import { NewElements, type PagePoint } from '../page/new-elements.ts';
import { Board } from './board.ts';
import { DroppedPictures, type PictureFile } from './dropped-pictures.ts';
import { DROPS } from './drops.table.ts';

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
  if (DROPS.some(({ type, isPicture }) => isPicture && types.includes(type))) return true;
  const files = [...items].filter(({ kind }) => kind === 'file');
  return files.length === 1 && files[0]!.type.startsWith('image/');
}

/** The files of a drop by what they are to a page. */
async function sortFiles(
  files: readonly File[],
): Promise<{ fonts: File[]; pictures: PictureFile[]; others: File[] }> {
  const fonts = files.filter(({ name }) => FONT_EXT.test(name));
  const rest = files.filter((file) => !fonts.includes(file));
  const kinds = await Promise.all(rest.map(pictureKindOf));
  return {
    fonts,
    pictures: rest.flatMap((file, index) => (kinds[index] ? { file, ext: kinds[index] } : [])),
    others: rest.filter((_file, index) => !kinds[index]),
  };
}

/** Takes what is dropped on the board: what the side panels give, pictures and fonts of the computer. */
export class Drops {
  readonly #page = inject(OpenPage);
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #fonts = inject(FontRegistry);
  readonly #newElements = inject(NewElements);
  readonly #frameDrops = inject(FrameDrops);
  readonly #board = inject(Board);
  readonly #injector = inject(Injector);
  readonly #pictures = new DroppedPictures();
  readonly #dropping = signal(false);

  /** Something that the board takes is dragged over it. */
  readonly dropping = this.#dropping.asReadonly();
  /** The pictures that are fetched for the page that shows. */
  readonly awaited = this.#pictures.awaited;

  over(event: DragEvent): void {
    const { dataTransfer } = event;
    const isTaken = (type: string): boolean => type === 'Files' || DROPS.some((row) => row.type === type);
    if (!dataTransfer?.types.some(isTaken)) return;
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
    const row = DROPS.find(({ type }) => data.get(type));
    if (!row) return this.#addFiles(files, point);
    const tools = { injector: this.#injector, pictures: this.#pictures };
    await this.#try(row.failed, () => row.add(tools, data.get(row.type)!, point));
  }

  async #try(failed: string, work: () => Promise<void>): Promise<void> {
    try {
      await work();
    } catch (failure) {
      this.#board.say(`${failed}: ${ipcMessage(failure)}`);
    }
  }

  async #addFiles(files: readonly File[], point: PagePoint | null): Promise<void> {
    // Fonts come first, but the page that pictures were dropped on is the one that shows now.
    const page = this.#page.store.pageToken();
    const { fonts, pictures, others } = await sortFiles(files);
    if (others.length && others.length === files.length)
      this.#board.say(whereTheyBelong(others, this.#page.store.isVideo()));
    if (fonts.length) await this.#try('Could not add fonts', () => this.#addFonts(fonts));
    const problems = await this.#pictures.addFiles(pictures, point, page);
    const left = pictures.length ? others : others.filter(({ name }) => strangeFormat(name));
    problems.push(...left.map(({ name }) => unreadableFile(name, 'picture')));
    if (problems.length) this.#board.say(problems.join(' · '));
  }

  async #addFonts(files: readonly File[]): Promise<void> {
    const platform = this.#platform;
    if (!platform.addFonts || !platform.pathForFile) return;
    const found = await Promise.all(files.map((file) => platform.pathForFile!(file)));
    const paths = found.filter((path) => path !== null);
    // Without any path the host would ask for files.
    if (!paths.length) throw new Error('the files are not on this computer.');
    // Some may have come in when others are refused.
    const added = await platform
      .addFonts(paths)
      .finally(async () => this.#fonts.setLibrary((await platform.listFonts?.()) ?? []));
    const count = (added ?? []).filter(({ shared }) => !shared).length;
    if (!count) this.#board.say('Those fonts are already in your library.');
    else if (count === 1) this.#board.say('Added 1 font — choose it in the font list');
    else this.#board.say(`Added ${count} fonts — choose them in the font list`);
  }
}
