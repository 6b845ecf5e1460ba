import { Component, inject } from '@angular/core';
import { LayoutGallery } from '../layouts/layout-gallery.component.ts';
import { CollageItems } from '../state/collage-items.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { StyleChoice } from './style-choice.component.ts';

/** Ways to lay the photos out, and styles that the whole page can wear. */
@Component({
  selector: 'pellu-collage-layouts',
  imports: [LayoutGallery, StyleChoice],
  template: `
    @if (studio.project(); as project) {
      <pellu-layout-gallery
        [compact]="true"
        [width]="project.width"
        [height]="project.height"
        [current]="project.layout?.id ?? ''"
        (pick)="items.useLayout($event)"
      >
        <pellu-style-choice />
      </pellu-layout-gallery>
    }
  `,
})
export class CollageLayoutsPanel {
  protected readonly studio = inject(CollageStudio);
  protected readonly items = inject(CollageItems);
}
