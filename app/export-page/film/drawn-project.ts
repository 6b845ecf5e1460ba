import {
  drawAt,
  hasSound,
  MediaHost,
  mixAudio,
  type AudioHost,
  type HostSound,
} from '@vantelle/canvas-engine/video/index';
import type { Size } from '@vantelle/design-format';
import { fontFamily } from '@vantelle/design-format/video/font-family';
import type { MediaEntry, VideoProject } from '@vantelle/design-format/video/index';
import { registerFonts, type FontUrls } from '../document-fonts.ts';
import { fileAddress } from '../file-address.ts';
import { SOUND_RATE, type FilmSound } from './film-kind.ts';
import { surface } from './surface.ts';

/** A video whose media have addresses in place of package paths. */
export interface LoadedProject {
  project: VideoProject;
  fontUrls: FontUrls;
}

const urlOf = ({ ref }: MediaEntry): string | undefined => fileAddress(ref);

const gone = ({ media }: VideoProject, id: string): Error => {
  const name = media.find((entry) => entry.id === id)?.name ?? 'A file';
  return new Error(`${name} can’t be read. Replace it in the video, then export it again.`);
};

/** Draws the moments of a video for files. One that lacks a picture fails: nobody looks at every frame. */
export class DrawnProject {
  readonly canvas: HTMLCanvasElement;
  readonly #project: VideoProject;
  readonly #host: MediaHost;

  constructor(project: VideoProject, size: Size) {
    this.#project = project;
    this.canvas = surface(size);
    this.#host = new MediaHost({ family: fontFamily, urlOf, scale: size.width / project.width });
  }

  static async open({ project, fontUrls }: LoadedProject, size: Size): Promise<DrawnProject> {
    await registerFonts(fontUrls);
    return new DrawnProject(project, size);
  }

  async draw(ticks: number): Promise<void> {
    await this.#host.prepare(ticks, this.#project);
    for (const id of this.#host.missing) throw gone(this.#project, id);
    drawAt(this.canvas.getContext('2d')!, this.#project, ticks, this.#host);
  }

  close(): void {
    this.#host.dispose();
  }
}

/** Stands for a sound that can't be read: the film fails when it is to be heard. */
const unreadable = (failure: Error): HostSound => ({
  seconds: Infinity,
  part: () => Promise.reject(failure),
});

/** Says which file it was when one can't be read any more. */
const named = ({ seconds, part }: HostSound, failure: () => Error): HostSound => ({
  seconds,
  part: (...stretch) =>
    part(...stretch).catch((cause: unknown) => {
      throw Object.assign(failure(), { cause });
    }),
});

const silence = (seconds: number): AudioBuffer =>
  new AudioBuffer({
    length: Math.round(seconds * SOUND_RATE),
    numberOfChannels: 2,
    sampleRate: SOUND_RATE,
  });

/** What is heard of a video; null for a silent one. Clips may be silent, sound files may not. */
export async function projectSound(project: VideoProject): Promise<FilmSound | null> {
  const files = new MediaHost({ family: fontFamily, urlOf });
  const host: AudioHost = {
    sound: async (media) => {
      const sound = await files.sound(media);
      if (sound) return named(sound, () => gone(project, media.id));
      return media.kind === 'audio' ? unreadable(gone(project, media.id)) : null;
    },
  };
  if (!(await hasSound(project, host))) return null;
  return async (from, seconds) =>
    (await mixAudio(project, host, { from, until: from + seconds })) ?? silence(seconds);
}
