import { inject, Injectable, Injector, runInInjectionContext } from '@angular/core';
import { SaveQueue } from '../../../services/open-work/save-queue.ts';
import { OpenWorks } from '../../../services/open-work/open-works.ts';
import { WindowState } from '../../../services/window/window-state.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { handOver } from '../../../controls/fields/hand-over.ts';
import { ProductsNav } from '../products-nav.ts';
import { OpenProduct } from './open-product.ts';
import { TYPED_PARTS, type TypedPart } from './typed-parts.ts';

/** The products whose pages were opened. What was typed on one waits there for the seller's return. */
@Injectable({ providedIn: 'root' })
export class OpenProducts {
  readonly #injector = inject(Injector);
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #state = inject(WindowState);
  readonly #nav = inject(ProductsNav);
  readonly #queue = inject(SaveQueue);
  readonly #open = new Map<string, OpenProduct>();

  constructor() {
    inject(OpenWorks).askAbout({
      view: 'products',
      // A field tells its words when it is left.
      finish: () => this.#state.view() === 'products' && handOver(),
      isUnsaved: () => [...this.#open.values()].some((open) => this.#isUnsaved(open)),
      close: () => this.#close(),
    });
  }

  of(id: string): OpenProduct {
    const open = this.#open.get(id) ?? runInInjectionContext(this.#injector, () => new OpenProduct(id));
    this.#open.set(id, open);
    return open;
  }

  forget(id: string): void {
    this.#open.delete(id);
  }

  #isUnsaved = (open: OpenProduct): boolean => this.#queue.isSaving(open.id) || typedParts(open).length > 0;

  async #close(): Promise<boolean> {
    for (const open of this.#open.values()) if (!(await this.#mayClose(open))) return false;
    return true;
  }

  /** Whether nothing of a product is lost that the seller wants to keep; else its page shows what isn't stored. */
  async #mayClose(open: OpenProduct): Promise<boolean> {
    await this.#queue.whenSaved(open.id);
    const name = open.product()?.name ?? '';
    const choice = typedParts(open).length ? await this.#platform.askUnsaved?.(name) : 'discard';
    if (choice === 'save') await this.#save(open);
    else if (choice !== 'cancel') open.forgetTyped();
    const [left] = typedParts(open);
    if (left) this.#nav.open(open.id, left.tab);
    return !left;
  }

  /** Stores all that can be stored as it was typed. */
  async #save(open: OpenProduct): Promise<void> {
    for (const part of typedParts(open))
      if (part.isFine(open.fields()!) && !(await part.save(open))) this.#state.say(open.message(), 'error');
  }
}

/** The parts of a product's page that hold something that isn't stored. */
const typedParts = (open: OpenProduct): TypedPart[] =>
  TYPED_PARTS.filter(({ fields }) => open.product() && open.isUnsaved(fields));
