/*
 * Joins the shop's setup, held in ShopSetup, to the listing's draft for the panel's template.
 * SETUP_KINDS gives the rows, and a row's field name is what a choice is written under. Reading
 * the shop and adding entries stay with ShopSetup.
 */
import { Component, computed, inject } from '@angular/core';
import type { ListingDraft } from '@vantelle/selling/listing/draft';
import { ModelValue } from '../../../controls/fields/model-value.ts';
import { FieldIssues } from '../field-issues.component.ts';
import { Listing } from '../listing.ts';
import { NewSetup } from './new-setup.component.ts';
import { SETUP_KINDS } from './setup-kinds.table.ts';
import { ShopSetup } from './shop-setup.ts';

/**
 * Gives "a or b" for two names and "a, b, or c" for three.
 */
const EITHER = new Intl.ListFormat('en', { type: 'disjunction' });

/** How the item is posted, taken back and made in time: one of each of the shop's entries, or a new one. */
@Component({
  selector: 'pellu-shop-setup',
  imports: [FieldIssues, ModelValue, NewSetup],
  templateUrl: './shop-setup.component.html',
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
    }

    .head {
      display: flex;
      gap: var(--space-2);
      align-items: center;
    }

    .kinds {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(300px, 1fr));
      gap: var(--space-4);
      align-items: start;
    }

    .line {
      display: flex;
      gap: var(--space-1);
    }
  `,
})
export class ShopSetupPanel {
  protected readonly listing = inject(Listing);
  protected readonly setup = inject(ShopSetup);
  protected readonly kinds = SETUP_KINDS;
  /**
   * Follows the shop's answer; an empty string before there is one or when nothing is missing.
   */
  protected readonly missing = computed(() =>
    EITHER.format(this.setup.missing().map(({ label }) => label.toLowerCase())),
  );

  /**
   * The note tells of the entry added last, so it goes once another choice is made. An empty id is
   * stored as null.
   */
  protected choose(field: keyof ListingDraft, id: string): void {
    this.setup.note.set('');
    this.listing.patch({ [field]: Number(id) || null });
  }
}
