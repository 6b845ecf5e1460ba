import {
  toSeconds,
  type MediaEntry,
  type VideoClip,
  type VideoProject,
} from '@vantelle/design-format/video/index';
import type { AudioHost } from './host.ts';
import { hasSound, mixAudio } from './mix.ts';
import { limited } from './sound/limiter.ts';

/** Seconds of sound that are mixed at once: few, since playing waits for the first of them. */
export const PART = 2;

/** Parts that are kept for the next time: two minutes of sound. */
const MOST_PARTS = 60;

const HEARD = ['id', 'start', 'duration', 'fadeIn', 'fadeOut', 'media', 'trimIn', 'speed', 'volume', 'loop'];

const canSound = ({ kind }: VideoClip): boolean => kind === 'audio' || kind === 'video';

/** Everything that the sound of a video depends on. */
const soundKey = ({ duration, tracks, media }: VideoProject): string =>
  JSON.stringify([
    duration,
    media.map(({ id, ref, recipe }) => [id, ref, recipe]),
    ...tracks.map(({ muted, hidden, volume, clips }) => [
      ...[muted, hidden, volume],
      JSON.stringify(clips.filter(canSound), HEARD),
    ]),
  ]);

/** The mixed sound of a video, in parts that are made when they are needed. */
export class MixedParts {
  readonly #host: AudioHost;
  /** What the parts lack, by its id. */
  readonly #unheard = new Set<string>();
  readonly #parts = new Map<number, Promise<AudioBuffer | null>>();
  #key = '';
  #isHeard: Promise<boolean> = Promise.resolve(false);

  /** `tell` hears once of each sound that can't be played. */
  constructor(host: AudioHost, tell: (media: MediaEntry) => void) {
    this.#host = {
      sound: (media) => host.sound(media),
      synthesise: host.synthesise,
      unheard: (media) => {
        if (!this.#unheard.has(media.id)) tell(media);
        this.#unheard.add(media.id);
      },
    };
  }

  /** Whether anything can be heard of a video. */
  isHeard(project: VideoProject): Promise<boolean> {
    this.#take(project);
    return this.#isHeard;
  }

  /** A part by its number; null where nothing sounds. */
  part(project: VideoProject, index: number): Promise<AudioBuffer | null> {
    this.#take(project);
    const made = this.#parts.get(index) ?? this.#mix(project, index * PART);
    this.#parts.delete(index);
    this.#parts.set(index, made);
    for (const oldest of [...this.#parts.keys()].slice(0, -MOST_PARTS)) this.#parts.delete(oldest);
    return made;
  }

  #mix(project: VideoProject, start: number): Promise<AudioBuffer | null> {
    const mix = (from: number, length: number) =>
      mixAudio(project, this.#host, { from, until: from + length });
    return limited(mix)(start, Math.min(PART, toSeconds(project.duration) - start));
  }

  /** What couldn't be played may be there again: then all is mixed anew. */
  lookAgain(): void {
    if (this.#unheard.size) this.#key = '';
    this.#unheard.clear();
  }

  #take(project: VideoProject): void {
    const key = soundKey(project);
    if (key === this.#key) return;
    this.#key = key;
    this.#parts.clear();
    this.#isHeard = hasSound(project, this.#host);
  }
}
