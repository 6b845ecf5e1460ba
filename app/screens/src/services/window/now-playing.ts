import { Injectable } from '@angular/core';

/**
 * Knows what plays: a film, a sound that somebody listens to, a preview. Whoever begins ends what played before; so do an
 * export, and leaving the view or the document.
 */
@Injectable({ providedIn: 'root' })
export class NowPlaying {
  #end: (() => void) | null = null;

  /** `end` is always the same for one player. It may run when that has ended by itself. */
  begin(end: () => void): void {
    if (this.#end !== end) this.end();
    this.#end = end;
  }

  /** Ends whatever plays: something else wants the person's ears, or all of the computer. */
  end(): void {
    const end = this.#end;
    this.#end = null;
    end?.();
  }
}
