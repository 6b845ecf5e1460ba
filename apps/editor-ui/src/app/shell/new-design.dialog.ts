import { Component, inject } from '@angular/core';
import { LibraryScope, NewDesign } from '../library/index.ts';
import { LazyEditor } from './lazy-editor.ts';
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
  private readonly editor = inject(LazyEditor);
  private readonly scope = inject(LibraryScope);

  protected close(): void {
    this.state.showNew.set(false);
    this.state.pendingPreset.set(null);
    this.state.pendingSize.set(null);
  }

  /** The new design belongs to the collection that the library shows. */
  protected async open(id: string): Promise<void> {
    this.close();
    const collection = await this.scope.file([id]);
    await this.editor.openDesign(id);
    if (collection && this.state.statusTone() !== 'error') this.state.say(`Made in “${collection}”`);
  }
}
