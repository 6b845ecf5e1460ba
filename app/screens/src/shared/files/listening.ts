import { inject, Injectable, signal, type OnDestroy } from '@angular/core';
import { NowPlaying } from '../../services/window/now-playing.ts';

/** Lets people listen to a sound. Provided by a screen, it falls silent with that screen. */
@Injectable()
export class Listening implements OnDestroy {
  readonly #nowPlaying = inject(NowPlaying);
  readonly #playing = signal<string | null>(null);
  readonly #error = signal('');
  #player: HTMLAudioElement | null = null;

  /** The hash of the sound that plays. */
  readonly playing = this.#playing.asReadonly();
  /** Why the last sound didn't play. */
  readonly error = this.#error.asReadonly();

  /** Plays a sound in place of any other; the one that plays already stops. */
  toggle(hash: string, url: string, name: string): void {
    const isPlaying = this.#playing() === hash;
    this.stop();
    this.#error.set('');
    if (!isPlaying) this.#start(hash, new Audio(url), () => this.#error.set(`Could not play ${name}`));
  }

  readonly stop = (): void => {
    const player = this.#player;
    this.#player = null;
    this.#playing.set(null);
    player?.pause();
    player?.removeAttribute('src');
  };

  ngOnDestroy(): void {
    this.stop();
  }

  #start(hash: string, player: HTMLAudioElement, failed: () => void): void {
    // A player that was stopped for another reports that too.
    const end = (tell?: () => void): void => {
      if (player !== this.#player) return;
      this.stop();
      tell?.();
    };
    player.onended = () => end();
    player.onerror = () => end(failed);
    this.#nowPlaying.begin(this.stop);
    this.#player = player;
    this.#playing.set(hash);
    player.play().catch(() => end(failed));
  }
}
