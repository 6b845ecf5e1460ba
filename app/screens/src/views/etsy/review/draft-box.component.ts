import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject } from '@angular/core';
import { counted } from '../../../controls/counted.ts';
import { Listing } from '../listing.ts';
import { EtsyShop } from '../shop/etsy-shop.ts';
import { ShopConnection } from '../shop/shop-connection.component.ts';
import { SentDraft } from './sent-draft.ts';

/** The way to the seller's shop; nothing where no shop can be connected. */
@Component({
  selector: 'pellu-etsy-draft',
  imports: [NgTemplateOutlet, ShopConnection],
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

  constructor() {
    void this.draft.look();
  }
}
