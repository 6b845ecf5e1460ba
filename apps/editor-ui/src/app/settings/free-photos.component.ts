import { Component } from '@angular/core';
import { PixabayKey } from '../files/index.ts';

/** The person's own key for free photos and clips. */
@Component({
  selector: 'pellu-free-photos',
  imports: [PixabayKey],
  template: `
    <div class="body">
      <p class="about">
        Free photos, illustrations, vectors and clips from Pixabay, searched in Images › Pixabay and in the
        Video Studio's Stock tab. Your own key is optional.
      </p>
      <pellu-pixabay-key [open]="true" />
    </div>
    <footer></footer>
  `,
  styleUrl: './settings-page.css',
})
export class FreePhotos {}
