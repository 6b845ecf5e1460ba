import { Component, computed, inject, resource, signal } from '@angular/core';
import type { EtsyStatus } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { ConnectionNewsLine } from './connection-news.component.ts';
import { ConnectionNews } from './connection-news.ts';
import { MOMENT } from '../../controls/words-and-numbers/dates.ts';

/** Connects the seller's Etsy shop. They allow it in their own browser; the host keeps what proves it. */
@Component({
  selector: 'pellu-etsy-connection',
  imports: [ConnectionNewsLine],
  templateUrl: './etsy-connection.component.html',
  styleUrl: './connection.css',
})
export class EtsyConnection {
  readonly #platform = inject(PLATFORM_BRIDGE);
  protected readonly etsy = this.#platform.etsy;
  protected readonly news = new ConnectionNews();
  protected readonly status = signal<EtsyStatus | null>(null);
  readonly #addresses = resource({ loader: async () => this.#platform.siteAddresses?.() });
  /** The makers' web site; empty where there is none. */
  protected readonly site = computed(() =>
    this.#addresses.hasValue() ? (this.#addresses.value()?.home ?? '') : '',
  );
  protected readonly byHand =
    'Meanwhile, Products → New Product → Digital product makes a complete Etsy package to upload yourself.';
  protected readonly notYet = computed(() =>
    this.status()?.mode === 'limited'
      ? 'Etsy shop connection is currently in limited testing and is not available for general accounts yet.'
      : 'Etsy shop connection is not available yet.',
  );

  constructor() {
    void this.#refresh();
  }

  async #refresh(): Promise<void> {
    const status = await this.news.read<EtsyStatus>(this.etsy?.status?.());
    if (status) this.status.set(status);
  }

  /** Asks the service itself, whatever it said a moment ago. */
  protected async retry(): Promise<void> {
    const status = await this.news.change<EtsyStatus>(() => this.etsy?.status?.({ fresh: true }), '');
    if (status) this.status.set(status);
  }

  protected async connect(): Promise<void> {
    await this.news.change(() => this.etsy?.connect?.(), 'Connected.');
    await this.#refresh();
  }

  protected async disconnect(connectionId: string): Promise<void> {
    const said = 'Disconnected. Your listings stay on Etsy.';
    const answer = await this.news.change<{ note?: string }>(
      () => this.etsy?.disconnect?.(connectionId),
      said,
    );
    if (answer?.note) this.news.say(answer.note, true);
    await this.#refresh();
  }

  protected when = (time: string | null): string => (time ? MOMENT.format(new Date(time)) : 'Not yet');
}
