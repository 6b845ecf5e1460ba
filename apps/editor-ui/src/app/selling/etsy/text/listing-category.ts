import { computed, inject, Injectable, resource } from '@angular/core';
import type { AttributeChoices } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../../state/platform.ts';
import { Listing } from '../listing.ts';
import { outcomeOf } from '../outcome.ts';
import { EtsyShop } from '../shop/etsy-shop.ts';
import { shopReading } from '../shop/shop-reading.ts';
import type { Category } from './found-categories.ts';

/** What Etsy offers through the connected shop: its categories, and the attributes of the listing's own. */
@Injectable()
export class ListingCategory {
  readonly #etsy = inject(PLATFORM_BRIDGE).etsy;
  readonly #listing = inject(Listing);
  readonly #shop = inject(EtsyShop);
  readonly #chosen = computed(() => (this.#listing.opened() ? this.#listing.draft().taxonomyId : null));

  readonly categories = shopReading((etsy, connectionId) => etsy.taxonomy(connectionId));
  readonly all = computed((): readonly Category[] => this.categories.value()?.answer?.nodes ?? []);

  /** Those of the category that the draft has now; a late answer for an earlier one is dropped. */
  readonly attributes = resource({
    params: () => (this.#shop.connectionId() ? (this.#chosen() ?? undefined) : undefined),
    loader: async ({ params: category, abortSignal }) => {
      const found = await outcomeOf(this.#etsy?.attributes?.(this.#shop.connectionId(), category));
      if (found.answer && !abortSignal.aborted) this.#keepOnly(found.answer);
      return found;
    },
  });
  readonly offered = computed(() => this.attributes.value()?.answer ?? null);

  /** What was chosen for another category and isn't asked here leaves the listing. */
  #keepOnly({ properties }: AttributeChoices): void {
    const { attributes } = this.#listing.draft();
    const kept = attributes.filter(({ propertyId }) => properties.some(({ id }) => id === propertyId));
    if (kept.length < attributes.length) this.#listing.patch({ attributes: kept });
  }

  choose({ id, path }: Category): void {
    this.#listing.patch({ taxonomyId: id, taxonomyPath: path });
  }
}
