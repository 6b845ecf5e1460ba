import { Component, inject, signal } from '@angular/core';
import { thisDialog } from '../../controls/floating/dialogs/dialogs.ts';
import { LazyEditor } from '../../services/window/lazy-editor.ts';
import { WindowState } from '../../services/window/window-state.ts';
import { ChosenScope } from './chosen-scope.ts';
import { NewDesign } from './new-design.component.ts';

/** Where the dialog starts. */
interface Start {
  preset?: string;
  size?: { width: number; height: number; bleed: number };
  /** Whoever asked for the design takes it from here: it isn't opened. */
  isWanted?: boolean;
}

/** The New design dialog, whose design opens in the editor. It answers the design's id. */
@Component({
  selector: 'pellu-new-design-dialog',
  imports: [NewDesign],
  template: `
    <pellu-new-design
      [startPreset]="start.preset ?? null"
      [startSize]="start.size ?? null"
      [opening]="opening()"
      (created)="open($event)"
      (closed)="dialog.close()"
    />
  `,
})
export class NewDesignDialog {
  readonly dialog = thisDialog<Start | undefined, string>();
  protected readonly start: Start = this.dialog.given ?? {};
  protected readonly opening = signal(false);
  private readonly editor = inject(LazyEditor);
  private readonly state = inject(WindowState);
  private readonly scope = inject(ChosenScope);

  /**
   * The new design belongs to the collection that the library shows. The dialog stays until it is open: a second Enter
   * would press the button behind, which asks for another one.
   */
  protected async open(id: string): Promise<void> {
    this.opening.set(true);
    const collection = await this.scope.file([id]);
    if (!this.start.isWanted) await this.editor.openDesign(id);
    this.dialog.close(id);
    if (collection && this.state.statusTone() !== 'error') this.state.say(`Made in “${collection}”`);
  }
}
