/*
 * Turns a list of outdated pictures into one sentence with an Update button, and shows nothing
 * when the list is empty. The update itself is left to the parent, which also says when it is
 * busy.
 */
import { Component, computed, input, output } from '@angular/core';
import type { MadePicture } from '@vantelle/host-bridge';

/** Says that designs were changed since their pictures were put here, with the button that brings these up to date. */
@Component({
  selector: 'pellu-changed-designs',
  template: `
    @if (words(); as told) {
      <p class="note" data-changed-designs>
        <span role="status">{{ told }}</span>
        <button
          type="button"
          class="button small"
          title="Show the design as it is now"
          [disabled]="busy()"
          (click)="update.emit()"
        >
          Update
        </button>
      </p>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
    p {
      display: flex;
      gap: var(--space-3);
      align-items: center;
    }
  `,
})
export class ChangedDesigns {
  readonly changed = input.required<readonly MadePicture[]>();
  readonly busy = input(false);
  readonly update = output();

  /**
   * Keyed by design, so that several pictures of one count once: two of “Card” give its name, and
   * one more of another design gives “2 designs were changed since.”
   */
  protected readonly words = computed(() => {
    const names = new Map(this.changed().map(({ from, name }) => [from.design, name]));
    const [name] = names.values();
    if (name === undefined) return '';
    return names.size > 1 ? `${names.size} designs were changed since.` : `“${name}” was changed since.`;
  });
}
