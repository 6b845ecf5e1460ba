import { Component, computed, inject } from '@angular/core';
import { DIGITAL_FILES } from '@vantelle/selling/listing/limits';
import { BuyerFiles } from '../buyer-files.ts';
import { Listing } from '../listing.ts';
import { FILE_CHOICES } from './chosen-files.ts';
import { FileLinks } from './file-links.component.ts';

/** What buyers download. */
@Component({
  selector: 'pellu-etsy-files',
  imports: [FileLinks],
  templateUrl: './files-step.component.html',
  styleUrls: ['../step.css', './files-step.component.css'],
})
export class FilesStep {
  protected readonly listing = inject(Listing);
  protected readonly files = inject(BuyerFiles);
  protected readonly choices = FILE_CHOICES;
  protected readonly most = DIGITAL_FILES.maxFiles;
  protected readonly pages = computed(() => this.listing.opened()!.facts.pages);
  protected readonly isPrinted = computed(() => this.listing.opened()!.facts.print !== null);
  protected readonly verdict = computed(() => {
    const { length } = this.files.sold();
    if (this.files.areFine()) return 'Etsy takes these.';
    if (length > this.most) return `Leave out ${length - this.most}, or put several in one ZIP.`;
    return length ? 'Etsy would refuse one of them.' : 'Buyers need at least one.';
  });

  constructor() {
    this.files.arrive();
  }
}
