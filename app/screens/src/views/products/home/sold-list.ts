import { inject, Injectable, signal } from '@angular/core';
import { ipcMessage, refused, type ProductList } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { outcomeOf } from '../../etsy/outcome.ts';

/** Everything that is for sale, as it was read last: it shows at once while it is read again. */
@Injectable({ providedIn: 'root' })
export class SoldList {
  readonly #products = inject(PLATFORM_BRIDGE).products;
  readonly #etsy = inject(PLATFORM_BRIDGE).etsy;
  readonly #list = signal<ProductList | null>(null);
  readonly #trouble = signal('');
  /** Null until it has been read. */
  readonly list = this.#list.asReadonly();
  /** Why it couldn't be read; empty when it could. */
  readonly trouble = this.#trouble.asReadonly();
  /** When the seller's shop last told what buyers see, if it doesn't now. */
  readonly seenAt = signal('');

  constructor() {
    // What was just edited gets its new picture while people look at what they sell.
    inject(PLATFORM_BRIDGE).onCoverDrawn?.(({ id }) => {
      const isSold = this.#list()?.products.some(({ designs }) =>
        designs.some(({ designId }) => designId === id),
      );
      if (isSold) void this.read();
    });
  }

  /** Shows what is known, and then what the seller's shop itself says of it. */
  async look(): Promise<void> {
    await this.read();
    const { answer } = await outcomeOf(this.#etsy?.lookAtShops?.());
    this.seenAt.set(answer?.seenAt ?? '');
    if (answer && !answer.seenAt) await this.read();
  }

  async read(): Promise<void> {
    const answer = await this.#products?.list?.().catch((failure) => ipcMessage(failure));
    if (typeof answer === 'string') return this.#trouble.set(answer);
    if (refused(answer)) return this.#trouble.set(answer.error.message);
    this.#trouble.set('');
    if (answer) this.#list.set(answer);
  }
}
