import { Component, inject } from '@angular/core';
import { thisDialog } from '../../../controls/floating/dialogs/dialogs.ts';
import { DesignSaving } from '../open-designs/index.ts';
import { DesignVersions } from './design-versions.ts';
import { VersionHistory } from './version-history.component.ts';

/** The history of the template that is open. */
@Component({
  selector: 'pellu-open-history',
  imports: [VersionHistory],
  template: `
    <pellu-version-history
      [versions]="history.versions()"
      [loading]="history.historyLoading()"
      [busy]="history.historyBusy() || saving.saving()"
      [error]="history.historyError()"
      (close)="dialog.close()"
      (save)="history.saveVersionNow()"
      (restore)="goBack($event)"
    />
  `,
})
export class OpenHistory {
  protected readonly history = inject(DesignVersions);
  protected readonly saving = inject(DesignSaving);
  readonly dialog = thisDialog();

  constructor() {
    void this.history.openVersionHistory();
  }

  protected async goBack(version: string): Promise<void> {
    if (await this.history.restoreVersion(version)) this.dialog.close();
  }
}
