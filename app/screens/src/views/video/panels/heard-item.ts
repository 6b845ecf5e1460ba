import { inject, Injectable, signal, type OnDestroy } from '@angular/core';
import { emptyProject, seconds, type VideoProject } from '@vantelle/design-format/video/index';
import { NowPlaying } from '../../../services/window/now-playing.ts';
import { VideoEngines } from '../../../shared/studio/items/engine/video-engines.ts';
import type { StudioItem } from '../../../shared/studio/items/studio-item.ts';

/** As many seconds of a piece tell what it is like. */
const TASTE = 6;

/** A video of nothing but the sound. */
function alone(item: StudioItem): VideoProject {
  const blank = emptyProject({ id: 'heard', name: item.name, aspectRatio: '1:1' });
  const clip = item.make(blank, 'heard', 0);
  const track = {
    id: 'heard',
    kind: item.track,
    name: '',
    locked: false,
    hidden: false,
    muted: false,
    volume: 1,
  };
  return {
    ...blank,
    duration: seconds(item.seconds),
    media: item.media ? [item.media] : [],
    tracks: [{ ...track, clips: [clip] }],
  };
}

/** Lets one generated sound be heard at a time. Provided by a panel, it falls silent with that panel. */
@Injectable()
export class HeardItem implements OnDestroy {
  readonly #engine = inject(VideoEngines).create();
  readonly #nowPlaying = inject(NowPlaying);
  readonly id = signal<string | null>(null);
  #end?: ReturnType<typeof setTimeout>;

  /** Plays a sound in place of any other; the one that is heard stops. */
  async toggle(item: StudioItem): Promise<void> {
    const isHeard = this.id() === item.id;
    this.stop();
    if (isHeard) return;
    this.#nowPlaying.begin(this.stop);
    this.id.set(item.id);
    const clock = await this.#engine.play(alone(item), 0).catch(() => null);
    if (this.id() !== item.id) return;
    if (clock) this.#end = setTimeout(() => this.stop(), Math.min(item.seconds, TASTE) * 1000);
    else this.stop();
  }

  readonly stop = (): void => {
    clearTimeout(this.#end);
    this.id.set(null);
    this.#engine.stop();
  };

  ngOnDestroy(): void {
    this.stop();
    this.#engine.dispose();
  }
}
