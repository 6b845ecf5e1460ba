import type { Context2D, HostPicture, PicturePlace } from '../video/host.ts';
import { pixelsPerUnit } from '../video/kept-canvas.ts';
import { openPhoto, readPart, wholeOf, type PhotoPart } from './photo-file.ts';

/** The longer sides that copies have. The first one is read at once, a larger one when it is needed. */
const SIDES = [512, 1024, 2048] as const;

interface Copies extends HostPicture {
  /** By their longer side, as far as they have been read. */
  bySide: Map<number, ImageBitmap>;
  asked: Set<number>;
}

interface SmallPhotosOptions {
  urlOf(id: string): string | undefined;
  /** Hears that a copy has come or a photo has failed. */
  arrived(): void;
}

/** Small copies of a collage's photos: originals take a hundred times as long to draw. */
export class SmallPhotos {
  readonly #options: SmallPhotosOptions;
  readonly #photos = new Map<string, Copies | null>();
  #reading: Promise<void> = Promise.resolve();
  #isGone = false;

  constructor(options: SmallPhotosOptions) {
    this.#options = options;
  }

  /** A photo as far as it has been read; asking for it lets it come. */
  picture(id: string): HostPicture | null {
    const url = this.#options.urlOf(id);
    if (url === undefined) return null;
    if (!this.#photos.has(url)) {
      this.#photos.set(url, null);
      this.#read(url, SIDES[0]);
    }
    return this.#photos.get(url) ?? null;
  }

  dispose(): void {
    this.#isGone = true;
    for (const photo of this.#photos.values()) for (const copy of photo?.bySide.values() ?? []) copy.close();
    this.#photos.clear();
  }

  /** Photos are read one after the other: each fills the memory for a moment. */
  #read(url: string, side: number): void {
    this.#reading = this.#reading.then(async () => {
      if (!this.#isGone) await this.#add(url, side).catch(() => {}); // its frame stays empty
      if (!this.#isGone) this.#options.arrived();
    });
  }

  async #add(url: string, side: number): Promise<void> {
    const file = await openPhoto(url);
    const whole = wholeOf(file);
    const copy = await readPart(file, whole, side / Math.max(whole.width, whole.height));
    if (this.#isGone) return copy.close();
    const known = this.#photos.get(url) ?? this.#newCopies(url, copy, whole);
    known.bySide.set(side, copy);
    this.#photos.set(url, known);
  }

  #newCopies(url: string, source: ImageBitmap, { width, height }: PhotoPart): Copies {
    const copies: Copies = {
      source,
      width,
      height,
      bySide: new Map(),
      asked: new Set([SIDES[0]]),
      draw: (g, ...place) => this.#draw(url, copies, g, place),
    };
    return copies;
  }

  /** Draws the smallest copy that has enough pixels, or the largest one there is while that comes. */
  #draw(url: string, { bySide, asked, width, height }: Copies, g: Context2D, place: PicturePlace): void {
    const [x, y, w, h, ...target] = place;
    const longer = Math.max(width, height);
    const needed = Math.min(longer, ((pixelsPerUnit(g) * target[2]) / w) * longer);
    const side = SIDES.find((one) => one >= needed) ?? SIDES.at(-1)!;
    if (!asked.has(side)) {
      asked.add(side);
      this.#read(url, side);
    }
    const copy = bySide.get(side) ?? bySide.get(Math.max(...bySide.keys()))!;
    const [across, down] = [copy.width / width, copy.height / height];
    g.drawImage(copy, x * across, y * down, w * across, h * down, ...target);
  }
}
