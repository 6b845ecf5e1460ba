import { Component, inject, signal } from '@angular/core';
import { PixabayKey } from '../../shared/files/index.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';

/** The person's own key for free photos and clips. */
@Component({
  selector: 'pellu-free-photos',
  imports: [PixabayKey],
  template: `
    <div class="body">
      <p class="about">
        Free photos, illustrations, vectors and clips from Pixabay, searched in Images › Pixabay and in the
        Video Studio's Stock tab.
        @if (hasKey()) {
          Your own key is optional.
        }
      </p>
      <pellu-pixabay-key [open]="true" />
    </div>
    <footer></footer>
  `,
  styleUrl: './settings-page.css',
})
export class FreePhotos {
  /** Whether people can search without a key of their own. */
  protected readonly hasKey = signal(false);

  constructor() {
    inject(PLATFORM_BRIDGE)
      .stockStatus?.()
      .then(
        ({ shared }) => this.hasKey.set(shared),
        () => {}, // the box below tells
      );
  }
}
