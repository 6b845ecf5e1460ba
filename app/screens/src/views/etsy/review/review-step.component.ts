import { Component, inject } from '@angular/core';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { Checklist } from '../checklist.ts';
import { Listing } from '../listing.ts';
import { EtsyShop } from '../shop/etsy-shop.ts';
import { ListingPhotos } from '../listing-photos.ts';
import { DraftBox } from './draft-box.component.ts';
import { ListingWords } from './listing-words.component.ts';
import { PackageFolder } from './package-folder.ts';

/** What is done, what is missing, and the ways out. */
@Component({
  selector: 'pellu-etsy-review',
  imports: [DraftBox, Icon, ListingWords],
  templateUrl: './review-step.component.html',
  styleUrls: ['../step.css', './review-step.component.css'],
})
export class ReviewStep {
  protected readonly listing = inject(Listing);
  protected readonly checklist = inject(Checklist);
  protected readonly shop = inject(EtsyShop);
  protected readonly folder = inject(PackageFolder);

  constructor() {
    inject(ListingPhotos).complete();
  }
}
