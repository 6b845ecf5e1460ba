import { Component, input } from '@angular/core';

/** What the last action did, or why it failed, at the foot of a panel: read wherever the list was scrolled to. */
@Component({
  selector: 'pellu-shelf-news',
  template: `
    @for (error of errors(); track $index) {
      @if (error) {
        <p class="trouble">{{ error }}</p>
      }
    }
    @for (note of notes(); track $index) {
      @if (note) {
        <p class="muted">{{ note }}</p>
      }
    }
  `,
  host: { 'aria-live': 'polite' },
  styles: `
    :host {
      position: sticky;
      z-index: 2;
      bottom: calc(-1 * var(--space-4));
      display: grid;
      gap: var(--space-1);
      margin: 0 calc(-1 * var(--space-4)) calc(-1 * var(--space-4));
      background: var(--panel);
      overflow-wrap: anywhere;
    }
    :host(:has(p)) {
      padding: var(--space-3) var(--space-4);
      border-top: 1px solid var(--line);
    }
  `,
})
export class ShelfNews {
  /** Empty ones say nothing. */
  readonly errors = input<readonly (string | null)[]>([]);
  readonly notes = input<readonly (string | null)[]>([]);
}
