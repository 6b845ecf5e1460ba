import { Injectable, signal } from '@angular/core';

/** What became of a design of the library while tabs may hold it. */
export type DesignNews =
  | { kind: 'renamed'; id: string; name: string }
  | { kind: 'gone'; ids: readonly string[] }
  | { kind: 'replaced'; id: string };

/** Carries changes of the library's designs to the tabs that hold them. */
@Injectable({ providedIn: 'root' })
export class DesignRenames {
  readonly #last = signal<{ id: string; name: string } | null>(null);
  readonly #news = signal<DesignNews | null>(null);

  /** The latest change of a design's name. */
  readonly last = this.#last.asReadonly();
  readonly news = this.#news.asReadonly();

  renamed(id: string, name: string): void {
    this.#last.set({ id, name });
    this.#news.set({ kind: 'renamed', id, name });
  }

  gone(ids: readonly string[]): void {
    this.#news.set({ kind: 'gone', ids });
  }

  replaced(id: string): void {
    this.#news.set({ kind: 'replaced', id });
  }
}
