import { Component, inject } from '@angular/core';
import { Home } from './home/index.ts';
import { NewDesign } from './library/index.ts';
import { WindowState } from './shell/index.ts';
import { Workspace } from './shell/workspace.component.ts';

/** The root screen: it only says what shows. */
@Component({
  selector: 'pellu-root',
  imports: [Home, NewDesign, Workspace],
  template: `
    @if (state.view() === 'editor') {
      @defer (on immediate) {
        <pellu-workspace />
      }
    } @else {
      <pellu-home />
    }
    @if (state.showNew()) {
      @defer (on immediate) {
        <pellu-new-design
          [startPreset]="state.pendingPreset()"
          [startSize]="state.pendingSize()"
          (cancel)="state.showNew.set(false)"
        />
      }
    }
  `,
})
export class App {
  protected readonly state = inject(WindowState);
}
