/*
 * Shows one line of words over the stage: the progress of photos being added or, when there is
 * none, the studio's note with a button to close it. Both are signals of injected state, so the
 * template follows them by itself. The progress comes first and hides a note that is set
 * meanwhile.
 */
import { Component, computed, inject } from '@angular/core';
import { Icon } from '../../controls/icons/icon.component.ts';
import { passWithTime } from '../../shared/studio/passing-note.ts';
import { CollagePhotos } from './state/collage-photos.ts';
import { CollageStudio } from './state/collage-studio.ts';

/** What there is to tell of the last change, and how far photos have come that are being added. */
@Component({
  selector: 'pellu-collage-note',
  imports: [Icon],
  template: `
    <!-- Only what is there before its words come is read out. -->
    <div class="only-heard" role="status">{{ adding() || studio.note() }}</div>
    @if (adding(); as words) {
      <p>{{ words }}</p>
    } @else if (studio.note()) {
      <p>
        <span data-studio-note>{{ studio.note() }}</span>
        <button type="button" class="icon-button small" title="Close" (click)="studio.note.set('')">
          <pellu-icon name="close" [size]="11" />
        </button>
      </p>
    }
  `,
  styles: `
    :host {
      position: absolute;
      z-index: 5;
      right: var(--space-4);
      bottom: 52px;
      left: var(--space-4);
      display: grid;
      justify-items: center;
      pointer-events: none;
    }
    p {
      display: flex;
      gap: var(--space-2);
      align-items: center;
      min-height: 36px;
      padding: 4px var(--space-3) 4px var(--space-4);
      border-radius: 18px;
      background: var(--raised);
      box-shadow: var(--shadow-high);
      pointer-events: auto;
    }
  `,
})
export class CollageNote {
  protected readonly studio = inject(CollageStudio);
  readonly #photos = inject(CollagePhotos);
  /**
   * Empty when nothing is being added, and for a single photo too, as its count would say little.
   * With a total of 3 and 1 done it reads "Adding photos: 1 of 3".
   */
  protected readonly adding = computed(() => {
    const adding = this.#photos.adding();
    return adding && adding.total > 1 ? `Adding photos: ${adding.done} of ${adding.total}` : '';
  });

  constructor() {
    // Gets the signal itself, the same one that the close button sets to an empty string.
    passWithTime(this.studio.note, this.studio.work);
  }
}
