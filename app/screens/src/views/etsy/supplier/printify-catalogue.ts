import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import type { CatalogueFill, PrintifyCatalogue } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { outcomeOf } from '../outcome.ts';

type Connected<Answer> = Extract<Answer, { connected: true }>;

/** So long typing rests before the catalogue is searched. */
const QUIET_MS = 300;
const NOT_CONNECTED = 'Connect Printify first.';

/** Printify's public catalogue: a search, and the product that was picked in it. */
@Injectable()
export class PrintifyProducts {
  readonly #etsy = inject(PLATFORM_BRIDGE).etsy;
  #timer: ReturnType<typeof setTimeout> | undefined;
  #reading = 0;

  readonly query = signal('');
  readonly isSearching = signal(false);
  readonly found = signal<Connected<PrintifyCatalogue> | null>(null);
  /** Why the catalogue can't be read; empty when it can. */
  readonly closed = signal('');
  readonly picked = signal<Connected<CatalogueFill> | null>(null);
  readonly isReading = signal(false);
  readonly #trouble = signal('');
  readonly trouble = computed(() => this.#trouble() || this.#missing());

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.#timer));
  }

  /** Why the picked product can't be used. */
  readonly #missing = computed(() => {
    const picked = this.picked();
    if (!picked || picked.table) return '';
    return picked.providers.length
      ? 'This print provider lists no variants of it. Choose another print provider.'
      : 'No print provider makes this product now. Choose another one.';
  });

  search(query: string): void {
    this.query.set(query);
    this.#trouble.set('');
    this.found.set(null);
    clearTimeout(this.#timer);
    this.isSearching.set(query.trim() !== '');
    if (query.trim()) this.#timer = setTimeout(() => void this.#search(query), QUIET_MS);
  }

  /** An answer to what is no longer typed is dropped. */
  async #search(query: string): Promise<void> {
    const { answer, trouble } = await outcomeOf(this.#etsy?.supplierPrintifyCatalog?.(query));
    if (query !== this.query()) return;
    this.isSearching.set(false);
    this.#trouble.set(trouble);
    if (!answer) return;
    this.closed.set(answer.connected ? '' : answer.reason || NOT_CONNECTED);
    if (!answer.connected) return;
    this.found.set(answer);
    const named = answer.blueprints.find(({ id }) => String(id) === query.trim());
    if (named && named.id !== this.picked()?.blueprintId) void this.pick(named.id);
  }

  /** Reads a product's variants as one print provider makes them, or the first. The newest pick counts. */
  async pick(blueprintId: number, providerId?: number): Promise<void> {
    const reading = ++this.#reading;
    this.isReading.set(true);
    this.#trouble.set('');
    const asked = this.#etsy?.supplierPrintifyBlueprint?.(blueprintId, providerId);
    const { answer, trouble } = await outcomeOf(asked);
    if (reading !== this.#reading) return;
    this.isReading.set(false);
    this.#trouble.set(trouble);
    if (answer?.connected) this.picked.set(answer);
    else if (answer) this.closed.set(answer.reason || NOT_CONNECTED);
  }

  /** Begins anew with a search. */
  begin(query = ''): void {
    this.#reading += 1;
    this.isReading.set(false);
    this.picked.set(null);
    this.search(query);
  }
}
