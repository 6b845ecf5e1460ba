import { inject, Injectable, Injector } from '@angular/core';
import type { DrawnAgain, MadePicture } from '@vantelle/host-bridge';
import { OpenWorks } from '../../services/open-work/open-works.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';

/** Tells which pictures show a design as it was before, and draws them again. */
@Injectable({ providedIn: 'root' })
export class MadePictures {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #works = inject(OpenWorks);
  readonly #injector = inject(Injector);

  /** Those whose design was changed since. */
  async changed(made: readonly MadePicture[]): Promise<readonly MadePicture[]> {
    const { mockupDesignMarks } = this.#platform;
    if (!made.length || !mockupDesignMarks) return [];
    for (const design of new Set(made.map(({ from }) => from.design)))
      await this.#works.bringDesignUpToDate(design);
    const marks = await mockupDesignMarks(made.map(({ from }) => from));
    return made.filter(({ from }, place) => marks[place] && marks[place] !== from.mark);
  }

  /** What the host needs to make a picture again: a mockup as it looks now. Pages it draws itself. */
  async draw({ from, mockup }: MadePicture): Promise<DrawnAgain | undefined> {
    if (!mockup) return undefined;
    const { MockupsAgain } = await import('../mockups/index.ts');
    return this.#injector.get(MockupsAgain).draw(from, mockup);
  }
}
