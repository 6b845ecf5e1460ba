import { Component, inject } from '@angular/core';
import { CollageActions } from './collage-actions.ts';
import { CollagePhotos } from './collage-photos.component.ts';
import { CollageSetControls } from './collage-set.component.ts';
import { LayoutTiles } from './layout-tiles.component.ts';

/** Layouts for the person's pictures, and what can be changed about the one that is chosen. */
@Component({
  selector: 'pellu-layouts',
  imports: [CollagePhotos, CollageSetControls, LayoutTiles],
  template: `
    <pellu-collage-photos />
    <pellu-layout-tiles />
    @if (collage.chosen()) {
      <pellu-collage-set class="block" [withPhotos]="false" />
    }
    <p class="hint">Photos in a shape or in words are in Apps › Collage.</p>
  `,
  styleUrl: './collage.css',
})
export class Layouts {
  protected readonly collage = inject(CollageActions);
}
