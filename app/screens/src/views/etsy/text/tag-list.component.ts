import { Component, computed, inject } from '@angular/core';
import { suggestTags } from '@vantelle/selling/listing/ideas';
import { TAGS } from '@vantelle/selling/listing/limits';
import { normaliseTag, validateTags } from '@vantelle/selling/listing/words-checks';
import { splitList } from '@vantelle/selling/products/index';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { FieldIssues } from '../field-issues.component.ts';
import { Listing } from '../listing.ts';

/** The words by which buyers find the listing. */
@Component({
  selector: 'pellu-etsy-tags',
  imports: [FieldIssues, Icon],
  template: `
    <h3>Tags <span class="muted">{{ tags().length }}/{{ most }}</span></h3>
    @if (tags().length) {
      <ul>
        @for (row of tags(); track $index; let at = $index) {
          <li class="chip" [class.wrong]="row.problem" [title]="row.problem">
            {{ row.tag }}
            <button type="button" [attr.aria-label]="'Remove ' + row.tag" data-once (click)="remove(at)">
              <pellu-icon name="close" [size]="14" />
            </button>
          </li>
        }
      </ul>
    }
    <div>
      <input
        #field
        aria-label="Add tags"
        placeholder="Add tags, with commas between them"
        (keydown.enter)="add(field)"
        (change)="add(field)"
      />
      <button type="button" class="button" (click)="suggest()">Suggest tags</button>
    </div>
    <pellu-field-issues [fields]="['tags']" />
  `,
  styleUrls: ['./chips.css', './tag-list.component.css'],
})
export class TagList {
  readonly #listing = inject(Listing);
  protected readonly most = TAGS.maxCount;
  protected readonly tags = computed(() =>
    validateTags(this.#listing.draft().tags).tags.map(({ tag, problems }) => {
      return { tag, problem: problems.map(({ message }) => message).join(' ') };
    }),
  );

  protected remove(at: number): void {
    this.#listing.patch({ tags: this.#listing.draft().tags.toSpliced(at, 1) });
  }

  protected add(field: HTMLInputElement): void {
    const { tags } = this.#listing.draft();
    const typed = [...new Set(splitList(field.value).map(normaliseTag))];
    field.value = '';
    const added = typed.filter((tag) => !tags.map(normaliseTag).includes(tag));
    if (added.length) this.#listing.patch({ tags: [...tags, ...added] });
  }

  protected suggest(): void {
    const { tags, productType } = this.#listing.draft();
    const facts = this.#listing.facts();
    const found = suggestTags(facts, tags, productType);
    if (found.length) return this.#listing.patch({ tags: [...tags, ...found].slice(0, this.most) });
    this.#listing.message.set(
      facts.product
        ? 'No more suggestions from your facts — add keywords on step 1.'
        : 'Fill in the product on step 1 first.',
    );
  }
}
