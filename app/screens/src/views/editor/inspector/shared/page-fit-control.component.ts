/*
 * Offers two buttons that size a picture to the page and marks as pressed the one that matches its
 * present state. That state comes from PagePictures, not from the last click.
 */
import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../../page/open-page.ts';
import { PagePictures } from '../../page/pictures/pictures.ts';

/** Makes an element as large as the page, in one line. */
@Component({
  selector: 'pellu-page-fit-control',
  template: `
    <button
      type="button"
      title="Fill the page"
      [attr.aria-pressed]="now().fill"
      (click)="pagePictures.fitImageToPage('fill')"
    >
      Fill
    </button>
    <button
      type="button"
      title="Fit the page"
      [attr.aria-pressed]="now().fit"
      (click)="pagePictures.fitImageToPage('fit')"
    >
      Fit
    </button>
  `,
  host: { class: 'segmented' },
})
export class PageFitControl {
  protected readonly page = inject(OpenPage);
  protected readonly pagePictures = inject(PagePictures);
  protected readonly now = computed(() => {
    // Read only to tie this to the selection, so the pressed state is worked out again when it
    // changes.
    this.page.selection();
    return this.pagePictures.pageFitState();
  });
}
