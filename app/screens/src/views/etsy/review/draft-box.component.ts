import { Component, computed, effect, inject } from '@angular/core';
import type { SentListing } from '@vantelle/host-bridge';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import { seenWords } from '../etsy-words.ts';
import { Listing } from '../listing.ts';
import { EtsyShop } from '../shop/etsy-shop.ts';
import { ShopConnection } from '../shop/shop-connection.component.ts';
import { SentDraft } from './sent-draft.ts';

/** The way to the seller's shop; nothing where no shop can be connected. */
@Component({
  selector: 'pellu-etsy-draft',
  imports: [ShopConnection],
  templateUrl: './draft-box.component.html',
  styleUrls: ['../step.css', './review-step.component.css', './draft-box.component.css'],
})
export class DraftBox {
  protected readonly draft = inject(SentDraft);
  protected readonly listing = inject(Listing);
  protected readonly shop = inject(EtsyShop);
  protected readonly isBusy = computed(() => this.listing.busy() !== '');
  protected readonly counts = computed(() => {
    const { photos = 0, files = 0 } = this.draft.sent() ?? {};
    return [counted(photos, 'photo'), ...(files ? [counted(files, 'file')] : [])].join(', ');
  });

  protected readonly seenWords = seenWords;

  protected headline({ isPublished, hasEnded, isAwaited, missing }: SentListing): string {
    if (isPublished) return 'Live on Etsy';
    if (hasEnded) return 'No longer on sale on Etsy';
    if (isAwaited) return 'May be live on Etsy';
    return missing.length ? 'Etsy draft begun' : 'Etsy draft created';
  }

  constructor() {
    effect(() => {
      this.listing.endedJobs(); // whatever they have made anew is no longer as Etsy has it
      this.shop.connection(); // a shop that was connected anew can tell more
      void this.draft.look().then(() => this.draft.ask());
    });
  }
}
