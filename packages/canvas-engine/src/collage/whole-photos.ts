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
  const [across, down] = [copy.width / part.width, copy.height / part.height];
  g.drawImage(copy, (x - part.x) * across, (y - part.y) * down, w * across, h * down, ...target);
};

async function open({ name, url }: Pick<Taken, 'name' | 'url'>): Promise<PhotoFile> {
  return openPhoto(url).catch(() => {
    throw new Error(`${name} can’t be read. Replace it in the collage, then try again.`);
  });
}

/**
 * The photos for one drawing. A first drawing only tells how much of each it takes; then they are read one after the
 * other, so that the memory never holds more of them than the canvas shows, and one file.
 */
export class WholePhotos {
  readonly #photos = new Map<string, Taken>();

  /** Finds out how large photos are; fails when one of them can't be read. */
  async measure(media: readonly CollageMedia[], urlOf: (id: string) => string | undefined): Promise<void> {
    for (const { id, name = 'A photo' } of media) {
      const url = urlOf(id);
      if (url === undefined) continue;
      const { width, height } = await open({ name, url });
      this.#photos.set(id, { name, url, width, height, scale: 0 });
    }
  }

  /** For the first drawing, which shows no photos. */
  readonly asked = (id: string): HostPicture | null => this.#picture(id, note);
  /** For the second one. */
  readonly read = (id: string): HostPicture | null => this.#picture(id, put);

  async readAll(): Promise<void> {
    for (const taken of this.#photos.values())
      if (taken.part) taken.copy = await readPart(await open(taken), taken.part, taken.scale);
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
