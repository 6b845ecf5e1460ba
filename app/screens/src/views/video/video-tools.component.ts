import { Component, inject } from '@angular/core';
import { Dialogs } from '../../controls/floating/dialogs/dialogs.ts';
import { Icon } from '../../controls/icons/icon.component.ts';

const EXPORT = async () => (await import('./dialogs/export.dialog.ts')).VideoExportDialog;

/** What the studio's head has for videos only. */
@Component({
  selector: 'pellu-video-tools',
  imports: [Icon],
  template: `
    <button type="button" class="button primary" data-video-export (click)="dialogs.open(exporting)">
      <pellu-icon name="upload" [size]="15" />
      Export
    </button>
  `,
})
export class VideoTools {
  protected readonly dialogs = inject(Dialogs);
  protected readonly exporting = EXPORT;
}
