/*
 * Lists the colours of the chosen drawing as fields and exchanges one for another when a field
 * commits. Choosing an element loads its drawing, and the colours then follow from the selection.
 * Exchanges run in a queue, and a failure shows as a sentence until the next exchange or another
 * choice.
 */
import { Component, computed, effect, inject, linkedSignal, untracked } from '@angular/core';
import { ipcMessage } from '@vantelle/host-bridge';
import { OpenPage } from '../../../page/open-page.ts';
import { Recolouring } from '../../../page/looks/recolouring.ts';
import { ColorField } from '../../../../../controls/colour/color-field.component.ts';

/** Every colour of a drawn picture, to be exchanged for another one. */
@Component({
  selector: 'pellu-svg-colours',
  imports: [ColorField],
  template: `
    <div class="colours">
      @for (colour of colours(); track $index) {
        <pellu-color-field [compact]="true" [value]="colour" (commit)="recolour($index, $event)" />
      } @empty {
        <p class="hint">This picture has no colours that can be changed.</p>
      }
    </div>
    @if (colours().length) {
      <p class="hint">Each colour changes everywhere it is used in the picture.</p>
    }
    @if (error(); as error) {
      <p class="trouble" role="alert">{{ error }}</p>
    }
  `,
  styleUrl: '../../shared/panel.css',
  styles: `
    .colours {
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-2);
    }
  `,
})
export class SvgColoursPanel {
  readonly #page = inject(OpenPage);
  readonly #recolouring = inject(Recolouring);
  readonly #id = computed(() => this.#page.selection()?.id);
  protected readonly colours = computed(() => this.#page.selection()?.svg?.colors ?? []);
  /**
   * Can be set like a plain signal, yet falls back to null whenever another element is chosen.
   */
  protected readonly error = linkedSignal<unknown, string | null>({
    source: this.#id,
    computation: () => null,
  });
  /** One after the other: each begins with the file that the one before it made. */
  #running: Promise<void> = Promise.resolve();

  constructor() {
    // Loading runs untracked, so that the signals it reads cannot start it again; a new id alone
    // does.
    effect(() => {
      if (this.#id()) untracked(() => void this.#recolouring.loadSvgImage());
    });
  }

  protected recolour(index: number, to: string): void {
    // Element and colour are noted at the moment of the commit, since the queue may reach them
    // after the selection has moved on.
    const id = this.#id();
    const from = this.colours()[index]!;
    this.error.set(null);
    // An exchange whose element is no longer chosen is dropped when its turn comes. The catch at
    // the end leaves the queue resolved, so one failure does not stop those after it.
    this.#running = this.#running
      .then(() => (id === this.#id() ? this.#recolouring.recolourPicture(from, to) : undefined))
      .catch((failure) => this.error.set(ipcMessage(failure)));
  }
}
