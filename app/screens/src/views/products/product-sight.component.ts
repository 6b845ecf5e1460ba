/*
 * Shows the picture of a product's front with its name and some projected words, and sticks to the
 * top while the page scrolls. The front's design id leads to a row in DesignRows, and that row
 * with the page number to a picture from PageThumbs. Without a picture the name and the words are
 * left out too, and at a width of 1180px or less the whole element is hidden.
 */
import { Component, computed, inject, input } from '@angular/core';
import { PageThumbs } from '../library/index.ts';
import { DesignRows } from './design-rows.ts';

/** Keeps a product in sight while it is worked on: its front, its name and a few words. */
@Component({
  selector: 'pellu-product-sight',
  template: `
    @if (picture(); as url) {
      <img alt="" draggable="false" [src]="url" />
      <b>{{ name() }}</b>
      <span class="muted"><ng-content /></span>
    }
  `,
  styles: `
    :host {
      position: sticky;
      top: 0;
      display: grid;
      gap: var(--space-1);
      align-self: start;
      overflow-wrap: anywhere;
    }
    img {
      width: 100%;
      max-height: 280px;
      margin-bottom: var(--space-2);
      padding: var(--space-3);
      border-radius: var(--radius-large);
      background: var(--well);
      object-fit: contain;
    }
    @media (max-width: 1180px) {
      :host {
        display: none;
      }
    }
  `,
})
export class ProductSight {
  readonly name = input.required<string>();
  /** The page on its front, counted from 1. */
  readonly front = input<{ designId: string; page?: number }>();
  readonly #designs = inject(DesignRows);
  readonly #thumbs = inject(PageThumbs);
  /**
   * Without a front, or with an empty design id, this is null. A front that names no page means
   * page 1.
   */
  protected readonly picture = computed(() => {
    const { designId, page = 1 } = this.front() ?? {};
    return designId ? this.#thumbs.of(this.#designs.of(designId), page) : null;
  });
}
