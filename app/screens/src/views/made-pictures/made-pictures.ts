import { inject, Injectable } from '@angular/core';
import type { MadePicture } from '@vantelle/host-bridge';
import { OpenWorks } from '../../services/open-work/open-works.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';

/** Tells which pictures and films show a design as it was before. */
@Injectable({ providedIn: 'root' })
export class MadePictures {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #works = inject(OpenWorks);

  /** Those in which something was changed since: their design, or another one that shows there. */
  async changed(made: readonly MadePicture[]): Promise<readonly MadePicture[]> {
    const { mockupDesignMarks } = this.#platform;
    if (!made.length || !mockupDesignMarks) return [];
    for (const design of new Set(made.flatMap(({ shows }) => shows)))
      await this.#works.bringDesignUpToDate(design);
    const marks = await mockupDesignMarks(made.map(({ from }) => from));
    return made.filter(({ from }, place) => marks[place] && marks[place] !== from.mark);
  }
}
