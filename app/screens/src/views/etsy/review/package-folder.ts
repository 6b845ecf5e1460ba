import { computed, inject, Injectable, signal } from '@angular/core';
import { hasUploads } from '@vantelle/selling/listing/draft';
import { WrittenFiles } from '../../../services/window/written-files.ts';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import { BuyerFiles } from '../buyer-files.ts';
import { ListingPhotos } from '../listing-photos.ts';
import { Listing, type Job } from '../listing.ts';

const WORK: Partial<Record<Job, string>> = {
  images: 'Bringing photos up to date…',
  mockups: 'Making photos…',
  files: 'Making the files…',
  save: 'Saving…',
};

/** The folder with which a seller puts the listing on Etsy by hand. */
@Injectable()
export class PackageFolder {
  readonly #listing = inject(Listing);
  readonly #files = inject(BuyerFiles);
  readonly #photos = inject(ListingPhotos);
  readonly #written = inject(WrittenFiles);
  readonly #saved = signal<string | null>(null);

  /** The folder that was saved last. */
  readonly saved = this.#saved.asReadonly();
  readonly hasFiles = computed(() => hasUploads(this.#listing.draft()));
  /** What the button says: the work that it waits for, or its own. */
  readonly label = computed(() => {
    const job = this.#listing.busy();
    return job ? (WORK[job] ?? 'Just a moment…') : 'Save Etsy package to a folder…';
  });
  readonly lacksFiles = computed(() => this.hasFiles() && !this.#files.made());

  /** Saves everything as it is now; files and photos of before the last change are made anew. */
  save(): Promise<void> {
    return this.#listing.run('save', async () => {
      if (this.hasFiles() && !(await this.#files.settle())) return;
      if (!(await this.#photos.settle())) return;
      if (!(await this.#listing.persist())) return;
      const done = await this.#listing.ask((etsy, id) => etsy.savePackage(id, { includeImages: true }));
      if (!done) return;
      this.#photos.show(done.staged);
      const saved = [
        this.hasFiles() && counted(done.files, 'file'),
        counted(done.images, 'photo'),
        done.videos > 0 && counted(done.videos, 'video'),
      ].filter(Boolean);
      this.#listing.message.set(`Saved ${saved.join(', ')} and the listing text.`);
      this.#saved.set(done.dir);
      this.show();
    });
  }

  show(): void {
    const folder = this.#saved();
    if (folder) void this.#written.show(folder);
  }
}
