import { pageFonts, type CollageMedia, type CollageProject } from '@vantelle/design-format/collage/index';
import type { MediaEntry } from '@vantelle/design-format/video/index';
import { EngineFonts } from '../video/engine-fonts.ts';
import type { CollageSources } from './engine-types.ts';

const asEntry = ({ id, ref }: CollageMedia): MediaEntry => ({ id, ref, kind: 'image', source: 'library' });

/** Where the photos and the fonts of a collage are. Only what it has got since is looked for anew. */
export class CollageFiles {
  /** The ids of photos that the library doesn't have, or that can't be read. */
  readonly missing = new Set<string>();
  readonly #sources: CollageSources;
  readonly #fonts: EngineFonts;
  /** What has been looked for: fonts by their keys, photos by their ids and files. */
  readonly #asked = new Set<string>();
  readonly #urls = new Map<string, string>();
  readonly #unread = new Set<string>();
  #loading: Promise<void> = Promise.resolve();

  constructor(sources: CollageSources) {
    this.#sources = sources;
    this.#fonts = new EngineFonts(sources, () => sources.arrived?.());
  }

  readonly family = (font: string): string => this.#fonts.family(font);
  readonly urlOf = (media: string): string | undefined => this.#urls.get(media);

  /** The photo at an address could not be read. */
  failed(address: string): void {
    this.#unread.add(address);
    for (const [id, url] of this.#urls) if (url === address) this.missing.add(id);
  }

  /** Lets the next drawing look for the photos that are missing. */
  lookAgain(): void {
    if (!this.missing.size) return;
    for (const one of this.#asked) if (this.missing.has(one.split(' ')[0]!)) this.#asked.delete(one);
    this.#sources.arrived?.();
  }

  fontsReady(keys: readonly string[]): Promise<void> {
    return this.#fonts.add(keys).catch(() => {}); // words without their font are drawn in another
  }

  /** Settles when the files that the collage needs are known. */
  ready({ media, items }: Pick<CollageProject, 'media' | 'items'>): Promise<void> {
    const needed = [...media.map(({ id, ref }) => `${id} ${ref}`), ...pageFonts({ items })];
    const fresh = needed.filter((one) => !this.#asked.has(one));
    if (!fresh.length) return this.#loading;
    for (const one of fresh) this.#asked.add(one);
    const before = this.#loading.catch(() => {});
    this.#loading = Promise.all([
      before,
      this.#findPhotos(media),
      this.fontsReady(pageFonts({ items })),
    ]).then(() => this.#sources.arrived?.());
    this.#loading.catch(() => fresh.forEach((one) => this.#asked.delete(one)));
    return this.#loading;
  }

  async #findPhotos(media: readonly CollageMedia[]): Promise<void> {
    const urls = await this.#sources.mediaUrls({ media: media.map(asEntry) });
    for (const { id } of media) {
      const url = urls[id];
      if (url !== undefined) this.#urls.set(id, url);
      if (url === undefined || this.#unread.has(url)) this.missing.add(id);
      else this.missing.delete(id);
    }
  }
}
