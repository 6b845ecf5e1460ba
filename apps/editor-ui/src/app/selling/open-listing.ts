import { inject, Injectable } from '@angular/core';
import type { ListingText } from '@vantelle/design-format/products/product-record';
import { WindowState } from '../shell/index.ts';
import { PLATFORM_BRIDGE } from '../state/platform.ts';

/** What an Etsy listing sells: an item that the seller sends, or files that the buyer downloads. */
export type SoldAs = 'physical' | 'digital';

/** The way to the form of a design's Etsy listing, for every screen that offers it. */
@Injectable({ providedIn: 'root' })
export class EtsyListings {
  readonly #state = inject(WindowState);
  /** Whether this host can list designs on Etsy. */
  readonly isOffered = 'etsy' in inject(PLATFORM_BRIDGE);

  /** Opens the form. Where it is still empty, it starts with the given words. */
  async openListing(_designId: string, _startAs: SoldAs, _words?: ListingText): Promise<void> {
    this.#state.say('Etsy listings can’t be written in this version yet. Your product stays as it is.');
  }
}
