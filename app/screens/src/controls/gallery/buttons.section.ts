import { Component, signal } from '@angular/core';
import { Icon } from '../icons/icon.component.ts';

@Component({
  selector: 'pellu-buttons-section',
  imports: [Icon],
  template: `
    @for (size of ['small', '', 'large']; track size) {
      <p>
        <button [class]="'button primary ' + size">Export</button>
        <button [class]="'button ' + size">Save as…</button>
        <button [class]="'button quiet ' + size">Cancel</button>
        <button [class]="'button danger ' + size">Delete</button>
        <button [class]="'button ' + size"><pellu-icon name="upload" />With an icon</button>
        <button [class]="'icon-button ' + size" title="Undo (Ctrl+Z)"><pellu-icon name="undo" /></button>
        <button [class]="'icon-button on ' + size" title="Lock"><pellu-icon name="lock" /></button>
      </p>
    }
    <p>
      <button class="button primary" disabled>Export</button>
      <button class="button" disabled>Save as…</button>
      <button class="button quiet" disabled>Cancel</button>
      <button class="icon-button" disabled title="Redo"><pellu-icon name="redo" /></button>
      <button class="button primary" aria-busy="true">Exporting…</button>
      <button class="button" aria-busy="true"><pellu-icon name="save" />Saving…</button>
      <button class="icon-button" aria-busy="true" title="Refresh"><pellu-icon name="refresh" /></button>
    </p>
    <div class="segmented">
      @for (choice of ['Solid', 'Linear', 'Radial']; track choice) {
        <button [class.on]="choice === chosen()" (click)="chosen.set(choice)">{{ choice }}</button>
      }
    </div>
  `,
  styles: `
    p {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: var(--space-2);
      margin-bottom: var(--space-3);
    }
  `,
})
export class ButtonsSection {
  protected readonly chosen = signal('Linear');
}
