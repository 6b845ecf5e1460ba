import { Injectable } from '@angular/core';

/** One sound is heard at a time, whatever plays it: who begins to play stops the one before. */
@Injectable({ providedIn: 'root' })
export class OneSound {
  #stop: (() => void) | null = null;

  /** `stop` is always the same for one player. */
  begin(stop: () => void): void {
    if (this.#stop !== stop) this.#stop?.();
    this.#stop = stop;
  }
}
