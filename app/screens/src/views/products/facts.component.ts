/*
 * Lays out the term and value pairs it is given as a two-column list; it takes input and sends
 * nothing back.
 */
import { Component, input } from '@angular/core';

/** Things and what holds for them, in two columns. */
@Component({
  selector: 'pellu-facts',
  template: `
    <dl>
      @for (fact of facts(); track fact[0]) {
        <dt class="muted">{{ fact[0] }}</dt>
        <dd>{{ fact[1] }}</dd>
      }
    </dl>
  `,
  styles: `
    dl {
      display: grid;
      grid-template-columns: 160px minmax(0, 1fr);
      gap: var(--space-2) var(--space-4);
      margin: 0;
      user-select: text;
    }
    dd {
      margin: 0;
      overflow-wrap: anywhere;
    }
  `,
})
export class Facts {
  /**
   * The first entry of a pair is also the row's track key, so terms should differ within one list.
   */
  readonly facts = input.required<readonly (readonly [term: string, value: string])[]>();
}
