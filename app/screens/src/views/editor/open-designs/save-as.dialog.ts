import { Component, inject } from '@angular/core';
import { ChosenScope } from '../../library/index.ts';
import { DesignStore } from '../../../services/open-work/design-store.ts';
import { thisDialog } from '../../../controls/floating/dialogs/dialogs.ts';
import { SaveAs } from './save-as.ts';
import { SaveAsDialog } from './save-as-dialog.component.ts';

/** The Save as dialog for the open design. */
@Component({
  selector: 'pellu-window-save-as',
  imports: [SaveAsDialog],
  template: `
    @if (store.document(); as design) {
      <pellu-save-as
        [designId]="design.id!"
        [designName]="design.name"
        [pageCount]="store.pageCount()"
        [startCollection]="scope.collection()?.id ?? null"
        [hasChanges]="hasChanges"
        [busy]="saveAs.savingAs()"
        (save)="saveAs.saveAs($event, dialog.close)"
        (closed)="dialog.close()"
      />
    }
  `,
})
export class WindowSaveAs {
  readonly dialog = thisDialog();
  protected readonly store = inject(DesignStore);
  protected readonly scope = inject(ChosenScope);
  protected readonly saveAs = inject(SaveAs);
  protected readonly hasChanges = this.saveAs.hasChanges();
}
