import { inject, Injectable, signal } from '@angular/core';
import { ipcMessage, refused, type ProductList } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';

/** Everything that is for sale, as it was read last: it shows at once while it is read again. */
@Injectable({ providedIn: 'root' })
export class SoldList {
  readonly #products = inject(PLATFORM_BRIDGE).products;
  readonly #list = signal<ProductList | null>(null);
  readonly #trouble = signal('');
  /** Null until it has been read. */
  readonly list = this.#list.asReadonly();
  /** Why it couldn't be read; empty when it could. */
  readonly trouble = this.#trouble.asReadonly();

  constructor() {
    // What was just edited gets its new picture while people look at what they sell.
    inject(PLATFORM_BRIDGE).onCoverDrawn?.(({ id }) => {
      const isSold = this.#list()?.products.some(({ designs }) =>
        designs.some(({ designId }) => designId === id),
      );
      if (isSold) void this.read();
    });
  }

  async read(): Promise<void> {
    const answer = await this.#products?.list?.().catch((failure) => ipcMessage(failure));
    if (typeof answer === 'string') return this.#trouble.set(answer);
    if (refused(answer)) return this.#trouble.set(answer.error.message);
    this.#trouble.set('');
    if (answer) this.#list.set(answer);
  }
}
