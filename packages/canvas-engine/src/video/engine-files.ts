import { isVisual, type VideoProject } from '@vantelle/design-format/video/index';
import { EngineFonts } from './engine-fonts.ts';
import type { VideoSources } from './engine-types.ts';
import { Glances } from './glances.ts';
import { MediaHost } from './media-host.ts';

const fontKeys = ({ tracks }: VideoProject): string[] => [
  ...new Set(
    tracks.flatMap(({ clips }) =>
      clips.filter(isVisual).flatMap((clip) => (clip.kind === 'text' ? clip.font : [])),
    ),
  ),
];

/** The fonts and files of an open video. Only what it has got since is looked for anew. */
export class EngineFiles {
  readonly host: MediaHost;
  readonly glances: Glances;
  readonly #sources: VideoSources;
  readonly #fonts: EngineFonts;
  #urls: Record<string, string> = {};
  #key = '';
  #isLoaded = false;
  #loading: Promise<void> = Promise.resolve();

  constructor(sources: VideoSources) {
    this.#sources = sources;
    this.#fonts = new EngineFonts(sources, () => sources.fontsArrived?.());
    this.host = new MediaHost({
      family: this.#fonts.family,
      urlOf: ({ id }) => this.#urls[id],
      worker: sources.worker,
    });
    this.glances = new Glances(this.host, ({ id }) => this.#urls[id]);
  }

  get isLoaded(): boolean {
    return this.#isLoaded;
  }

  /** Lets the next picture look for the files that are missing. */
  lookAgain(): void {
    if (!this.host.missing.size) return;
    this.#key = '';
    this.#sources.fontsArrived?.();
  }

  close(): void {
    this.glances.close();
    this.host.dispose();
  }

  /** Settles when the fonts and files of a video are known. */
  ready(project: VideoProject): Promise<void> {
    const media = project.media.filter(({ source }) => source !== 'generated');
    const key = JSON.stringify([media.map(({ id, ref }) => [id, ref]), fontKeys(project)]);
    if (key === this.#key) return this.#loading;
    this.#key = key;
    const before = this.#loading.catch(() => {});
    this.#loading = before.then(() => (this.#key === key ? this.#load(project) : undefined));
    // What failed is tried again when it is asked for anew.
    this.#loading.catch(() => {
      if (this.#key === key) this.#key = '';
    });
    return this.#loading;
  }

  async #load(project: VideoProject): Promise<void> {
    const [urls] = await Promise.all([this.#sources.mediaUrls(project), this.#fonts.add(fontKeys(project))]);
    this.#urls = urls;
    this.host.lookAgain(project.media);
    this.#isLoaded = true;
  }
}
