import { Component } from '@angular/core';
import { EtsyConnection } from './etsy-connection.component.ts';
import { MerchizeConnection } from './merchize-connection.component.ts';
import { PrintifyConnection } from './printify-connection.component.ts';

/** The connections to those who make and sell what people design. */
@Component({
  selector: 'pellu-integrations',
  imports: [EtsyConnection, MerchizeConnection, PrintifyConnection],
  template: `
    <div class="body">
      <p class="about">
        You can make, price and list products without any of these accounts. Connecting one never publishes
        anything.
      </p>
      <pellu-etsy-connection />
      <pellu-printify-connection />
      <pellu-merchize-connection />
    </div>
    <footer></footer>
  `,
  styleUrl: './settings-page.css',
})
export class Integrations {}
