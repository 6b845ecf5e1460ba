import { Component, computed, inject, signal } from '@angular/core';
import { priceEntry, writtenPrice } from '@vantelle/selling/listing/prices';
import { normaliseTag } from '@vantelle/selling/listing/words-checks';
import { copyText } from '../../../controls/copy-text.ts';
import { Listing } from '../listing.ts';

/** The words of the listing, each to be copied into its field on Etsy's website. */
@Component({
  selector: 'pellu-listing-words',
  template: `
    <dl>
      @for (row of rows(); track row.name) {
        <div>
          <dt class="muted">{{ row.name }}</dt>
          <dd>{{ row.text }}</dd>
          <button type="button" class="button small" [attr.data-copy]="row.name" (click)="copy(row)">
            {{ copied() === row.text ? 'Copied' : 'Copy' }}
            <span class="only-heard">{{ row.name }}</span>
          </button>
        </div>
      }
    </dl>
  `,
  styles: `
    div {
      display: grid;
      grid-template-columns: 88px minmax(0, 1fr) auto;
      gap: var(--space-3);
      align-items: start;
      padding: var(--space-2) 0;
      border-bottom: 1px solid var(--line);
    }

    dl,
    dd {
      margin: 0;
    }

    dd {
      overflow: auto;
      max-height: 4.4em;
      overflow-wrap: anywhere;
      white-space: pre-line;
      user-select: text;
    }
  `,
})
export class ListingWords {
  readonly #listing = inject(Listing);
  protected readonly copied = signal('');
  protected readonly rows = computed(() => {
    const { title, description, price, unreadPrice, tags, materials, currency, optionRows } =
      this.#listing.draft();
    const own = { price, unread: unreadPrice };
    const ofOptions = optionRows.map((row) => {
      const shown = priceEntry(row, currency) || priceEntry(own, currency);
      return `${row.values.join(' / ')}: ${row.enabled ? shown : 'not on sale'}`;
    });
    return [
      { name: 'Title', text: title },
      { name: 'Description', text: description },
      { name: 'Price', text: priceEntry(own, currency), copied: writtenPrice(own, '') },
      { name: 'Option prices', text: ofOptions.join('\n') },
      { name: 'Tags', text: tags.map(normaliseTag).join(', ') },
      { name: 'Materials', text: this.#listing.isPhysical() ? materials.join(', ') : '' },
    ].filter(({ text }) => text.trim());
  });

  protected async copy({ text, copied = text }: { text: string; copied?: string }): Promise<void> {
    const isCopied = await copyText(copied);
    this.copied.set(isCopied ? text : '');
    this.#listing.message.set(isCopied ? '' : 'Could not copy. Select the words and copy them yourself.');
  }
}
