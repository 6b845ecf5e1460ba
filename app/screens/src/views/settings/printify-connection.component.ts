import { Component, computed, inject, output, signal } from '@angular/core';
import { PRINTIFY_READ_SCOPES, type ProviderStatus, type ShopSummary } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { ConnectionNewsLine } from './connection-news.component.ts';
import { ConnectionNews } from './connection-news.ts';
import { DAY } from '../../controls/words-and-numbers/dates.ts';

const CHANNELS: Readonly<Record<string, string>> = { etsy: 'Etsy', disconnected: 'no sales channel' };

/** Connects the seller's Printify account. Its token goes to the host once and never comes back. */
@Component({
  selector: 'pellu-printify-connection',
  imports: [ConnectionNewsLine],
  templateUrl: './printify-connection.component.html',
  styleUrl: './connection.css',
})
export class PrintifyConnection {
  /** Printify has accepted a token just now. */
  readonly connected = output();
  protected readonly products = inject(PLATFORM_BRIDGE).products;
  protected readonly news = new ConnectionNews();
  protected readonly scopes = PRINTIFY_READ_SCOPES;
  protected readonly status = signal<ProviderStatus | null>(null);
  protected readonly shops = signal<readonly ShopSummary[]>([]);
  protected readonly extraScopes = computed(() =>
    (this.status()?.scopes ?? []).filter((scope) => !PRINTIFY_READ_SCOPES.includes(scope)).join(', '),
  );
  /** Why it isn't connected, where there is more to say. */
  protected readonly reason = computed(() => {
    const reason = this.status()?.reason ?? '';
    return /not connected/i.test(reason) ? '' : reason;
  });

  constructor() {
    void this.#refresh();
  }

  async #refresh(): Promise<void> {
    const status = await this.news.read(this.products?.status?.());
    if (!status) return;
    this.status.set(status);
    const shops = status.connected ? await this.news.read(this.products?.shops?.()) : [];
    if (shops) this.shops.set(shops);
  }

  protected async connect(field: HTMLInputElement): Promise<void> {
    const token = field.value.trim();
    field.value = '';
    if (!token) return this.news.say('Paste your Printify token first.', false);
    const answer = await this.news.change(
      () => this.products?.printifyConnectWithToken?.(token),
      'Connected.',
    );
    if (!answer) return;
    await this.#refresh();
    this.connected.emit();
  }

  protected async disconnect(): Promise<void> {
    const said =
      'Disconnected. The token was removed from this computer; revoke it in Printify too if you no longer need it.';
    await this.news.change(() => this.products?.printifyDisconnect?.(), said);
    await this.#refresh();
  }

  protected channel = (name: string): string => CHANNELS[name] ?? name;
  protected day = (time: string): string => DAY.format(new Date(time));
}
