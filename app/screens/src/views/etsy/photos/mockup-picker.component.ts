import { Component, computed, inject } from '@angular/core';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import { Listing } from '../listing.ts';
import { ListingPhotos } from '../listing-photos.ts';

/** The design on products and as a download, to be taken as photos. */
@Component({
  selector: 'pellu-mockup-picker',
  template: `
    <div class="templates">
      @for (one of photos.mockups(); track one.id) {
        <button
          type="button"
          class="card"
          [attr.data-mockup]="one.id"
          [attr.aria-pressed]="photos.picked().has(one.id)"
          (click)="photos.pick(one.id)"
        >
          @if (one.url) {
            <img [src]="one.url" alt="" />
          }
          <span>{{ one.name }}</span>
          @if (one.made) {
            <span class="badge">Made</span>
          }
        </button>
      } @empty {
        <p class="muted">No templates to show.</p>
      }
    </div>
    <div class="foot">
      <button
        type="button"
        class="button primary"
        [disabled]="!count() || listing.busy() !== ''"
        [attr.aria-busy]="listing.busy() === 'mockups' ? 'true' : null"
        (click)="photos.makeMockups()"
      >
        {{ label() }}
      </button>
      <span class="muted">They go first: the first photo is the one buyers see in search.</span>
    </div>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-3);
      padding-bottom: var(--space-4);
      border-bottom: 1px solid var(--line);
    }

    .templates {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(120px, 1fr));
      gap: var(--space-3);
    }

    .card {
      overflow: hidden;
      padding-bottom: var(--space-2);
      text-align: center;
    }

    img {
      width: 100%;
      aspect-ratio: 1;
      object-fit: cover;
    }

    .foot {
      display: flex;
      gap: var(--space-3);
      align-items: center;
    }
  `,
})
export class MockupPicker {
  protected readonly listing = inject(Listing);
  protected readonly photos = inject(ListingPhotos);
  protected readonly count = computed(
    () => (this.photos.mockups() ?? []).filter(({ id }) => this.photos.picked().has(id)).length,
  );
  protected readonly label = computed(() => {
    if (this.listing.busy() === 'mockups') return 'Making photos…';
    return this.count() ? `Make ${counted(this.count(), 'photo')}` : 'Choose one or more';
  });
}
