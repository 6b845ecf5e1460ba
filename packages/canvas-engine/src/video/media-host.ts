import { seconds, type MediaEntry, type VideoProject } from '@vantelle/design-format/video/index';
import type { Synthesise } from './generated-sound.ts';
import type { AudioHost, DrawHost, HostPicture, HostSound } from './host.ts';
import { openAnimation } from './media/animation.ts';
import { openClip } from './media/clip-file.ts';
import { LateMoment, type OpenPictureFile } from './media/open-picture.ts';
import { OpenPictures } from './media/open-pictures.ts';
import { OpenSounds } from './media/open-sounds.ts';
import { filesAfter, pixelsFor, shownFiles, type ShownFile } from './media/shown-files.ts';
import { openStill } from './media/still.ts';
import { synthesiseIn, type HiredSynthesiser } from './sound/synthesise-in.ts';

export interface MediaHostOptions {
  /** The font family to draw a font key with. */
  family(font: string): string;
  /** The address of a file; nothing for one that can't be found. */
  urlOf(media: MediaEntry): string | null | undefined;
  /** Canvas pixels to a project pixel; 1 when absent. */
  scale?: number;
  /** Hires a worker that runs `sound-worker.ts`; absent to make generated sounds in the page. */
  worker?(): Worker;
}

const OPENERS: Readonly<Record<string, OpenPictureFile>> = {
  image: openStill,
  gif: openAnimation,
  video: openClip,
};

/** Opening a clip takes a part of a second. */
const SOON = seconds(1.5);

/** The files of a video, each read when a moment first shows or sounds it. */
export class MediaHost implements DrawHost, AudioHost {
  /** The ids of media that can't be found or read. */
  readonly missing = new Set<string>();
  readonly synthesise?: Synthesise;
  readonly #options: MediaHostOptions;
  readonly #open = new OpenPictures();
  readonly #sounds = new OpenSounds();
  readonly #synthesiser?: HiredSynthesiser;
  /** What each clip shows, by its id. */
  #shown = new Map<string, HostPicture | null>();
  #seconds = new Map<string, number>();
  /** The clips that begin soon, whose files have been opened. */
  #ahead = new Set<string>();

  constructor(options: MediaHostOptions) {
    this.#options = options;
    if (!options.worker) return;
    this.#synthesiser = synthesiseIn(options.worker);
    this.synthesise = this.#synthesiser.synthesise;
  }

  family(font: string): string {
    return this.#options.family(font);
  }

  picture(_media: MediaEntry, _ticks: number, clipId = ''): HostPicture | null {
    return this.#shown.get(clipId) ?? null;
  }

  /** The sound of a medium's file; null where it has none or can't be read. */
  sound(media: MediaEntry): Promise<HostSound | null> {
    const url = this.#options.urlOf(media);
    return url ? this.#sounds.take(url) : Promise.resolve(null);
  }

  /** Gets the pictures ready that show at a tick, for drawing right after. */
  async prepare(ticks: number, project: VideoProject): Promise<void> {
    const files = shownFiles(project, ticks);
    this.#seconds = new Map(files.map(({ clip, seconds: time }) => [clip.id, time]));
    this.#shown = await this.pictures(files);
    this.#open.tidy(new Set(this.#seconds.keys()));
  }

  /** What these clips show, by their ids. */
  async pictures(files: readonly ShownFile[]): Promise<Map<string, HostPicture | null>> {
    const busy = new Set(files.map(({ clip }) => clip.id));
    const pictures = files.map(async (file) => [file.clip.id, await this.#pictureOf(file, busy)] as const);
    return new Map(await Promise.all(pictures));
  }

  /** The second of its file at which a clip was read last; nothing when that was a while ago. */
  secondOf(clipId: string): number | undefined {
    return this.#seconds.get(clipId);
  }

  /** Opens what shows soon after a tick, so that playing doesn't wait for it. */
  lookAhead(ticks: number, project: VideoProject): void {
    const files = filesAfter(project, ticks, SOON);
    const busy = new Set([...this.#shown.keys(), ...files.map(({ clip }) => clip.id)]);
    for (const file of files) if (!this.#ahead.has(file.clip.id)) this.#pictureOf(file, busy).catch(() => {}); // it is said when it shows
    this.#ahead = new Set(files.map(({ clip }) => clip.id));
  }

  /** Tries the files of a video anew that couldn't be found or read. */
  lookAgain(media: readonly MediaEntry[]): void {
    this.missing.clear();
    for (const entry of media)
      if (entry.source !== 'generated' && !this.#options.urlOf(entry)) this.missing.add(entry.id);
  }

  dispose(): void {
    this.#open.close();
    this.#sounds.close();
    this.#synthesiser?.dismiss();
    this.#shown.clear();
  }

  async #pictureOf(
    { clip, media, seconds: time }: ShownFile,
    busy: ReadonlySet<string>,
  ): Promise<HostPicture | null> {
    const url = this.#options.urlOf(media);
    const open = OPENERS[media.kind];
    if (this.missing.has(media.id) || !open) return null;
    try {
      if (!url) throw new Error('The file is gone.');
      const pixels = media.kind === 'image' ? pixelsFor(clip, this.#options.scale ?? 1) : 0;
      const file = await this.#open.take(`${url} ${pixels}`, clip.id, busy, () => open(url, pixels));
      return await file.at(time);
    } catch (failure) {
      if (failure instanceof LateMoment) throw failure;
      this.missing.add(media.id);
      return null;
    }
  }
}
