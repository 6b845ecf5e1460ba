import { Component, inject } from '@angular/core';
import { LibraryImports } from '../library/index.ts';
import { LazyEditor } from '../../services/window/lazy-editor.ts';
import { WindowState } from '../../services/window/window-state.ts';
import { Icon } from '../../controls/icons/icon.component.ts';
import { PageHead } from '../../controls/panels/page-head.component.ts';
import { ConnectShop } from './connect-shop.component.ts';
import { PurchaseCard } from './purchase-card.component.ts';
import { Purchases } from './purchases.ts';

/** The designs that the person bought on the web shop, and the way to have them in the library. */
@Component({
  selector: 'pellu-quorrin-purchases',
  imports: [ConnectShop, Icon, PageHead, PurchaseCard],
  templateUrl: './purchases-page.component.html',
  styleUrl: './purchases-page.component.css',
})
export class PurchasesPage {
  protected readonly purchases = inject(Purchases);
  protected readonly editor = inject(LazyEditor);
  readonly #window = inject(WindowState);
  readonly #imports = inject(LibraryImports);

  constructor() {
    void this.purchases.open();
  }

  /** The library shows how the import gets on, and what came of it. */
  protected importFile(): void {
    this.#window.show('library');
    void this.#imports.runImport();
  }
}
