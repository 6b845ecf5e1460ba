import { Component, computed, inject, signal } from '@angular/core';
import { FieldIssues } from '../field-issues.component.ts';
import { Listing } from '../listing.ts';
import { AttributeFields } from './attributes.component.ts';
import { findCategories, suggestCategories, type Category } from './found-categories.ts';
import { ListingCategory } from './listing-category.ts';

/** So many are shown: a longer list is searched by another word. */
const MOST_SHOWN = 8;

/** Where Etsy lists the item: found by a word among thousands, or suggested by what the product is. */
@Component({
  selector: 'pellu-etsy-category',
  imports: [AttributeFields, FieldIssues],
  templateUrl: './category.component.html',
  styleUrl: './category.component.css',
})
export class CategoryChoice {
  readonly #listing = inject(Listing);
  protected readonly category = inject(ListingCategory);
  protected readonly draft = this.#listing.draft;
  protected readonly typed = signal('');
  protected readonly isChanging = signal(false);
  protected readonly isOpen = computed(() => this.isChanging() || !this.draft().taxonomyId);
  protected readonly found = computed(() => {
    const { facts, title } = this.draft();
    const all = this.category.all();
    const found = this.typed().trim()
      ? findCategories(all, this.typed())
      : suggestCategories(all, facts.product || title);
    return found.slice(0, MOST_SHOWN);
  });

  /** Escape ends the search first, and leaves the form only when there is none. */
  protected giveUp(event: Event): void {
    if (!this.typed() && !this.isChanging()) return;
    event.preventDefault();
    this.#end();
  }

  protected choose(category: Category | undefined): void {
    if (!category) return;
    this.category.choose(category);
    this.#end();
  }

  #end(): void {
    this.isChanging.set(false);
    this.typed.set('');
  }
}
