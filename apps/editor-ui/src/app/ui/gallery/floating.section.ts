import { Component } from '@angular/core';
import { Icon } from '../icon.component.ts';

@Component({
  selector: 'pellu-floating-section',
  imports: [Icon],
  template: `
    <div class="menu">
      <button><pellu-icon name="duplicate" />Duplicate<kbd>Ctrl+D</kbd></button>
      <button><pellu-icon name="edit" />Rename</button>
      <button disabled><pellu-icon name="ungroup" />Ungroup<kbd>Ctrl+Shift+G</kbd></button>
      <div class="rule"></div>
      <button class="danger"><pellu-icon name="bin" />Delete<kbd>Delete</kbd></button>
    </div>
    <div class="sheet">
      <header><h3>Save as</h3></header>
      <div class="body">
        <label class="field"><span>Name</span><input type="text" value="Summer market copy" /></label>
        <label><input type="checkbox" checked />Keep the pages that I chose</label>
      </div>
      <footer>
        <button class="button quiet">Cancel</button>
        <button class="button primary">Save</button>
      </footer>
    </div>
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: start;
      gap: var(--space-5);
      padding: var(--space-5);
      background: var(--stage);
    }
    .sheet {
      width: 320px;
    }
  `,
})
export class FloatingSection {}
