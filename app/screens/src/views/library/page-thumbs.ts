import { inject, Injectable, signal } from '@angular/core';
import type { LibraryRow } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';

/** Pictures of the pages of stored designs, each drawn once: a redrawn cover has a new address, and asks anew. */
@Injectable({ providedIn: 'root' })
export class PageThumbs {
  readonly #draw = inject(PLATFORM_BRIDGE).pageThumbnail;
  readonly #drawn = signal<ReadonlyMap<string, string | null>>(new Map());
  readonly #asked = new Set<string>();

  /** The address of a page's picture, counted from 1; null while it is drawn, and when that fails. */
  of(design: Pick<LibraryRow, 'id' | 'cover'> | null, page: number): string | null {
    if (!design) return null;
    const { id, cover } = design;
    if ((page <= 1 && cover) || !this.#draw) return cover;
    const key = `${id}:${page}:${cover ?? ''}`;
    if (!this.#asked.has(key)) {
      this.#asked.add(key);
      const keep = (picture: string | null): void =>
        this.#drawn.update((drawn) => new Map(drawn).set(key, picture || null));
      this.#draw(id, page).then(keep, () => keep(null));
    }
    return this.#drawn().get(key) ?? null;
  }
}
