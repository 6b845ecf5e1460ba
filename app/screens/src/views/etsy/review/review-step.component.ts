import { Component, computed, inject } from '@angular/core';
import { Icon } from '../../../controls/icon.component.ts';
import { BuyerQuestions } from '../buyer-questions.ts';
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
  protected readonly questions = inject(BuyerQuestions);
  protected readonly shop = inject(EtsyShop);
  protected readonly folder = inject(PackageFolder);
  /** Why buyers wouldn't get what the design asks them for. */
  protected readonly tooLate = computed(
    () => this.listing.validation().issues.find(({ code }) => code === 'ASKED_TOO_LATE')?.message,
  );

  constructor() {
    inject(ListingPhotos).complete();
  }
}
