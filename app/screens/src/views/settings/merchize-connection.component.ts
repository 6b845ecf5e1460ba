import { Component, inject, signal } from '@angular/core';
import type { MerchizeStatus } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { ConnectionNewsLine } from './connection-news.component.ts';
import { ConnectionNews } from './connection-news.ts';
import { DAY } from '../../controls/words-and-numbers/dates.ts';

/** Keeps the seller's access to Merchize for later. The token goes to the host once and never comes back. */
@Component({
  selector: 'pellu-merchize-connection',
  imports: [ConnectionNewsLine],
  templateUrl: './merchize-connection.component.html',
  styleUrl: './connection.css',
})
export class MerchizeConnection {
  protected readonly products = inject(PLATFORM_BRIDGE).products;
  protected readonly news = new ConnectionNews();
  protected readonly status = signal<MerchizeStatus | null>(null);

  constructor() {
    void this.#refresh();
  }

  async #refresh(): Promise<void> {
    const status = await this.news.read(this.products?.merchizeStatus?.());
    if (status) this.status.set(status);
  }

  /** The address stays when it is refused, the token never does. */
  protected async save(address: HTMLInputElement, token: HTMLInputElement): Promise<void> {
    const pasted = token.value.trim();
    token.value = '';
    const status = await this.news.change(
      () => this.products?.merchizeSave?.(address.value.trim(), pasted),
      'Saved.',
    );
    if (status) this.status.set(status);
  }

  protected async remove(): Promise<void> {
    await this.news.change(
      () => this.products?.merchizeRemove?.(),
      'Removed from this computer. Delete the token in Merchize too if you no longer need it.',
    );
    await this.#refresh();
  }

  protected day = (time: string): string => DAY.format(new Date(time));
}
