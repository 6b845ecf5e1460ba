import { cellTest } from '@vantelle/design-format/collage/mosaic';
import type { CollageProject, MosaicItem, TextItem } from '@vantelle/design-format/collage/index';
import { outlineDrawer } from './mosaic-outline.ts';
import { textHeight } from '../video/draw.ts';
import type { Context2D } from '../video/host.ts';
import { CollageFiles } from './collage-files.ts';
import { drawCollage } from './draw.ts';
import type { CollageDrawHost, CollageDrawOptions, CollageEngine, CollageSources } from './engine-types.ts';
import { renderCollage } from './render.ts';
import { SmallPhotos } from './small-photos.ts';

class Engine implements CollageEngine {
  readonly host: CollageDrawHost;
  readonly #files: CollageFiles;
  readonly #photos: SmallPhotos;
  #measuring?: Context2D | null;

  constructor(sources: CollageSources) {
    const arrived = (): void => sources.arrived?.();
    this.#files = new CollageFiles(sources);
    this.#photos = new SmallPhotos({
      urlOf: (id) => this.urlOf(id),
      arrived,
      failed: (url) => this.#files.failed(url),
    });
    this.host = { family: this.#files.family, picture: (id) => this.#photos.picture(id) };
  }

  get missing(): ReadonlySet<string> {
    return this.#files.missing;
  }

  draw(canvas: HTMLCanvasElement, project: CollageProject, options?: CollageDrawOptions): void {
    this.#files.ready(project).catch(() => {}); // the next drawing tries again
    const g = canvas.getContext('2d');
    if (g) drawCollage(g, project, this.host, options);
  }

  async render(
    project: CollageProject,
    scale: number,
    options?: CollageDrawOptions,
  ): Promise<HTMLCanvasElement> {
    await this.#files.ready(project);
    return renderCollage(project, scale, this.#files, options);
  }

  urlOf(media: string): string | undefined {
    return this.#files.urlOf(media);
  }

  inside(mosaic: MosaicItem): ReturnType<CollageEngine['inside']> {
    const { outline } = mosaic;
    const drawn = outline.kind === 'text' ? { ...outline, font: this.host.family(outline.font) } : outline;
    return cellTest(mosaic, outlineDrawer(drawn));
  }

  textHeight(text: TextItem): number | null {
    this.#measuring ??= new OffscreenCanvas(1, 1).getContext('2d');
    return this.#measuring && textHeight(this.#measuring, text, this.host.family(text.font));
  }

  lookAgain(): void {
    this.#files.lookAgain();
  }

  fontsReady(keys: readonly string[]): Promise<void> {
    return this.#files.fontsReady(keys);
  }

  dispose(): void {
    this.#photos.dispose();
  }
}

/** Draws collages with the photos of the library and the fonts that `sources` finds. */
export const createCollageEngine = (sources: CollageSources): CollageEngine => new Engine(sources);
