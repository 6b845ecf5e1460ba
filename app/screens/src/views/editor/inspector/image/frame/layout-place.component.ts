import { Component, computed, inject, signal } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { Collages } from '../../../page/frames/collages.ts';

/** Where a photo sits in a collage, and the ways to its neighbours' places. */
@Component({
  selector: 'pellu-layout-place',
  template: `
    @if (place(); as place) {
      <h4>In a layout</h4>
      <p class="hint">Frame {{ place.at + 1 }} of {{ place.of }}</p>
      <div class="swaps">
        <button
          type="button"
          class="button"
          [disabled]="swapping() || !place.previous"
          (click)="swap(place.own, place.previous!)"
        >
          ← Swap with previous
        </button>
        <button
          type="button"
          class="button"
          [disabled]="swapping() || !place.next"
          (click)="swap(place.own, place.next!)"
        >
          Swap with next →
        </button>
      </div>
    }
  `,
  host: { '[hidden]': '!place()' },
  styleUrl: '../../shared/panel.css',
  styles: `
    :host {
      gap: var(--space-2);
      padding: 0;
    }
    :host([hidden]) {
      display: none;
    }
    .swaps {
      display: grid;
      gap: var(--space-2);
    }
  `,
})
export class LayoutPlace {
  readonly #page = inject(OpenPage);
  readonly #collages = inject(Collages);
  protected readonly swapping = signal(false);
  protected readonly place = computed(() => {
    const { frames = [], chosen = [] } = this.#page.selection()?.collage ?? {};
    const at = frames.findIndex(({ id }) => id === chosen[0]);
    if (at < 0 || chosen.length !== 1) return null;
    return {
      at,
      of: frames.length,
      own: frames[at]!.id,
      previous: frames[at - 1]?.id,
      next: frames[at + 1]?.id,
    };
  });

  protected async swap(own: string, other: string): Promise<void> {
    this.swapping.set(true);
    try {
      await this.#collages.swapPhotos(own, other);
    } finally {
      this.swapping.set(false);
    }
  }
}
