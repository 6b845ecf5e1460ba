import { Component, inject } from '@angular/core';
import { SETTINGS } from '../settings/index.ts';
import { OpenWorks } from '../../services/open-work/open-works.ts';
import { EditorPrefs } from '../../services/preferences/editor-prefs.ts';
import { Dialogs } from '../../controls/floating/dialogs/dialogs.ts';
import { EtsyListings } from './open-listing.ts';

/** The way from the open design to its Etsy listing; for those who haven't switched selling on, the way to that. */
@Component({
  selector: 'pellu-sell-on-etsy',
  template: `
    @if (listings.isOffered && works.currentId(); as id) {
      @if (prefs.commerce()) {
        <button type="button" class="button" data-sell (click)="listings.openListing(id)">
          Sell on Etsy…
        </button>
        <p class="muted">A whole listing, checked against Etsy’s rules.</p>
      } @else {
        <p class="muted">Vantelle can also make the Etsy listing. Switch on “Products and Etsy” for that.</p>
        <button type="button" class="button small" data-switch-on (click)="dialogs.open(settings)">
          Open the settings…
        </button>
      }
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
  protected readonly dialogs = inject(Dialogs);
  protected readonly settings = SETTINGS;
}
