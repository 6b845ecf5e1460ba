import { inject, Injectable } from '@angular/core';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { studiosOn } from '../studios/index.ts';

/** Which ways to a new design this window has. */
@Injectable({ providedIn: 'root' })
export class Offered {
  readonly #host = inject(PLATFORM_BRIDGE);

  readonly canCreate = Boolean(this.#host.createDesign);
  readonly canImport = Boolean(this.#host.importDesigns);
  readonly canReadRecipes = Boolean(this.#host.recipes);
  /** Where else than in the editor documents are made. */
  readonly studios = studiosOn(this.#host);
}
