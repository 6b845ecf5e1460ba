import { computed, effect, inject, Injectable, resource, signal, untracked } from '@angular/core';
import type { ListingAttribute } from '@vantelle/selling/listing/draft';
import type { AttributeChoices } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { Listing } from '../listing.ts';
import { outcomeOf } from '../outcome.ts';
import { EtsyShop } from '../shop/etsy-shop.ts';
import { shopReading } from '../shop/shop-reading.ts';
import { withNamed, type WantedAttribute } from './chosen-attributes.ts';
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
  /** Attributes in somebody's words, until Etsy has said what there is. */
  readonly #wanted = signal<readonly WantedAttribute[]>([]);
  /** The draft's attributes as they were last changed by themselves. */
  #written: readonly ListingAttribute[] | null = null;

  constructor() {
    effect(() => {
      const offered = this.offered();
      const wanted = this.#wanted();
      if (offered && wanted.length) untracked(() => this.#take(offered, wanted));
    });
  }

  /** What was chosen for another category and isn't asked here leaves the listing. */
  #keepOnly({ properties }: AttributeChoices): void {
    const { attributes } = this.#listing.draft();
    const kept = attributes.filter(({ propertyId }) => properties.some(({ id }) => id === propertyId));
    if (kept.length < attributes.length) this.#write(kept);
  }

  #write(attributes: ListingAttribute[]): void {
    this.#written = attributes;
    this.#listing.patch({ attributes });
  }

  #take({ properties }: AttributeChoices, wanted: readonly WantedAttribute[]): void {
    this.#wanted.set([]);
    const { attributes, taken } = withNamed(this.#listing.draft().attributes, properties, wanted);
    if (!taken) return;
    this.#write(attributes);
    this.#listing.message.set(
      `Filled in, with ${taken} of Etsy’s attributes. Read it through, then set the price.`,
    );
  }

  /** Chooses attributes by their names, at once or when those of the category have come. */
  want(attributes: readonly WantedAttribute[]): void {
    this.#wanted.set(attributes);
  }

  /** Whether nobody has touched the attributes since they were changed by themselves. */
  hasWritten(attributes: readonly ListingAttribute[]): boolean {
    return attributes === this.#written;
  }

  choose({ id, path }: Category): void {
    this.#listing.patch({ taxonomyId: id, taxonomyPath: path });
  }
}
