import { Component, computed, inject, input } from '@angular/core';
import { Checklist } from './checklist.ts';

/** What Etsy would say of some fields. */
@Component({
  selector: 'pellu-field-issues',
  template: `
    @for (issue of issues(); track $index) {
      <small [class.muted]="issue.blocks === null">{{ issue.message }}</small>
    }
  `,
  styles: `
    :host {
      display: grid;
      color: var(--warning-ink);
    }

    :host:empty {
      display: none;
    }
  `,
})
export class FieldIssues {
  readonly fields = input.required<readonly string[]>();
  readonly #checklist = inject(Checklist);
  protected readonly issues = computed(() => this.#checklist.of(this.fields()));
}
