import { Component, inject } from '@angular/core';
import { Dialogs } from '../../controls/floating/dialogs/dialogs.ts';
import { Icon } from '../../controls/icons/icon.component.ts';

const EXPORT = async () => (await import('./export/export.dialog.ts')).CollageExportDialog;

/** What the studio's head has for collages only. */
@Component({
  selector: 'pellu-collage-tools',
  imports: [Icon],
  template: `
    <button type="button" class="button primary" data-collage-export (click)="dialogs.open(exporting)">
      <pellu-icon name="upload" [size]="15" />
      Export
    </button>
  `,
})
export class CollageTools {
  protected readonly dialogs = inject(Dialogs);
  protected readonly exporting = EXPORT;
}
