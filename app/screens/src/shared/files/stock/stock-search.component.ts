import { Component, computed, inject, input, linkedSignal, output, signal, type OnInit } from '@angular/core';
import type { StockHit, StockKind, StockStatus } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { FindBar } from '../../../controls/lists/find-bar.component.ts';
import { lasting } from '../../../controls/timing/lasting.ts';
import { StickUnder } from '../../../controls/panels/stick-under.ts';
import { PixabayKey } from './pixabay-key.component.ts';
import { StockHitTile } from './stock-hit.component.ts';
import { StockResults } from './stock-results.ts';
import { resultsLine, STOCK_KINDS } from './stock-words.ts';

/** How long the typing rests before it is searched for. */
const REST_MS = 500;

/** Finds free pictures and clips. Whoever shows it adds the one that the person picks. */
@Component({
  selector: 'pellu-stock-search',
  imports: [FindBar, PixabayKey, StickUnder, StockHitTile],
  templateUrl: './stock-search.component.html',
  styleUrl: './stock-search.component.css',
})
export class StockSearch implements OnInit {
  readonly #platform = inject(PLATFORM_BRIDGE);
  /** The kinds on offer; it begins with the first. */
  readonly kinds = input<readonly StockKind[]>(['photo']);
  /** Words to begin with. */
  readonly start = input('');
  /** The id of the hit that is being added. */
  readonly adding = input<number | null>(null);
  readonly pick = output<StockHit>();

  protected readonly results = new StockResults();
  /** Whether a search can be made; null until the host has answered. */
  protected readonly ready = signal<boolean | null>(null);
  protected readonly q = linkedSignal(() => this.start().trim());
  protected readonly kind = linkedSignal(() => this.kinds()[0] ?? 'photo');
  protected readonly names = STOCK_KINDS;
  protected readonly waiting = lasting(this.results.loading);
  protected readonly needsKey = computed(() => ['busy', 'key'].includes(this.results.refusal()?.code ?? ''));
  protected readonly what = computed(() => {
    const shown = this.results.shown();
    const isCurrent = shown && !this.results.refusal() && this.results.hits().length;
    return isCurrent ? resultsLine(shown.kind, shown.words, shown.total) : '';
  });
  #rest: ReturnType<typeof setTimeout> | undefined;

  async ngOnInit(): Promise<void> {
    const { stockSearch, stockStatus } = this.#platform;
    const status = stockSearch && (await stockStatus?.().catch(() => null));
    this.ready.set(status?.pixabay ?? false);
    if (this.ready()) this.now();
  }

  protected typed(text: string): void {
    this.q.set(text);
    clearTimeout(this.#rest);
    this.#rest = setTimeout(() => this.now(), REST_MS);
  }

  /** Searches at once. */
  protected now(): void {
    clearTimeout(this.#rest);
    void this.results.search(this.q(), this.kind());
  }

  protected choose(kind: StockKind): void {
    this.kind.set(kind);
    this.now();
  }

  /** A new key is tried at once. */
  protected rekeyed({ pixabay }: StockStatus): void {
    this.ready.set(pixabay);
    if (pixabay) this.now();
  }
}
