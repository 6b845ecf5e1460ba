import { Component, inject } from '@angular/core';
import { Dialogs } from '../../../controls/floating/dialogs/dialogs.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';

const PREVIEW = async () => (await import('./preview.dialog.ts')).CollagePreviewDialog;

/** Shows the collage as a video. */
@Component({
  selector: 'pellu-collage-preview-button',
  imports: [Icon],
  template: `
    <button type="button" class="button" data-collage-preview (click)="dialogs.open(preview)">
      <pellu-icon name="play" [size]="15" />
      Preview
    </button>
  `,
})
export class CollagePreviewButton {
  protected readonly dialogs = inject(Dialogs);
  protected readonly preview = PREVIEW;
}
