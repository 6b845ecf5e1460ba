import type { CollageMedia } from '@vantelle/design-format/collage/index';
import type { Context2D, HostPicture, PicturePlace } from '../video/host.ts';
import { pixelsPerUnit } from '../video/kept-canvas.ts';
import { openPhoto, readPart, type PhotoFile, type PhotoPart } from '../video/media/photo-file.ts';

/** A photo, and what a drawing takes of it. */
interface Taken {
  name: string;
  url: string;
  width: number;
  height: number;
  /** Nothing while no drawing has asked. */
  part?: PhotoPart;
  /** Canvas pixels to a pixel of the photo. */
  scale: number;
  copy?: ImageBitmap;
}

type Draw = (taken: Taken, g: Context2D, place: PicturePlace) => void;

/** Adds a place to the part of a photo that is read, in whole pixels. */
const note: Draw = (taken, g, [x, y, w, h, ...target]) => {
  const { part, width, height } = taken;
  const left = Math.floor(Math.min(x, part?.x ?? x));
  const top = Math.floor(Math.min(y, part?.y ?? y));
  const right = Math.min(width, Math.ceil(Math.max(x + w, part ? part.x + part.width : 0)));
  const bottom = Math.min(height, Math.ceil(Math.max(y + h, part ? part.y + part.height : 0)));
  taken.part = { x: left, y: top, width: right - left, height: bottom - top };
  taken.scale = Math.max(taken.scale, (pixelsPerUnit(g) * target[2]) / w);
};

const put: Draw = ({ part, copy }, g, [x, y, w, h, ...target]) => {
  if (!part || !copy) return;
  const across = copy.width / part.width;
  const down = copy.height / part.height;
  g.drawImage(copy, (x - part.x) * across, (y - part.y) * down, w * across, h * down, ...target);
};

async function open({ name, url }: Pick<Taken, 'name' | 'url'>): Promise<PhotoFile> {
  return openPhoto(url).catch(() => {
    throw new Error(`${name} can’t be read. Replace it in the collage, then try again.`);
  });
}

/** Photos that are read at once: each fills the memory for a moment. */
const LANES = 3;

async function fewAtOnce<Item>(items: Iterable<Item>, work: (item: Item) => Promise<void>): Promise<void> {
  const waiting = [...items];
  const lane = async (): Promise<void> => {
    for (let item = waiting.shift(); item !== undefined; item = waiting.shift()) await work(item);
  };
  await Promise.all(Array.from({ length: LANES }, lane));
}

/**
 * The photos for one drawing. A first drawing only tells how much of each it takes; then a few at a time are read, so that
 * the memory never holds much more of them than the canvas shows.
 */
export class WholePhotos {
  readonly #photos = new Map<string, Taken>();

  /** Finds out how large photos are; fails when one of them can't be read. */
  async measure(media: readonly CollageMedia[], urlOf: (id: string) => string | undefined): Promise<void> {
    await fewAtOnce(media, async ({ id, name = 'A photo' }) => {
      const url = urlOf(id);
      if (url === undefined) return;
      const { width, height } = await open({ name, url });
      this.#photos.set(id, { name, url, width, height, scale: 0 });
    });
  }

  /** For the first drawing, which shows no photos. */
  readonly asked = (id: string): HostPicture | null => this.#picture(id, note);
  /** For the second one. */
  readonly read = (id: string): HostPicture | null => this.#picture(id, put);

  async readAll(): Promise<void> {
    await fewAtOnce(this.#photos.values(), async (taken) => {
      if (taken.part) taken.copy = await readPart(await open(taken), taken.part, taken.scale);
    });
  }

  close(): void {
    for (const { copy } of this.#photos.values()) copy?.close();
  }

  #picture(id: string, draw: Draw): HostPicture | null {
    const taken = this.#photos.get(id);
    if (!taken) return null;
    const { width, height, copy } = taken;
    return { source: copy ?? new Image(), width, height, draw: (g, ...place) => draw(taken, g, place) };
  }
}
