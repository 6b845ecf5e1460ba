import type { CollageMedia } from '@vantelle/design-format/collage/index';
import type { Context2D, HostPicture, PicturePlace } from '../video/host.ts';
import { pixelsPerUnit } from '../video/kept-canvas.ts';
import { openPhoto, readPart, type PhotoFile, type PhotoPart } from '../video/media/photo-file.ts';

/** A photo, and what a drawing takes of it. */
interface Taken {
  file: PhotoFile;
  /** Nothing while no drawing has asked. */
  part?: PhotoPart;
  /** Canvas pixels to a pixel of the photo. */
  scale: number;
  copy?: ImageBitmap;
}

/** The smallest part that has both, in whole pixels of the photo. */
function joined(one: PhotoPart | undefined, [x, y, w, h]: PicturePlace, file: PhotoFile): PhotoPart {
  const left = Math.floor(Math.min(x, one?.x ?? x));
  const top = Math.floor(Math.min(y, one?.y ?? y));
  const right = Math.min(file.width, Math.ceil(Math.max(x + w, one ? one.x + one.width : 0)));
  const bottom = Math.min(file.height, Math.ceil(Math.max(y + h, one ? one.y + one.height : 0)));
  return { x: left, y: top, width: right - left, height: bottom - top };
}

/**
 * The photos for one drawing. A first drawing only tells how much of each it takes; then they are read one after the
 * other, so that the memory holds no more of them than the canvas shows.
 */
export class WholePhotos {
  readonly #photos = new Map<string, Taken>();

  /** Opens photos that have an address; fails when one of them can't be read. */
  async open(media: readonly CollageMedia[], urlOf: (id: string) => string | undefined): Promise<void> {
    await Promise.all(
      media.map(async ({ id, name }) => {
        const url = urlOf(id);
        if (url === undefined) return;
        const file = await openPhoto(url).catch(() => {
          throw new Error(`${name ?? 'A photo'} can’t be read. Replace it in the collage, then try again.`);
        });
        this.#photos.set(id, { file, scale: 0 });
      }),
    );
  }

  /** For the first drawing, which shows no photos. */
  readonly asked = (id: string): HostPicture | null => this.#picture(id, note);
  /** For the second one. */
  readonly read = (id: string): HostPicture | null => this.#picture(id, put);

  async readAll(): Promise<void> {
    for (const taken of this.#photos.values())
      if (taken.part) taken.copy = await readPart(taken.file, taken.part, taken.scale);
  }

  close(): void {
    for (const { copy } of this.#photos.values()) copy?.close();
  }

  #picture(id: string, draw: (taken: Taken, g: Context2D, place: PicturePlace) => void): HostPicture | null {
    const taken = this.#photos.get(id);
    if (!taken) return null;
    const { image: source, width, height } = taken.file;
    return { source, width, height, draw: (g, ...place) => draw(taken, g, place) };
  }
}

function note(taken: Taken, g: Context2D, place: PicturePlace): void {
  taken.part = joined(taken.part, place, taken.file);
  taken.scale = Math.max(taken.scale, (pixelsPerUnit(g) * place[6]) / place[2]);
}

function put({ part, copy }: Taken, g: Context2D, [x, y, w, h, ...target]: PicturePlace): void {
  if (!part || !copy) return;
  const [across, down] = [copy.width / part.width, copy.height / part.height];
  g.drawImage(copy, (x - part.x) * across, (y - part.y) * down, w * across, h * down, ...target);
}
