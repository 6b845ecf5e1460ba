import {
  collageLayers,
  collageVideo,
  type CollageProject,
  type DrawnLayer,
} from '@vantelle/design-format/collage/index';
import { momentAt, type FrameRate, type Ticks, type VideoProject } from '@vantelle/design-format/video/index';
import { drawMoment } from '../video/draw.ts';
import type { Context2D, HostPicture } from '../video/host.ts';
import { renderCollage, type CollageAddresses } from './render.ts';

interface FilmRequest extends CollageAddresses {
  id: string;
  fps?: FrameRate;
  /** Canvas pixels to a collage pixel. */
  scale: number;
  /** Keeps the pictures of pages that have been shown, for playing to and fro. */
  keeps?: boolean;
}

/** Pictures of pages are no sharper than this, and no coarser. */
const SHARPEST = 2;
const COARSEST = 0.25;

/** A collage as a video. Pages are cut into pictures when the video comes to them, and let go after that. */
export class CollageFilm {
  readonly video: VideoProject;
  readonly #request: FilmRequest;
  readonly #layers: ReadonlyMap<string, DrawnLayer>;
  readonly #pictures = new Map<string, Promise<HostPicture>>();
  /** The moment that was asked for last. */
  #asked?: Ticks;

  constructor(collage: CollageProject, request: FilmRequest) {
    const { pages, layers } = collageLayers(collage);
    this.#request = request;
    this.#layers = new Map(layers.map((layer) => [layer.ref, layer]));
    this.video = collageVideo(collage, pages, request);
  }

  /** Draws a moment over the whole canvas, unless another one has been asked for by the time its pictures are there. */
  async draw(g: Context2D, ticks: Ticks): Promise<void> {
    this.#asked = ticks;
    const moment = momentAt(this.video, ticks);
    const refs = new Set(this.#refsAt(ticks));
    if (!this.#request.keeps)
      for (const ref of this.#pictures.keys()) if (!refs.has(ref)) this.#pictures.delete(ref);
    const pictures = new Map<string, HostPicture>();
    for (const ref of refs) pictures.set(ref, await this.#picture(ref));
    if (this.#asked !== ticks) return;
    const picture = ({ ref = '' }: { ref?: string }): HostPicture | null => pictures.get(ref) ?? null;
    drawMoment(g, this.video, moment, { family: this.#request.family, picture });
  }

  /** Cuts all pages ahead of time, one after the other; `isOver` ends it. */
  async cutAll(isOver: () => boolean): Promise<void> {
    for (const ref of this.#layers.keys()) {
      if (isOver()) return;
      await this.#picture(ref);
    }
  }

  /** The pictures of clips that last at a tick, whether something of them shows yet or not. */
  #refsAt(ticks: Ticks): string[] {
    const clips = this.video.tracks.flatMap((track) => track.clips);
    const lasting = clips.filter(({ start, duration }) => start <= ticks && ticks < start + duration);
    const used = new Set(lasting.map((clip) => ('media' in clip ? clip.media : '')));
    return this.video.media.filter(({ id }) => used.has(id)).map(({ ref = '' }) => ref);
  }

  #picture(ref: string): Promise<HostPicture> {
    const known = this.#pictures.get(ref) ?? this.#cut(this.#layers.get(ref)!);
    this.#pictures.set(ref, known);
    return known;
  }

  async #cut({ page, transparent, x, y, width, height }: DrawnLayer): Promise<HostPicture> {
    const scale = Math.min(SHARPEST, Math.max(COARSEST, this.#request.scale));
    const area = { x, y, width, height };
    const source = await renderCollage(page, scale, this.#request, { transparent, area });
    return { source, width: source.width, height: source.height };
  }
}
