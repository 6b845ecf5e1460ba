import { Component, computed, inject, signal } from '@angular/core';
import { fieldsToCopy } from '@vantelle/selling/listing/listing-text';
import { copyText } from '../../../controls/words-and-numbers/copy-text.ts';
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
  protected readonly rows = computed(() => fieldsToCopy(this.#listing.draft()));

  protected async copy({ text, copied = text }: { text: string; copied?: string }): Promise<void> {
    const isCopied = await copyText(copied);
    this.copied.set(isCopied ? text : '');
    this.#listing.message.set(isCopied ? '' : 'Could not copy. Select the words and copy them yourself.');
  }
}
