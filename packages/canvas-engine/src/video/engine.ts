import type { TextClip, Ticks, VideoProject } from '@vantelle/design-format/video/index';
import { drawAt, fittingSize, textHeight } from './draw.ts';
import { EngineFiles } from './engine-files.ts';
import { MixedParts } from './engine-mix.ts';
import { SoundPlayer } from './engine-sound.ts';
import type { VideoClock, VideoEngine, VideoSources } from './engine-types.ts';
import type { Context2D } from './host.ts';

/** Milliseconds without another moment after which the picture gets sharp, and clips are copied. */
const REST = 120;

const unplayable = (name?: string): string =>
  `${name ? `“${name}”` : 'A sound'} can’t be played, so the video plays without it. Replace it, or add its file again.`;

class Engine implements VideoEngine {
  readonly #sources: VideoSources;
  #files: EngineFiles;
  #sound: SoundPlayer;
  #measuring?: Context2D | null;
  /** The newest moment that was asked for on each canvas. */
  readonly #newest = new WeakMap<HTMLCanvasElement, object>();
  /** Pictures are drawn one after the other: each has the files at its own moment. */
  #drawing: Promise<unknown> = Promise.resolve();
  #turn = {};
  #resting?: ReturnType<typeof setTimeout>;

  constructor(sources: VideoSources) {
    this.#sources = sources;
    this.#files = new EngineFiles(sources);
    this.#sound = this.#newSound();
  }

  get missing(): ReadonlySet<string> {
    return this.#files.host.missing;
  }

  lookAgain(): void {
    this.#files.lookAgain();
  }

  ready(project: VideoProject): Promise<void> {
    return this.#files.ready(project);
  }

  draw(canvas: HTMLCanvasElement, project: VideoProject, ticks: number): Promise<void> {
    return this.drawWith(project, canvas, project, ticks);
  }

  async show(canvas: HTMLCanvasElement, project: VideoProject, ticks: number): Promise<void> {
    const turn = this.#stir();
    const moment = {};
    this.#newest.set(canvas, moment);
    await this.ready(project);
    const glance = await this.#files.glances.at(project, ticks).catch(() => null);
    const g = canvas.getContext('2d');
    const isNewest = this.#newest.get(canvas) === moment;
    if (glance && g && isNewest) drawAt(g, project, ticks, glance);
    glance?.close();
    if (!isNewest) return;
    if (!glance) await this.draw(canvas, project, ticks);
    this.#rest(turn, async () => {
      if (glance) await this.draw(canvas, project, ticks);
      this.#rest(turn, () => this.#files.glances.prepare(project, ticks));
    });
  }

  async drawWith(
    loaded: VideoProject,
    canvas: HTMLCanvasElement,
    project: VideoProject,
    ticks: number,
  ): Promise<void> {
    const moment = {};
    this.#newest.set(canvas, moment);
    await this.ready(loaded);
    const drawing = this.#drawing.then(async () => {
      const isNewest = (): boolean => this.#newest.get(canvas) === moment;
      if (isNewest()) await this.#drawNow(canvas, project, ticks, isNewest);
    });
    this.#drawing = drawing.catch(() => {});
    return drawing;
  }

  textHeight(clip: TextClip): number | null {
    return this.#measure((g, family) => textHeight(g, clip, family(clip.font)));
  }

  fittingSize(clip: TextClip, height: number): number | null {
    return this.#measure((g, family) => fittingSize(g, clip, family(clip.font), height));
  }

  #measure(read: (g: Context2D, family: (font: string) => string) => number): number | null {
    if (!this.#files.isLoaded) return null;
    this.#measuring ??= new OffscreenCanvas(1, 1).getContext('2d');
    return this.#measuring && read(this.#measuring, (font) => this.#files.host.family(font));
  }

  play(project: VideoProject, from: Ticks, silent = false): Promise<VideoClock | null> {
    this.#stir();
    return this.#sound.play(project, from, { ready: this.ready(project), isSilent: silent });
  }

  stop(): void {
    this.#sound.stop();
  }

  dispose(): void {
    this.#stir();
    this.#sound.dispose();
    this.#files.close();
    this.#files = new EngineFiles(this.#sources);
    this.#sound = this.#newSound();
  }

  #newSound(): SoundPlayer {
    const tell = (problem: string): void => this.#sources.unheard?.(problem);
    const parts = new MixedParts(this.#files.host, ({ name }) => tell(unplayable(name)));
    return new SoundPlayer(parts, () => tell('The sound ended too soon. Play the video again to hear it.'));
  }

  /** Does something once nobody has moved on for a while. */
  #rest(turn: object, then: () => Promise<void>): void {
    if (this.#turn !== turn) return;
    this.#resting = setTimeout(() => void then().catch(() => {}), REST);
  }

  /** Something is to be done at once: what can wait does. */
  #stir(): object {
    clearTimeout(this.#resting);
    this.#files.glances.stop();
    return (this.#turn = {});
  }

  async #drawNow(
    canvas: HTMLCanvasElement,
    project: VideoProject,
    ticks: number,
    isNewest: () => boolean,
  ): Promise<void> {
    const { host } = this.#files;
    await host.prepare(ticks, project);
    const g = canvas.getContext('2d');
    if (g && isNewest()) drawAt(g, project, ticks, host);
    host.lookAhead(ticks, project);
  }
}

/** An engine for one open video. */
export const createVideoEngine = (sources: VideoSources): VideoEngine => new Engine(sources);
