/*
 * Offers layouts for the open collage: the project's width, height and layout id go down to the
 * choice, and a pick comes back as an event passed to CollageEdits. Without a project nothing is
 * rendered.
 */
import { Component, inject } from '@angular/core';
import { LayoutChoice } from '../layouts/layout-choice.component.ts';
import { CollageEdits } from '../state/collage-edits.ts';
import { CollageStudio } from '../state/collage-studio.ts';

/** Ways to lay the photos out. */
@Component({
  selector: 'pellu-collage-layouts',
  imports: [LayoutChoice],
  template: `
    @if (studio.project(); as project) {
      <pellu-layout-choice
        [width]="project.width"
        [height]="project.height"
        [current]="project.layout?.id ?? ''"
        (pick)="edits.setLayout($event)"
      />
    }
  `,
  styles: `
    pellu-layout-choice {
      --tile: 72px;
      --tile-gap: 8px;
    }
  `,
})
export class CollageLayoutsPanel {
  protected readonly studio = inject(CollageStudio);
  protected readonly edits = inject(CollageEdits);
}
