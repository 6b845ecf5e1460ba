import { Injectable, signal } from '@angular/core';

/** What became of designs of the library while tabs may hold them. */
export type DesignNews =
  | { kind: 'renamed'; id: string; name: string }
  | { kind: 'gone'; ids: readonly string[] }
  | { kind: 'replaced'; id: string }
  | { kind: 'saved'; id: string }
  /** Another computer has stored it anew: what is open of it here goes on as a design of its own. */
  | { kind: 'apart'; id: string; now: { id: string; name: string } };

/** Carries changes of the library's designs between the library and the tabs that hold them. */
@Injectable({ providedIn: 'root' })
export class DesignRenames {
  readonly #last = signal<{ id: string; name: string } | null>(null);
  readonly #listeners = new Set<(news: DesignNews) => void>();

  /** The latest change of a design's name. */
  readonly last = this.#last.asReadonly();

  /** Hears every piece of news, however fast they follow each other. */
  onNews(listener: (news: DesignNews) => void): void {
    this.#listeners.add(listener);
  }

  renamed(id: string, name: string): void {
    this.#last.set({ id, name });
    this.#tell({ kind: 'renamed', id, name });
  }

  gone(ids: readonly string[]): void {
    this.#tell({ kind: 'gone', ids });
  }

  replaced(id: string): void {
    this.#tell({ kind: 'replaced', id });
  }

  saved(id: string): void {
    this.#tell({ kind: 'saved', id });
  }

  apart(id: string, now: { id: string; name: string }): void {
    this.#tell({ kind: 'apart', id, now });
  }

  #tell(news: DesignNews): void {
    for (const listener of this.#listeners) listener(news);
  }
}
