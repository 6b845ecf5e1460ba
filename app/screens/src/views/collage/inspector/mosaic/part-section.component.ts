import { Component, inject } from '@angular/core';
import { CollageStudio } from '../../state/collage-studio.ts';
import { CollageEditing } from '../collage-editing.ts';

/** The way from a part of a mosaic to the whole. */
@Component({
  selector: 'pellu-collage-part',
  template: `
    @if (editing.part(); as part) {
      <button type="button" class="button" data-whole-shape (click)="studio.select([part.tile.of])">
        Choose the whole shape{{ studio.editing() ? '' : ' (Esc)' }}
      </button>
    }
  `,
  styleUrl: '../../../../shared/studio/inspector/section.css',
})
export class PartSection {
  protected readonly editing = inject(CollageEditing);
  protected readonly studio = inject(CollageStudio);
}
