import { inject, Injectable, linkedSignal, untracked } from '@angular/core';
import { CollageStudio } from './collage-studio.ts';

/** The panel of the side bar that shows, by its tab; null while none does. A collage without photos opens on its layouts. */
@Injectable({ providedIn: 'root' })
export class OpenCollagePanel {
  readonly #studio = inject(CollageStudio);
  readonly tab = linkedSignal<unknown, string | null>({
    source: this.#studio.designId,
    computation: () => (untracked(this.#studio.project)?.media.length ? 'uploads' : 'layouts'),
  });
}
