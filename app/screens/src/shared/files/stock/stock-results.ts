import { inject, signal } from '@angular/core';
import { ipcMessage, type StockErrorCode, type StockHit, type StockKind } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';

/** The service hands out no more pages of one search, each of so many hits. */
const LAST_PAGE = 20;
const PAGE = 30;

interface Asked {
  words: string;
  kind: StockKind;
  /** Counted from 1. */
  page: number;
}

const keyOf = ({ kind, id }: StockHit): string => `${kind}:${id}`;

/** Searches the stock-photo service through the host. Of several searches only the latest reaches the screen. */
export class StockResults {
  readonly #search = inject(PLATFORM_BRIDGE).stockSearch;
  readonly #hits = signal<readonly StockHit[]>([]);
  readonly #shown = signal<(Asked & { total: number }) | null>(null);
  readonly #loading = signal(false);
  readonly #refusal = signal<{ message: string; code: StockErrorCode | null } | null>(null);
  #asking = 0;
  #asked: Asked | null = null;

  readonly hits = this.#hits.asReadonly();
  /** What the answer on screen was asked for; null before the first one. */
  readonly shown = this.#shown.asReadonly();
  readonly loading = this.#loading.asReadonly();
  readonly refusal = this.#refusal.asReadonly();

  hasMore(): boolean {
    const { total = 0, page = 0 } = this.#shown() ?? {};
    return page < LAST_PAGE && page * PAGE < total;
  }

  /** Looks for words; a search whose first page is on screen already isn't asked again. */
  async search(typed: string, kind: StockKind): Promise<void> {
    const words = typed.trim().replace(/\s+/g, ' ');
    const shown = this.#shown();
    const isShown = shown?.words === words && shown.kind === kind && shown.page === 1;
    if (isShown && this.#hits().length && !this.#refusal() && !this.#loading()) return;
    await this.#ask({ words, kind, page: 1 }, []);
  }

  /** Adds the next page to what is on screen. */
  async more(): Promise<void> {
    const shown = this.#shown();
    if (shown && !this.#loading()) await this.#ask({ ...shown, page: shown.page + 1 }, this.#hits());
  }

  /** Asks afresh after a refusal, for the last page that was answered. */
  async again(): Promise<void> {
    const { words, kind } = this.#asked!;
    await this.#ask({ words, kind, page: this.#shown()?.page ?? 1 }, []);
  }

  /** The answer joins the hits that are to stay on screen. */
  async #ask(asked: Asked, staying: readonly StockHit[]): Promise<void> {
    if (!this.#search) return;
    const number = ++this.#asking;
    const { words, kind, page } = (this.#asked = asked);
    this.#loading.set(true);
    this.#refusal.set(null);
    this.#hits.set(staying);
    const answer = await this.#search({ q: words, kind, page }).catch((failure: unknown) => ({
      ok: false as const,
      code: null,
      message: ipcMessage(failure),
    }));
    if (number !== this.#asking) return;
    this.#loading.set(false);
    if (!answer.ok) return this.#refusal.set({ message: answer.message, code: answer.code });
    // The service's pages may overlap.
    const known = new Set(staying.map(keyOf));
    this.#hits.set([...staying, ...answer.hits.filter((hit) => !known.has(keyOf(hit)))]);
    this.#shown.set({ words, kind, total: answer.total, page: answer.page });
  }
}
