import { Component, inject } from '@angular/core';
import { BuyerFiles } from '../buyer-files.ts';
import { Listing } from '../listing.ts';

/** Links that stand for files which Etsy can't deliver. */
@Component({
  selector: 'pellu-file-links',
  template: `
    <strong>Too big for Etsy? Share it from Google Drive.</strong>
    <p>
      Save the file, upload it to Google Drive, set it to <em>Anyone with the link</em>, and paste the link
      here. The buyer then downloads <code>Download_Links.pdf</code> from Etsy, with a link to the file; the
      big file itself stays out of the package.
    </p>
    @for (file of files.linkable(); track file.name) {
      <button type="button" class="button" [attr.data-keep]="file.name" (click)="files.keep(file.name)">
        Save <bdi>{{ file.name }}</bdi>…
      </button>
      <label class="field">
        <span><bdi>{{ file.name }}</bdi> ({{ file.size }})</span>
        <input
          #link
          placeholder="https://"
          [attr.data-file]="file.name"
          [value]="files.links()[file.name] ?? ''"
          (input)="files.setLink(file.name, link.value)"
        />
      </label>
    }
    <button
      type="button"
      class="button"
      data-use-links
      [disabled]="listing.busy() !== '' || !files.hasNewLinks()"
      [attr.aria-busy]="listing.busy() === 'links' ? 'true' : null"
      (click)="files.saveLinks()"
    >
      {{ listing.busy() === 'links' ? 'Making the PDF…' : 'Use these links' }}
    </button>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-2);
      justify-items: start;
      padding: var(--space-3) var(--space-4);
      border: 1px solid var(--line);
      border-radius: var(--radius-large);
    }

    .field {
      width: 100%;
    }
  `,
})
export class FileLinks {
  protected readonly listing = inject(Listing);
  protected readonly files = inject(BuyerFiles);
}
