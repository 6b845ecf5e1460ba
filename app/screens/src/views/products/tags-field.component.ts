import { Component, computed, input, output } from '@angular/core';
import { splitList, tagProblems } from '@vantelle/selling/products/index';

/** A listing's tags, typed with commas between them. */
@Component({
  selector: 'pellu-tags-field',
  template: `
    <label class="field">
      <span>Tags, separated by commas ({{ count() }}/13, each up to 20 characters)</span>
      <input
        #field
        [value]="value()"
        [attr.aria-invalid]="problems().length > 0 || count() > 13"
        (input)="changed.emit(field.value)"
      />
    </label>
    @for (problem of problems(); track problem) {
      <p class="trouble">{{ problem }}</p>
    }
    @if (count() > 13) {
      <p class="trouble">Etsy takes 13 tags: the first 13 are kept.</p>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-1);
    }
  `,
})
export class TagsField {
  readonly value = input.required<string>();
  readonly changed = output<string>();
  protected readonly count = computed(() => splitList(this.value()).length);
  protected readonly problems = computed(() => tagProblems(this.value()));
}
