import { inject, Injectable, signal, untracked } from '@angular/core';
import { NEW_DESIGN } from '../library/index.ts';
import { LazyEditor } from '../../services/window/lazy-editor.ts';
import { WindowState } from '../../services/window/window-state.ts';
import { Dialogs } from '../../controls/floating/dialogs/dialogs.ts';

export type ProductTab =
  | 'overview'
  | 'artwork'
  | 'variants'
  | 'personalization'
  | 'pricing'
  | 'listing'
  | 'fulfillment';

/** What the Products view shows. */
export type ProductsScreen =
  | { kind: 'home' }
  | { kind: 'wizard' }
  | { kind: 'product'; id: string; tab: ProductTab }
  | { kind: 'family'; id: string };

/** Leads through the Products view. What it shows stays while people look at something else. */
@Injectable({ providedIn: 'root' })
export class ProductsNav {
  readonly #state = inject(WindowState);
  readonly #editor = inject(LazyEditor);
  readonly #dialogs = inject(Dialogs);
  readonly #screen = signal<ProductsScreen>({ kind: 'home' });
  readonly screen = this.#screen.asReadonly();

  home(): void {
    this.#screen.set({ kind: 'home' });
  }

  open(id: string, tab: ProductTab = 'overview'): void {
    this.#screen.set({ kind: 'product', id, tab });
  }

  openFamily(id: string): void {
    this.#screen.set({ kind: 'family', id });
  }

  newProduct(): void {
    this.#screen.set({ kind: 'wizard' });
  }

  /** Opens a design; the editor's Back leads to the home, or to the new product that is being made. */
  async editDesign(id: string): Promise<void> {
    this.#state.backTo.set('products');
    await this.#editor.openDesign(id);
    if (this.#state.view() !== 'products' && this.#screen().kind !== 'wizard') this.home();
  }

  /** Asks for a new design and answers its id; undefined when the person wants none. */
  makeDesign(): Promise<string | undefined> {
    return this.#dialogs.open(NEW_DESIGN, { isWanted: true });
  }
}

/** The id that a screen of a product or family was made for; another id gets another screen. */
export function shownId(): string {
  const screen = untracked(inject(ProductsNav).screen);
  return 'id' in screen ? screen.id : '';
}
