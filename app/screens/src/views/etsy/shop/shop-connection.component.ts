/*
 * Shows the state of the seller's Etsy connection and offers the next move: connect, connect again
 * or retry. All state lives in the injected EtsyShop; the template reads its signals and passes
 * clicks back to it. The branches are tried in order, so a connection hides both buttons, and an
 * unreachable service hides the connect button even where connecting is offered. When no branch
 * applies, the empty host is taken out of the layout.
 */
import { Component, inject } from '@angular/core';
import { EtsyShop } from './etsy-shop.ts';

/** The way to connect the seller's shop, where that is offered. */
@Component({
  selector: 'pellu-shop-connection',
  template: `
    @if (shop.connection(); as connection) {
      <p><strong>✓ Connected to {{ connection.shopName }}</strong></p>
      <p class="muted">Listings from here go to this shop as drafts.</p>
    } @else if (shop.isUnreachable()) {
      <p>Etsy service is temporarily unavailable.</p>
      <button type="button" class="button" [disabled]="shop.checking()" (click)="shop.retry()">
        {{ shop.checking() ? 'Checking…' : 'Try again' }}
      </button>
    } @else if (shop.isOffered()) {
      <button type="button" class="button" [disabled]="shop.connecting()" (click)="shop.connect()">
        {{
          shop.connecting()
            ? 'Waiting for Etsy…'
            : shop.isExpired()
              ? 'Connect again'
              : 'Connect your Etsy shop'
        }}
      </button>
      <p class="muted">
        Opens Etsy in your browser, signed in as your own shop. Vantelle never sees your Etsy password.
      </p>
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
export class ShopConnection {
  protected readonly shop = inject(EtsyShop);
}
