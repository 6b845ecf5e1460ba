import { DestroyRef, inject, signal } from '@angular/core';

/** Plays one sound at a time for trying. It falls silent with its panel. */
export class Listening {
  readonly #playing = signal<string | null>(null);
  #player: HTMLAudioElement | null = null;

  /** The hash of the sound that plays. */
  readonly playing = this.#playing.asReadonly();

  constructor() {
    inject(DestroyRef).onDestroy(() => this.stop());
  }

  /** Plays a sound in place of any other; `failed` hears when it can't be played. */
  start({ hash, url }: { hash: string; url: string }, failed: () => void): void {
    this.stop();
    const player = new Audio(url);
    // A player that was stopped for another reports that too.
    const end = (tell?: () => void): void => {
      if (player !== this.#player) return;
      this.stop();
      tell?.();
    };
    player.onended = () => end();
    player.onerror = () => end(failed);
    this.#player = player;
    this.#playing.set(hash);
    player.play().catch(() => end(failed));
  }

  stop(): void {
    const player = this.#player;
    this.#player = null;
    this.#playing.set(null);
    player?.pause();
    player?.removeAttribute('src');
  }
}
