import type { Context2D, HostPicture, PicturePlace } from '../video/host.ts';
import { pixelsPerUnit } from '../video/kept-canvas.ts';
import { openPhoto, readWhole } from '../video/media/photo-file.ts';

/** The longer sides that copies have: an eighth of a phone's photo, which is read at once, and larger ones when needed. */
const SIDES = [500, 1000, 2000] as const;
type Side = (typeof SIDES)[number];

/** Photos that are read at the same time. */
const LANES = 3;

type Copies = ReadonlyMap<Side, ImageBitmap>;

interface SmallPhotosOptions {
  urlOf(id: string): string | undefined;
  /** Hears that a copy has come or a photo has failed. */
  arrived(): void;
  /** Hears which address has no photo that can be read. */
  failed(url: string): void;
}

/** Small copies of a collage's photos: originals take a hundred times as long to draw. */
export class SmallPhotos {
  readonly #options: SmallPhotosOptions;
  /** What has been read of each address. */
  readonly #photos = new Map<string, HostPicture & { copies: Copies }>();
  readonly #asked = new Set<string>();
  readonly #lanes: Promise<void>[] = Array.from({ length: LANES }, () => Promise.resolve());
  #isGone = false;

  constructor(options: SmallPhotosOptions) {
    this.#options = options;
  }

  /** A photo as far as it has been read; asking for it lets it come. Another copy makes it another picture. */
  picture(id: string): HostPicture | null {
    const url = this.#options.urlOf(id);
    if (url === undefined) return null;
    const photo = this.#photos.get(url);
    if (!photo) this.#ask(url, SIDES[0]);
    return photo ?? null;
  }

  dispose(): void {
    this.#isGone = true;
    for (const { copies } of this.#photos.values()) for (const copy of copies.values()) copy.close();
    this.#photos.clear();
  }

  #ask(url: string, side: Side): void {
    const key = `${side} ${url}`;
    if (this.#asked.has(key)) return;
    this.#asked.add(key);
    const lane = this.#asked.size % LANES;
    this.#lanes[lane] = this.#lanes[lane]!.then(async () => {
      if (!this.#isGone) await this.#read(url, side).catch(() => this.#options.failed(url));
      if (!this.#isGone) this.#options.arrived();
    });
  }

  async #read(url: string, side: Side): Promise<void> {
    const file = await openPhoto(url);
    const copy = await readWhole(file, side);
    if (this.#isGone) return copy.close();
    const copies = new Map(this.#photos.get(url)?.copies).set(side, copy);
    const { width, height } = file;
    const photo = { source: copy, width, height, copies };
    this.#photos.set(url, { ...photo, draw: (g, ...place) => g.drawImage(...this.#chosen(url, g, place)) });
  }

  /** The smallest copy that has enough pixels for its place, or the largest one there is while that comes. */
  #chosen(url: string, g: Context2D, [x, y, w, h, ...target]: PicturePlace) {
    const { copies, width, height } = this.#photos.get(url)!;
    const longer = Math.max(width, height);
    const needed = Math.min(longer, ((pixelsPerUnit(g) * target[2]) / w) * longer);
    const side = SIDES.find((one) => one >= needed) ?? SIDES[2];
    this.#ask(url, side);
    const copy = copies.get(side) ?? copies.get(Math.max(...copies.keys()) as Side)!;
    const across = copy.width / width;
    const down = copy.height / height;
    return [copy, x * across, y * down, w * across, h * down, ...target] as const;
  }
}
