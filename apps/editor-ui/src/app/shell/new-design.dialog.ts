import { Component, inject } from '@angular/core';
import { NewDesign } from '../library/index.ts';
import { DesignTabs } from './design-tabs.ts';
import { WindowState } from './window-state.ts';

/** The New design dialog, whose design opens in the editor. */
@Component({
  selector: 'pellu-new-design-dialog',
  imports: [NewDesign],
  template: `
    <pellu-new-design
      [startPreset]="state.pendingPreset()"
      [startSize]="state.pendingSize()"
      (created)="open($event)"
      (cancel)="close()"
    />
  `,
})
export class NewDesignDialog {
  protected readonly state = inject(WindowState);
  private readonly tabs = inject(DesignTabs);

  protected close(): void {
    this.state.showNew.set(false);
    this.state.pendingPreset.set(null);
    this.state.pendingSize.set(null);
  }

  protected open(id: string): void {
    this.close();
    void this.tabs.openDesign(id);
  }
}
