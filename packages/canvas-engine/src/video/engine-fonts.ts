import type { VideoSources } from './engine-types.ts';

/** Milliseconds that a first picture waits for fonts. Those that come later are told of. */
const FONT_WAIT = 4000;

const FALLBACK = 'sans-serif';

/** The fonts that a document is drawn with, by the keys that it knows them by. */
export class EngineFonts {
  readonly #sources: Pick<VideoSources, 'fonts' | 'registerFonts'>;
  readonly #late: () => void;
  readonly #families = new Map<string, string>();

  /** `late` hears of fonts that come when pictures were already drawn without them. */
  constructor(sources: Pick<VideoSources, 'fonts' | 'registerFonts'>, late: () => void) {
    this.#sources = sources;
    this.#late = late;
  }

  readonly family = (key: string): string => this.#families.get(key) ?? FALLBACK;

  /** Settles once the fonts are there, can't be had, or take too long. */
  async add(wanted: readonly string[]): Promise<void> {
    const keys = wanted.filter((key) => !this.#families.has(key));
    if (!keys.length) return;
    const faces = Object.entries(await this.#sources.fonts(keys));
    const urls = Object.fromEntries(faces.map(([, { family, url }]) => [family, url]));
    const { promise: late, resolve } = Promise.withResolvers<'late'>();
    const timer = setTimeout(() => resolve('late'), FONT_WAIT);
    const tried = this.#sources.registerFonts(urls).catch(() => {}); // a text without its font is drawn in another
    const coming = tried.finally(() => clearTimeout(timer));
    for (const [key, { family }] of faces) this.#families.set(key, family);
    if ((await Promise.race([coming, late])) === 'late') void coming.then(this.#late);
  }
}
