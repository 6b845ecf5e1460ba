import { Component, computed, inject } from '@angular/core';
import { IMAGES } from '@vantelle/selling/listing/limits';
import { ChangedDesigns } from '../../made-pictures/index.ts';
import { Icon } from '../../../controls/icon.component.ts';
import { Listing } from '../listing.ts';
import { ListingPhotos } from '../listing-photos.ts';
import { FieldIssues } from '../field-issues.component.ts';
import { MockupPicker } from './mockup-picker.component.ts';

/** What buyers see of the design before they buy. */
@Component({
  selector: 'pellu-etsy-photos',
  imports: [ChangedDesigns, FieldIssues, Icon, MockupPicker],
  templateUrl: './photos-step.component.html',
  styleUrl: './photos-step.component.css',
})
export class PhotosStep {
  protected readonly listing = inject(Listing);
  protected readonly photos = inject(ListingPhotos);
  protected readonly limits = IMAGES;
  protected readonly makeLabel = computed(() => {
    if (this.listing.busy() === 'images') return 'Making photos…';
    return this.photos.rows().length ? 'Make them again' : 'Make listing photos';
  });

  constructor() {
    this.photos.arrive();
  }
}
