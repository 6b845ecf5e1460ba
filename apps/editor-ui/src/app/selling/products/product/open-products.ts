import { inject, Injectable, Injector, runInInjectionContext } from '@angular/core';
import { OpenProduct } from './open-product.ts';

/** The products whose pages were opened. What was typed on one waits there for the seller's return. */
@Injectable({ providedIn: 'root' })
export class OpenProducts {
  readonly #injector = inject(Injector);
  readonly #open = new Map<string, OpenProduct>();

  of(id: string): OpenProduct {
    const open = this.#open.get(id) ?? runInInjectionContext(this.#injector, () => new OpenProduct(id));
    this.#open.set(id, open);
    return open;
  }

  forget(id: string): void {
    this.#open.delete(id);
  }
}
