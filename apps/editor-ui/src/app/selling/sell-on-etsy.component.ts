import { Component, inject } from '@angular/core';
import { OpenWorks } from '../shell/index.ts';
import { EditorPrefs } from '../state/editor-prefs.ts';
import { EtsyListings } from './open-listing.ts';

/** The way from the open design to its Etsy listing, for those who have switched selling on. */
@Component({
  selector: 'pellu-sell-on-etsy',
  template: `
    @if (listings.isOffered && prefs.commerce() && works.currentId(); as id) {
      <button type="button" class="button" data-sell (click)="listings.openListing(id)">Sell on Etsy…</button>
      <p class="muted">A whole listing, checked against Etsy’s rules.</p>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-2);
      justify-items: start;
    }

    :host:empty {
      display: none;
    }
  `,
})
export class SellOnEtsy {
  protected readonly listings = inject(EtsyListings);
  protected readonly prefs = inject(EditorPrefs);
  protected readonly works = inject(OpenWorks);
}
