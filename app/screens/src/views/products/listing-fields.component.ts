import { Component, input, output } from '@angular/core';
import { TagsField } from './tags-field.component.ts';

/** A listing's words as they are typed; its tags are one text. */
interface ListingWords {
  title: string;
  description: string;
  tags: string;
}

/** The fields for a listing's title, description and tags. */
@Component({
  selector: 'pellu-listing-fields',
  imports: [TagsField],
  template: `
    <label class="field">
      <span>Listing title ({{ value().title.length }}/140)</span>
      <input
        #title
        maxlength="140"
        [placeholder]="name()"
        [value]="value().title"
        (input)="changed.emit({ title: title.value })"
      />
    </label>
    <label class="field">
      <span>Description</span>
      <textarea
        #description
        rows="8"
        maxlength="10000"
        [value]="value().description"
        (input)="changed.emit({ description: description.value })"
      ></textarea>
    </label>
    <pellu-tags-field [value]="value().tags" (changed)="changed.emit({ tags: $event })" />
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
    }
  `,
})
export class ListingFields {
  readonly value = input.required<ListingWords>();
  /** The title of a listing that has none of its own. */
  readonly name = input('');
  /** Only what was typed. */
  readonly changed = output<Partial<ListingWords>>();
}
