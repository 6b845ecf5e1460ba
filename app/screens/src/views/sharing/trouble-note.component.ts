/*
 * Renders a refusal as an alert box: the message first, then the list of problems if there are
 * any, and last whatever the parent projects into it.
 */
import { Component, input } from '@angular/core';
import type { Trouble } from './outcome.ts';

/** Says why something wasn't done, and what stands in the way. */
@Component({
  selector: 'pellu-trouble-note',
  template: `
    <div class="note danger" role="alert">
      <p>{{ trouble().message }}</p>
      @if (trouble().problems.length) {
        <ul>
          @for (problem of trouble().problems; track $index) {
            <li>{{ problem }}</li>
          }
        </ul>
      }
      <ng-content />
    </div>
  `,
  styles: `
    .note {
      display: grid;
      gap: var(--space-2);
      justify-items: start;
      overflow-wrap: anywhere;
    }
    ul {
      padding-left: 1.2em;
      user-select: text;
    }
  `,
})
export class TroubleNote {
  /**
   * Required, because the template reads `message` and `problems` without a null check; a parent
   * creates the note once it has a trouble to show.
   */
  readonly trouble = input.required<Trouble>();
}
