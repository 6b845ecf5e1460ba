import { Component, computed, inject, input } from '@angular/core';
import { CollageActions } from './collage-actions.ts';

/** Says what the next choice changes, when that is the chosen collage. */
@Component({
  selector: 'pellu-collage-target',
  template: `
    @if (isMeant()) {
      <div class="line">
        <p class="hint">
          {{ mosaic() ? 'Choosing a shape or words' : 'Another layout' }} changes this collage{{
            hasPhotos() ? '; its photos stay in it.' : '.'
          }}
        </p>
        <button type="button" class="button small" data-another (click)="collage.fresh.set(true)">
          Make another
        </button>
      </div>
    }
  `,
  styleUrl: './collage.css',
})
export class CollageTarget {
  /** Whether mosaics are chosen here, or layouts. */
  readonly mosaic = input(false);
  protected readonly collage = inject(CollageActions);
  protected readonly hasPhotos = computed(() => this.collage.current()?.frames.some(({ filled }) => filled));
  protected readonly isMeant = computed(() => {
    const current = this.collage.current();
    return current !== null && (current.mosaic !== null) === this.mosaic();
  });
}
