import type { Music } from '@vantelle/design-format';
import {
  emptyProject,
  seconds,
  TICKS_PER_SECOND,
  type MediaEntry,
  type SoundClip,
  type VideoProject,
} from '@vantelle/design-format/video/index';
import type { Soundtrack } from '../player/on-screen.ts';
import { MixedParts } from './engine-mix.ts';
import { SoundPlayer } from './engine-sound.ts';
import type { HostSound } from './host.ts';
import { songOf } from './media/song-file.ts';

const ID = 'music';
const MEDIA: MediaEntry = { id: ID, kind: 'audio', source: 'library' };

/** A video of nothing but a song, from one of its seconds on. */
function alone(length: number, from: number): VideoProject {
  const duration = seconds(length);
  const trimIn = from * TICKS_PER_SECOND;
  const clip: SoundClip = {
    kind: 'audio',
    id: ID,
    media: ID,
    start: 0,
    duration,
    trimIn,
    speed: 1,
    volume: 1,
  };
  const track = { id: ID, kind: 'audio', name: '', locked: false, hidden: false, muted: false } as const;
  return {
    ...emptyProject({ id: ID, name: '' }),
    duration,
    media: [MEDIA],
    tracks: [{ ...track, volume: 1, clips: [clip] }],
  };
}

/** The music of a design that plays for so many seconds. `unheard` hears when it can't be played. */
export class DesignMusic implements Soundtrack {
  readonly #film: VideoProject;
  readonly #player: SoundPlayer;

  constructor({ url, start_time }: Music, length: number, unheard: () => void) {
    this.#film = alone(length, Math.max(0, Number(start_time) || 0));
    let song: Promise<HostSound> | undefined;
    const sound = async (): Promise<HostSound> => {
      try {
        return await (song ??= songOf(url));
      } catch (failure) {
        // The next play tries it again.
        song = undefined;
        throw failure;
      }
    };
    this.#player = new SoundPlayer(new MixedParts({ sound }, unheard), unheard);
  }

  async play(from: number): Promise<(() => number) | null> {
    const request = { ready: Promise.resolve(), isSilent: false };
    const clock = await this.#player.play(this.#film, from * TICKS_PER_SECOND, request);
    return clock && (() => clock() / TICKS_PER_SECOND);
  }

  stop(): void {
    this.#player.stop();
  }

  dispose(): void {
    this.#player.dispose();
  }
}
