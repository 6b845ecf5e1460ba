import { seconds, type MediaEntry, type VideoProject } from '@vantelle/design-format/video/index';
import type { DrawHost, HostPicture } from './host.ts';
import type { MediaHost } from './media-host.ts';
import { shownFiles } from './media/shown-files.ts';
import { SmallCopies, type FileMoment } from './media/small-copies.ts';
import type { SmallPicture } from './media/small-copy.ts';

/** How far round the playhead clips are copied, and in which steps their parts are looked for. */
const REACH = seconds(60);
const STEP = seconds(0.5);

/** Seconds that a clip is read on in no time. */
const NEAR = 0.15;

/** The pictures of one moment, softer than in their files. */
export interface Glance extends DrawHost {
  close(): void;
}

/** Shows moments far from the last one at once, from small copies of the clips. */
export class Glances {
  readonly #host: MediaHost;
  readonly #urlOf: (media: MediaEntry) => string | undefined;
  readonly #copies = new SmallCopies();

  constructor(host: MediaHost, urlOf: (media: MediaEntry) => string | undefined) {
    this.#host = host;
    this.#urlOf = urlOf;
  }

  /** Null where the files themselves are as quick, or nothing has been copied yet. */
  async at(project: VideoProject, ticks: number): Promise<Glance | null> {
    const files = shownFiles(project, ticks);
    const clips = files.filter(({ media }) => media.kind === 'video');
    const isNear = clips.every(({ clip, seconds: time }) => {
      const ahead = time - (this.#host.secondOf(clip.id) ?? Infinity);
      return ahead >= 0 && ahead < NEAR;
    });
    if (isNear) return null;
    // Several clips may show one frame, such as a blurred copy behind the picture.
    const frames = new Map<string, Promise<SmallPicture | null>>();
    const copied = clips.map(async ({ clip, media, seconds: time }) => {
      const url = this.#urlOf(media);
      const key = `${time} ${url}`;
      const frame =
        frames.get(key) ?? (url ? this.#copies.at({ url, seconds: time }) : Promise.resolve(null));
      frames.set(key, frame);
      return [clip.id, await frame] as const;
    });
    const [small, others] = await Promise.all([
      Promise.all(copied),
      this.#host.pictures(files.filter((file) => !clips.includes(file))),
    ]);
    const close = (): void => small.forEach(([, picture]) => picture?.close());
    if (small.some(([, picture]) => !picture)) return (close(), null);
    const shown = new Map<string, HostPicture | null>([...others, ...small]);
    return {
      family: (font) => this.#host.family(font),
      picture: (_media, _ticks, clipId = '') => shown.get(clipId),
      close,
    };
  }

  /** Copies the clips round a moment until `stop` is called. */
  prepare(project: VideoProject, ticks: number): Promise<void> {
    return this.#copies.make(this.#momentsRound(project, ticks));
  }

  stop(): void {
    this.#copies.stop();
  }

  close(): void {
    this.#copies.close();
  }

  *#momentsRound(project: VideoProject, ticks: number): Generator<FileMoment> {
    for (let away = 0; away <= REACH; away += STEP)
      for (const at of new Set([ticks + away, ticks - away])) {
        if (at < 0 || at >= project.duration) continue;
        for (const { media, seconds: time } of shownFiles(project, at)) {
          const url = media.kind === 'video' && this.#urlOf(media);
          if (url) yield { url, seconds: time };
        }
      }
  }
}
