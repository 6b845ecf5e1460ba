import { computed, Injectable, signal } from '@angular/core';
import type { Piece } from './piece.ts';

export type Art = typeof import('@vantelle/artwork');

/** The shapes, stickers and icons that come with the application. They are loaded when they are first needed. */
@Injectable({ providedIn: 'root' })
export class DrawingCatalogue {
  readonly #art = signal<Art | null>(null);
  readonly art = this.#art.asReadonly();
  readonly canReplace = signal(false).asReadonly();
  readonly tabs = computed(() => {
    const art = this.#art();
    return (art?.artTabs() ?? []).map((tab) => ({
      ...tab,
      groups: tab.groups.map((group) => ({ ...group, keys: group.keys.filter(art!.isPicture) })),
    }));
  });

  /** The tab that people looked at last: panels come and go. */
  readonly shownTab = signal('shapes');

  async ready(): Promise<Art> {
    // Browsers keep what has come, and ask again for what hasn't.
    const art = await import('@vantelle/artwork');
    this.#art.set(art);
    return art;
  }

  find(key: string): Piece | null {
    const found = this.#art()?.artPicture(key);
    return found ? { ...found, key } : null;
  }

  search(typed: string): readonly string[] {
    const art = this.#art();
    return art?.searchPieces(this.tabs(), typed).filter(art.isPicture) ?? [];
  }
}
