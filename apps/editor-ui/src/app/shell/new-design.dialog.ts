import { Component, inject, signal } from '@angular/core';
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
      [opening]="opening()"
      (created)="open($event)"
      (cancel)="close()"
    />
  `,
})
export class NewDesignDialog {
  protected readonly state = inject(WindowState);
  protected readonly opening = signal(false);
  private readonly editor = inject(LazyEditor);
  private readonly scope = inject(LibraryScope);

  protected close(): void {
    this.state.showNew.set(false);
    this.state.pendingPreset.set(null);
    this.state.pendingSize.set(null);
  }

  /**
   * The new design belongs to the collection that the library shows. The dialog stays until it is open: a second Enter
   * would press the button behind, which asks for another one.
   */
  protected async open(id: string): Promise<void> {
    this.opening.set(true);
    const collection = await this.scope.file([id]);
    await this.editor.openDesign(id);
    this.close();
    if (collection && this.state.statusTone() !== 'error') this.state.say(`Made in “${collection}”`);
  }
}
